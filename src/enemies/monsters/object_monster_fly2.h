#pragma once
#include "enemies/monsters/monster.h"
#include "enemies/monsters/path_flight.h"

// A flyer on its path. A jump on its top beats it, a touch of its body hurts the ball.
class ObjectMonsterFly2 : public Monster {
 public:
  std::vector<Vec3> m_path;  // in the world
  float m_moveTime = 4;      // for one way
  int m_healthReduce = 20;   // below 1 it is harmless, and any touch beats it
  bool m_ignoreFlip = false;
  Sound m_audioHurt;
  float m_deadForce = 5000;  // of the touch that beats it
  bool m_fly2 = false;       // another event skin

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(const Vec3& value, int index) { m_path.at(index) = value; }
  virtual void OnBodyTriggerEnter2D(Collider* other);
  virtual void OnTopTriggerEnter2D(Collider* other);
  virtual void OnHit(Collider* other) { TakeHit(1); }
  void OnKilled() { TakeHit(currentHp()); }
  void RemoveCollision();  // for level data: the ball passes through its top

  void DOSlowSpeed() override { m_flight.Rest(); }
  void DoResumeSpeed() override { m_flight.GoOn(); }
  void Created() override;
  void Started() override;
  void PhysicsStep() override;

 protected:
  void KnockOff(Vec2 from);  // its path
  const char* EventSkin() const override { return m_fly2 ? "7_1" : "7"; }
  bool LetsBallThrough() const override { return !m_isGold; }
  const Sound& DeathSound() const override { return m_isGold ? m_audioDeadCoin : m_audioHurt; }

 private:
  void TakeHit(int damage);
  PathFlight m_flight;
};
