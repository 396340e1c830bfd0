#pragma once
#include "engine/engine.h"

// Shakes the camera again and again for a while, each time when the last shake has passed its height.
class ContinuousImpulse : public Component {
 public:
  Ref<CameraImpulse> m_impulseDefinition;  // one of the shakes
  float m_attackTime = 0.1f, m_sustainTime = 0.2f;
  float LastEventTime = 0;

  void Active(bool active, float duration);

  void Frame() override;

 private:
  Task ITimer(float time);
  bool m_active = false;
  TaskSlot m_timer;
};
