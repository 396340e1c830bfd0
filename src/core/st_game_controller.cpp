#include "core/st_game_controller.h"

void STGameController::Init() {
  STGameModel::m_hp = STGameConstant::PLAYER_MAX_HEALTH;
  STGameModel::immunity = false;
}

void STGameController::UpdatePlayerHp(int value) {
  int last = STGameModel::m_hp;
  if (value <= 0 && last <= 0) return;
  int current = STGameModel::m_hp = std::clamp(last + value, -1, STGameConstant::PLAYER_MAX_HEALTH);
  updatePlayerHpEvent(last, current);
}

void STGameController::UpdatePlayerImmunity(bool active) {
  STGameModel::immunity = active;
  updatePlayerImmunityEvent(active);
}

void STGameController::HitPlayer(std::shared_ptr<DamageDealerInfo> damage) {
  if (STGameModel::m_hp <= 0 || STGameModel::immunity) return;
  UpdatePlayerImmunity(true);
  UpdatePlayerHp(-damage->damage);
  hitPlayerEvent(damage);
}
