#pragma once
#include "play/hero/object_followable.h"

class PlayerMovement;

// The base of helpers that fly beside the ball, on the side it faces.
class Companion : public ObjectFollowable {
 public:
  float m_smoothTime = 1;  // in frames
  Vec2 m_posOffet{2, 0.5f};

  void Frame() override;

 protected:
  Ref<PlayerMovement> m_target;  // the ball, once it has picked this up

 private:
  Vec3 velocity;  // kept by the smoothing
};
