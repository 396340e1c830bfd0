#pragma once
#include "engine/engine.h"

// A heal orb: rises out of its checkpoint, then flies to the ball. Its box collider is off until it has risen.
class ObjectHeal : public Component {
 public:
  void Init(int value, Object* target);

  void Frame() override;
  void AreaEntered(Collider* other) override;

 private:
  int m_healValue = 0;
  Ref<Object> m_target;  // the ball, once it has risen
};
