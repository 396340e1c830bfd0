#pragma once
#include "play/hero/ball_movement.h"

// Low gravity: the ball floats, and jumps weakly. In the inner box it can't jump at all; back from there it jumps at
// full strength.
class ObjectWeightLessZone : public Component {
 public:
  Vec2 m_outerSize, m_padding;  // the padding is what the inner box is smaller by
  Ref<BoxCollider> m_innerCollider, m_outerCollider;
  float m_jumpSpeedRatio = 0.3f;
  Ref<Sprite> m_uiTest, m_bg;  // its frame and its inside
  Ref<Particles> m_squareParticle, m_starParticle, m_blingParticle;

  void InnerEnter(Collider* other);  // forwarded by the inner box
  void InnerExit(Collider* other);
  void UpdateEffectArea();

  void Created() override;
  void Leaving() override { Release(); }
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void Release();

  Ref<BallMovement> m_player;  // while it is inside
};
