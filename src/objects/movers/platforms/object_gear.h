#pragma once
#include "engine/engine.h"

// Turns its body for ever.
class ObjectGear : public Component {
 public:
  float m_time = 0;  // of a full turn; 0: it stands
  bool m_clockwise = false;

  void Created() override;
  void PhysicsStep() override;

 private:
  Ref<Body> m_rigid;
  float m_angle = 0;
};
