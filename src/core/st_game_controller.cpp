/*
 * Keeps the fighter's hit points and immunity in static state and tells listeners of each change;
 * a blow runs through the same update calls as healing.
 */
#include "core/st_game_controller.h"

void STGameModel::Init() {
  m_hp = STGameConstant::PLAYER_MAX_HEALTH;
  immunity = false;
}

void STGameModel::UpdateHp(int value) { m_hp = std::clamp(m_hp + value, -1, STGameConstant::PLAYER_MAX_HEALTH); }

void STGameController::Init() { STGameModel::Init(); }

void STGameController::UpdatePlayerHp(int value) {
  int last = STGameModel::m_hp;
  if (value <= 0 && last <= 0) return;
  STGameModel::UpdateHp(value);
  updatePlayerHpEvent(last, STGameModel::m_hp);
}

void STGameController::UpdatePlayerImmunity(bool active) {
  STGameModel::immunity = active;
  updatePlayerImmunityEvent(active);
}

void STGameController::HitPlayer(std::shared_ptr<DamageDealerInfo> damage) {
  if (STGameModel::m_hp <= 0 || STGameModel::immunity) return;
  // Immunity comes first, so a listener that strikes again from within these events is turned
  // away.
  UpdatePlayerImmunity(true);
  UpdatePlayerHp(-damage->damage);
  hitPlayerEvent(damage);
}
