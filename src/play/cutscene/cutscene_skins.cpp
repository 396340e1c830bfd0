#include "play/cutscene/cutscene_skins.h"

#include "core/game_controller.h"
#include "core/main_controller.h"

COMPONENT(CutSceneRescue, Component) {
  FIELDS(m_skin);
  METHODS(OnRescue);
}
COMPONENT(CutSceneSkin, Component) {
  FIELDS(m_skin, m_isTry);
  METHODS(OnSkin);
}

void CutSceneRescue::OnRescue() { GameController::SaveBall(m_skin); }

void CutSceneSkin::OnSkin() {
  std::string skin = std::to_string(m_skin);
  if (m_isTry) return MainController::TrySkin(skin, true);
  MainController::BuyCoinSkin(0, skin);
  MainController::SelectSkin(skin);
}
