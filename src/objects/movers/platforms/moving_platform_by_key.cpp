/*
 * Picks the target by the fired key, then runs on through points without a key.
 */
#include "objects/movers/platforms/moving_platform_by_key.h"

#include "core/game_controller.h"

COMPONENT(MovingPlatformByKey, WaypointPlatform) { FIELDS(keys); }

void MovingPlatformByKey::Created() {
  WaypointPlatform::Created();
  // One key for each point, since Travel looks up keys by point index.
  keys.resize(localNodes.size());
  GameController::triggerEvent.Listen(this, &MovingPlatformByKey::OnTrigger);
}

void MovingPlatformByKey::OnTrigger(std::string key, bool state, Object*) {
  auto called = std::ranges::find(keys, key);
  if (!state || called == keys.end()) return;
  m_next = static_cast<int>(called - keys.begin());
  m_waitTime = waitTimes[m_next];
  m_started = true;
}

void MovingPlatformByKey::Travel(float step) {
  int target = m_next;
  if (Reached(target)) {
    // With keys "a", "", "b", firing "a" leads to point 0 and on to 1, where it stops.
    if (target < LastPoint() && keys[target + 1].empty())
      ++m_next;
    else
      m_started = false;
  }
  MoveTowards(target, step);
}
