#pragma once
#include "objects/hazards/shooters/arc_bullet.h"

// Rests until the ball touches it, then flies in an arc to its target. It hits that wherever they meet.
class ObjectBulletCircular : public ArcBullet {
 public:
  static inline Event<> cicularActivedEvent;  // the ball has set one off

  void StartMove() override;

  void AreaEntered(Collider* other) override;
};
