#pragma once
#include "objects/hazards/shooters/straight_bullet.h"

// A heart that grows faster and faster. Whom it hits walks towards the one who sent it.
class ObjectBulletHypnosis : public StraightBullet {
 public:
  float m_impactTime = 2;  // of the spell; 0: none

  void Init(Vec2 direction, float speed, Object* shooter);

  void Frame() override;
  void AreaEntered(Collider* other) override;

 private:
  Ref<Object> m_shooter;
};
