#pragma once
#include "engine/engine.h"

// A wooden cloud of any whole width, between two rounded ends.
class ObjectWoodCloud : public Component {
 public:
  Ref<Sprite> m_leftPart, m_rightPart;
  Ref<Sprite> m_refSizeRenderer;  // the middle: its size is the cloud's
  Ref<BoxCollider> m_collider;
  float m_colliderOffset = 2;  // how much wider than the middle

  void UpdateSize();
  void UpdateBorderPos();
  void UpdateColliderSize();
};
