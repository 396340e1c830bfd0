#pragma once
#include "enemies/monsters/fire_breather.h"
#include "enemies/monsters/path_flight.h"

class ObjectMonsterFly3 : public FireBreather {  // flies on its path
 public:
  std::vector<Vec3> m_path;  // in the world
  float m_moveTime = 4;      // for one way
  int m_healthReduce = 20;
  bool m_ignoreFlip = false;
  bool m_fireDirectionX = false;  // the way it faces, not down

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(const Vec3& value, int index) { m_path.at(index) = value; }

  void Dead() override;
  void DOSlowSpeed() override { m_flight.Rest(); }
  void DoResumeSpeed() override { m_flight.GoOn(); }
  void Started() override;
  void PhysicsStep() override;

 protected:
  const char* RestClip() const override { return "fly"; }
  bool ShootsDown() const override { return !m_fireDirectionX; }

 private:
  PathFlight m_flight;
};

// These two do nothing: a further part of that flyer, and one that is there to be looked at.
class ObjectMonsterFly3Child : public Component {};
class ObjectMonsterFly4 : public Component {};
