#include "modes/redblue/object_home_red_blue.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "modes/redblue/player_view_red_blue.h"

COMPONENT(ObjectHomeRedBlue, GoalDoor) { FIELDS(m_playerType); }

void ObjectHomeRedBlue::Created() {
  homeFinishEvent.Listen(this, &ObjectHomeRedBlue::OnFinish);
  GameController::finishEvent.Listen(this, &ObjectHomeRedBlue::OnGameFinish);
}

bool ObjectHomeRedBlue::IsFor(const Collider* other) const {
  auto* hero = IsHero(other) ? other->Get<PlayerViewRedBlue>() : nullptr;
  return hero && hero->playerType == m_playerType;
}

void ObjectHomeRedBlue::AreaEntered(Collider* other) {
  if (m_stop || !IsFor(other) || other->Get<PlayerViewRedBlue>()->isDead()) return;  // the dead still roll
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
  if (playerType != m_playerType && !m_stop && finished && m_readyFinish) Finish();
}
