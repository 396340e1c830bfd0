/*
 * Turns trigger events with the platform's key into moves forward and back, and after a revival
 * returns platform and switch to rest if canReset is set.
 */
#include "objects/movers/platforms/keyed_platform.h"

#include "core/game_controller.h"

COMPONENT(KeyedPlatform, Component) { FIELDS(m_backupTrigger, canReset); }
COMPONENT(ObjectElevatorPath, KeyedPlatform) { FIELDS(m_key); }
COMPONENT(ObjectMoveableGround, KeyedPlatform) { FIELDS(m_keyTrigger); }

void KeyedPlatform::Created() {
  m_movingPlatform = Get<PathPlatform>();
  GameController::triggerEvent.Listen(this, &KeyedPlatform::OnTrigger);
  GameController::buffHeartEvent.Listen(this, &KeyedPlatform::OnBuffHeart);
}

void KeyedPlatform::OnTrigger(std::string key, bool state, Object* source) {
  // Only a change of state counts: a second "on" in a row starts nothing.
  if (key != Key() || state == m_state) return;
  if (source) m_triggerSource = source;
  m_state = state;
  state ? MoveForward() : MoveBackward();
}

void KeyedPlatform::OnBuffHeart() {
  if (!canReset) return;
  Send(m_triggerSource, "ResetState");
  // Otherwise the next "on" could count as a repeat in OnTrigger and be dropped.
  m_state = false;
  m_movingPlatform->ResetPlatform();
  if (m_backupTrigger) m_backupTrigger->SetActive(true);
}
