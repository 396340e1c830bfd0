#pragma once
#include "objects/hazards/shooters/straight_bullet.h"

// A big bullet that the ball can jump off. It drops then, and bursts some moments later.
class ObjectCanonBulletJumpable : public StraightBullet {
 public:
  float m_ballForce = 3000;      // that throws the ball up
  float m_timeDelayExplode = 2;  // after the ball was on it
  Ref<Body> m_rigidbody;

  void Init(Vec2 direction, float speed) { Launch(direction, speed); }

  void AreaEntered(Collider* other) override;

 protected:
  void PlayExplosion() const override;

 private:
  void DynamicBody();
  Task IExplode();
};
