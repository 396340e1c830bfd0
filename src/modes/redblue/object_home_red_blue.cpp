/*
 * The doors talk through one static event: each reports when its own hero comes or leaves, and
 * each hears all reports. After GameController::finishEvent, m_stop makes them ignore both.
 */
#include "modes/redblue/object_home_red_blue.h"

#include "core/game_controller.h"
#include "modes/redblue/red_blue_hero.h"

COMPONENT(ObjectHomeRedBlue, GoalDoor) { FIELDS(m_playerType); }

void ObjectHomeRedBlue::Created() {
  homeFinishEvent.Listen(this, &ObjectHomeRedBlue::OnFinish);
  GameController::finishEvent.Listen(this, &ObjectHomeRedBlue::OnGameFinish);
}

bool ObjectHomeRedBlue::IsFor(const Collider* other) const {
  auto* hero = RedBlueHero::Of(other);
  return hero && hero->playerType == m_playerType;
}

void ObjectHomeRedBlue::AreaEntered(Collider* other) {
  if (m_stop || !IsFor(other) || !HeroLives()) return;
  m_soundWheel.Release();
  m_readyFinish = true;
  homeFinishEvent(true, m_playerType);
}

void ObjectHomeRedBlue::AreaLeft(Collider* other) {
  if (m_stop || !IsFor(other)) return;
  m_readyFinish = false;
  homeFinishEvent(false, m_playerType);
}

// The one that came second makes the door of the first end the level.
void ObjectHomeRedBlue::OnFinish(bool finished, PlayerType playerType) {
  // If Red waits and Blue arrives, Blue's door skips the report as its own and Red's door
  // finishes, so Finish is called once.
  if (playerType != m_playerType && !m_stop && finished && m_readyFinish) Finish();
}
