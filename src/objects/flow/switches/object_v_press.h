#pragma once
#include "engine/engine.h"

// A button that the ball stamps into the ground, once.
class ObjectVPress : public Component {
 public:
  std::string m_key;
  bool m_value = true;  // the state it raises
  Ref<FigureView> m_spine;
  Ref<Collider> m_collider;  // the solid one
  Sound m_audio;

  void Started() override;
  void CollisionBegan(const Collision& collision) override;

 private:
  bool m_on = false;
};
