#pragma once
#include "enemies/object_base.h"

// Rolls towards the ball whenever that is level with it, and hurts it for as long as they touch.
class ObjectMonsterFollow : public ObjectBase {
 public:
  int m_force = 80;
  float m_timeWaitToHit = 1;  // from heart to heart
  int m_coin = 10;            // what its death pays
  LayerMask m_playerLayer;
  Ref<CircleCollider> m_collider;
  Sound m_audioHurt;

  void OnDead();  // it is gone
  void Reset();   // under its first parent again, in its first size

  void Dead() override;

  void Created() override;
  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;
  void CollisionEnded(const Collision& collision) override;

 private:
  bool Sees(int direction) const;
  Task ReduceHealth();

  Ref<Object> m_parent;
  Vec2 m_scale;
  TaskSlot m_timer;
};
