#pragma once
#include "engine/engine.h"

// A strip of spikes. Its two halves also push away what comes into them.
class SpikeStrip : public Component {
 public:
  float m_width = 5;
  int m_forceMagnitude = 10000;
  Ref<BoxCollider> m_left, m_right;  // with an AreaPush each
  Ref<Sprite> m_item;                // tiled

  void ResizeWidth();
  void UpdateForce();
};

class ObjectFlax : public SpikeStrip {
 public:
  bool m_instantKill = false;

  bool InstantKill() const { return m_instantKill; }
};

// On each half: hurts the ball, kills monsters.
class ObjectFlaxChild : public Component {
 public:
  void Created() override;
  void AreaEntered(Collider* other) override;

 private:
  Ref<ObjectFlax> m_flax;
};
