#pragma once
#include "enemies/bosses/object_boss_mushroom.h"

// The small mushroom rolls from wall to wall, then bounces around its arena until it falls down stunned.
class ObjectBossMushroomBaby : public ObjectBossMushroom {
 public:
  struct Material {
    float friction = 0.4f, bounciness = 0;
    RECORD(friction, bounciness)
  };

  float m_startFlyingForce = 5000;
  int m_maxMoveCount = 2;    // walls that it rolls into before it bounces
  int m_maxBounceCount = 4;  // before the stun
  Material m_bounceMaterial;
  float m_maxXVelocity = 30, m_maxYVelocity = 30;  // while it bounces
  Ref<Object> m_body;                              // what feels the touches
  Ref<Object> m_smoke;                             // shown as long as it bounces

  void PhysicsStep() override;
  void CollisionBegan(const Collision& collision) override;

 protected:
  Task IFight() override;
  bool CanHit() const override;
  void LeaveFight() override;

 private:
  Task IRoll();
  Task IBounce();
  Task IStun();
  void Leap();
  void Settle();

  int m_bounceCounter = 0;
  bool m_bouncing = false, m_stunned = false;
};
