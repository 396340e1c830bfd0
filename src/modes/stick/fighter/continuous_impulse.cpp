/*
 * Emits a camera impulse repeatedly while active, whenever more than attack plus sustain time has
 * passed since the last, 0.3 seconds by default.
 */
#include "modes/stick/fighter/continuous_impulse.h"

COMPONENT(ContinuousImpulse, Component) { FIELDS(m_impulseDefinition, m_attackTime, m_sustainTime); }

void ContinuousImpulse::Active(bool active, float duration) {
  m_active = active;
  // Without this an earlier countdown would cut a newer shake short.
  m_timer.Stop();
  if (active) m_timer.Run(this, ITimer(duration));
}

Task ContinuousImpulse::ITimer(float time) {
  co_await Seconds(time);
  m_active = false;
}

void ContinuousImpulse::Frame() {
  if (!m_active || Time::Now() - LastEventTime <= m_attackTime + m_sustainTime) return;
  m_impulseDefinition->Emit();
  LastEventTime = Time::Now();
}
