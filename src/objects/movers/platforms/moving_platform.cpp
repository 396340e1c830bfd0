/*
 * Spends the length of a step along the points, and on arrival picks the next point by the
 * platform's type.
 */
#include "objects/movers/platforms/moving_platform.h"

COMPONENT(MovingPlatform, WaypointPlatform) {}

// A step that reaches a point goes on to the next one with what is left of it.
void MovingPlatform::Travel(float step) {
  // The bound ends the loop even if points share one place, where a pass uses up none of the step.
  for (std::size_t pass = 0; pass <= m_worldNode.size() && step > 0; ++pass) {
    // Kept, because Arrive already changes m_next.
    int target = m_next;
    float amount = step;
    if (Reached(target)) {
      amount = Distance(Vec2(object->Position()), Vec2(m_worldNode[target]));
      Arrive();
    }
    MoveTowards(target, amount);
    if (m_waitTime > 0.001f || !m_started) return;
    step -= amount;
  }
}

void MovingPlatform::Arrive() {
  m_current = m_next;
  m_waitTime = waitTimes[m_current];
  m_next += m_dir;
  if (m_next >= 0 && m_next <= LastPoint()) return;
  switch (platformType) {
    case MovingPlatformType::PingPong:
      m_dir = -m_dir;
      // With points 0 to 2, arriving at 2 gives 3, so it turns to 1; a single point stays 0.
      m_next = std::clamp(m_current + m_dir, 0, LastPoint());
      break;
    case MovingPlatformType::Elevator:
      RestAt(m_current);
      break;
    case MovingPlatformType::Loop:
      m_next = m_dir > 0 ? 0 : LastPoint();
      break;
  }
}
