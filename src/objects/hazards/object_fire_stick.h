#pragma once
#include "engine/engine.h"

// A bar of fire that turns about its end.
class ObjectFireStick : public Component {
 public:
  bool m_clockwise = false;
  float m_duration = 5;  // of a full turn
  Ref<Sprite> m_stick;   // tiled; as wide as the bar is long
  Ref<BoxCollider> m_collider;

  void UpdateSize(float lenght);
  void OnTrigger(Collider* other);  // forwarded by the bar

  void Started() override;

 private:
  Tween m_tweener;
};
