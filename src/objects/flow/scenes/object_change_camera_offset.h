#pragma once
#include "core/game_controller.h"
#include "core/is_hero.h"

// A zone in which the camera looks to another side of the ball.
class ObjectChangeCameraOffset : public Component {
 public:
  Vec2 offset;

  void AreaEntered(Collider* other) override { Report(other, true); }
  void AreaLeft(Collider* other) override { Report(other, false); }

 private:
  void Report(Collider* other, bool inside) {
    if (IsHero(other)) GameController::ChangeCameraOffset(this, inside);
  }
};
