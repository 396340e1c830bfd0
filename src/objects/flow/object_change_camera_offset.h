#pragma once
#include "core/game_controller.h"

// A zone in which the camera looks to another side of the ball.
class ObjectChangeCameraOffset : public Component {
 public:
  Vec2 offset;

  void AreaEntered(Collider* other) override { Report(other, true); }
  void AreaLeft(Collider* other) override { Report(other, false); }

 private:
  void Report(Collider* other, bool inside) {
    if (other->object->tag == "Player") GameController::ChangeCameraOffset(this, inside);
  }
};
