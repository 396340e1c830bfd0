#include "play/display/button_use_booster.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"

COMPONENT(ButtonUseBooster, Component) {
  FIELDS(m_type, m_buttonObject, m_amountText);
  METHODS(UseOnClick);
}

void ButtonUseBooster::Created() {
  GameController::updateSoldOutBoosterEvent.Listen(this, &ButtonUseBooster::CheckActive);
  GameController::bonusGoldPotionEvent.Listen(this, &ButtonUseBooster::CheckActive);
  GameController::onGetBooster.Listen(this, &ButtonUseBooster::CheckActive);
}

void ButtonUseBooster::CheckActive() {
  m_unlimit = ConfigLoader::instance->uniqueSkinConfig.SkinContainSkill(MainModel::currentSkin(), m_type);
  m_amount = PlayerPrefController::GetBoosterAmount(m_type);
  m_amountText->text = m_unlimit ? "∞" : std::to_string(m_amount);
  m_buttonObject->SetActive((m_amount > 0 || m_unlimit) && MainModel::gameInfo->playMode != PlayMode::StickFight);
}

void ButtonUseBooster::UseOnClick() {
  bool usable = m_amount > 0 || m_unlimit;
  if (!m_unlimit) PlayerPrefController::SetBoosterAmount(m_type, std::max(m_amount - 1, 0));
  if (usable) GameController::UseBooster(m_type);
  CheckActive();
}
