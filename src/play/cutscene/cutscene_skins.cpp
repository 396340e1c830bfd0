#include "play/cutscene/cutscene_skins.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"

COMPONENT(CutSceneRescue, Component) {
  FIELDS(m_skin);
  METHODS(OnRescue);
}
COMPONENT(CutSceneSkin, Component) {
  FIELDS(m_skin, m_isTry);
  METHODS(OnSkin);
}

void CutSceneRescue::OnRescue() { GameController::SaveBall(m_skin); }

void CutSceneSkin::Started() {
  if (!m_isTry && MainModel::IsSkinUnlock(std::to_string(m_skin))) Destroy(object);
}

void CutSceneSkin::OnSkin() {
  std::string skin = std::to_string(m_skin);
  if (m_isTry) return MainController::TrySkin(skin, true);
  MainController::BuyCoinSkin(0, skin);
  MainController::SelectSkin(skin);
}
