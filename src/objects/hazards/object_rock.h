/*
 * Declares a boulder that checks each frame whether it is on the ground or falling, and picks its
 * sounds by that.
 */
#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// A boulder that rolls and rumbles.
class ObjectRock : public Component {
 public:
  Ref<Body> m_rigidbody;
  Ref<Object> m_rock;  // the picture that spins
  LayerMask m_groundMask;
  Sound m_audioRoll, m_audioImpact;

  void Created() override;
  void Frame() override;
  void CollisionBegan(const Collision& collision) override;

 private:
  void Rumble(float speed);

  Ref<CircleCollider> m_collider;
  bool m_isOnGround = false, m_isFalling = false;
  // Held, so that each can be ended early.
  HeldSound m_soundRoll, m_soundImpact;
};
