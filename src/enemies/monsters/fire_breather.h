#pragma once
#include "enemies/monsters/monster.h"

// Burns who touches it, and shoots fire again and again. No jump beats it: level data may, by its method Hurt.
class FireBreather : public Monster {
 public:
  int m_damage = 20;
  float m_bulletSpeed = 5;
  float m_timeShoot = 2;  // rest before each shot; 0: it never shoots
  Ref<Object> m_bullet;   // an inactive ObjectMonsterFireBullet
  Sound m_audioHurt;      // when it dies

  void Dead() override;

  void Started() override;
  void AreaEntered(Collider* other) override;

 protected:
  virtual const char* RestClip() const { return "idle"; }
  virtual bool ShootsDown() const { return false; }  // otherwise the way it faces
  const Sound& DeathSound() const override { return m_audioHurt; }

 private:
  Task ScheduleShoot();
  void Shoot();
  TaskSlot m_shooting;
};
