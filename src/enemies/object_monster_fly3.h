#pragma once
#include "enemies/monster.h"
#include "enemies/path_flight.h"

// A flyer on its path that shoots fire again and again. No jump beats it: level data may.
class ObjectMonsterFly3 : public Monster {
 public:
  std::vector<Vec3> m_path;  // in the world
  float m_moveTime = 4;      // for one way
  int m_healthReduce = 20;
  float m_bulletSpeed = 5;
  float m_timeShoot = 2;  // before each shot; 0: it never shoots
  int m_damage = 20;
  bool m_ignoreFlip = false;
  bool m_fireDirectionX = false;  // the way it faces, not down
  Ref<Object> m_bullet;           // an inactive ObjectMonsterFireBullet
  Sound m_audioHurt;

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(const Vec3& value, int index) { m_path.at(index) = value; }

  void Dead() override;
  void DOSlowSpeed() override { m_flight.Rest(); }
  void DoResumeSpeed() override { m_flight.GoOn(); }
  void Started() override;
  void PhysicsStep() override;
  void AreaEntered(Collider* other) override;

 protected:
  const Sound& DeathSound() const override { return m_audioHurt; }

 private:
  Task ScheduleShoot();
  void Shoot();
  PathFlight m_flight;
  TaskSlot m_shooting;
};

// These two do nothing: a further part of that flyer, and one that is there to be looked at.
class ObjectMonsterFly3Child : public Component {};
class ObjectMonsterFly4 : public Component {};
