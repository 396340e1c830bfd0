#pragma once
#include "enemies/monsters/monster.h"

// Walks to and fro between walls and leaps now and then, with a sign before. Only its top is soft.
class ObjectMonsterFish : public Monster {
 public:
  float m_wallCheckDistance = 1;  // it turns that far before a wall
  float m_moveSpeed = 0;
  float m_jumpHeight = 0, m_jumpTime = 0;  // without a time it never leaps
  float m_jumpDuration = 0;                // from leap to leap, with the alert
  float m_alertTime = 0;
  float m_impactForce = 0;  // pushes the ball away
  Ref<Object> m_alert, m_top;

  void OnTopTrigger(Collider* other);
  void OnBodyTrigger(Collider* other);
  void Dead() override;

  void Started() override;
  void PhysicsStep() override;

 protected:
  Vec2 GoldOffset() const override { return {}; }  // it has no gold form

 private:
  void UpdateDirection(int direction);
  void Leap(bool on);
  void Touched(const Collider* ball, bool onTop);
  Task IJumpRepeat();
  Task Jump();

  int m_direction = -1;  // 1: right
  bool m_isJumping = false;
  float m_gravityScale = 1;
  TaskSlot m_rhythm;
};
