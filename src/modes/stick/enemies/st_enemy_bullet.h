#pragma once
#include "modes/stick/enemies/stick_bullet.h"

// A monster's bullet. The contact damager beside it hurts the fighter.
class STEnemyBullet : public StickBullet<Component> {
 public:
  void Init(Vec2 direction, float speed) { Launch(direction, speed); }

  void AreaEntered(Collider* other) override;
};
