// The button that swaps the worn skin for the one bought inside the level, on that level and the next.
#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/display/input_controller.h"

namespace {
constexpr float kFlightSeconds = 1, kBurstSeconds = 1.5f;
constexpr float kBurstScale = 2.5f;

bool BoughtHereOrJustBefore() {
  int bought = MainModel::m_startSwapSkinLevel;
  if (bought == 0 || !MainModel::levelResult || !MainModel::gameInfo) return false;
  int level = MainModel::levelResult->fakeLevelIndex;
  return MainModel::gameInfo->playMode == PlayMode::Normal && (level == bought || level == bought + 1);
}
}  // namespace

void InputController::OfferSwapSkin() {
  m_swapGraphic = m_buttonSwapSkin->GetInChildren<FigureView>(true);
  m_skinInButton = MainModel::m_swapableSkin;
  m_ballSkin = MainModel::currentSkin();
  bool offered = !m_skinInButton.empty() && BoughtHereOrJustBefore();
  m_buttonSwapSkin->SetActive(offered);
  if (offered) m_swapGraphic->SetSkin(m_skinInButton);
}

void InputController::SwapSkinOnClick() {
  std::swap(m_skinInButton, m_ballSkin);
  GameController::SwapSkin(m_ballSkin);
  m_swapGraphic->SetSkin(m_skinInButton);
}

// The skin flies from where it was bought into its button.
void InputController::OnSkinBought(const std::string& skin, Vec3 itemPos) {
  if (MainModel::m_swapableSkin.empty()) return;
  m_skinInButton = skin;
  m_ballSkin = MainModel::currentSkin();
  m_buttonSwapSkin->SetActive(true);
  m_swapGraphic->SetSkin(MainModel::m_swapableSkin);
  m_swapGraphic->object->SetPosition(Vec2(itemPos));  // the canvas lies before the level's camera
  LocalMoveTo(m_swapGraphic->object, Vec2(), kFlightSeconds).OnComplete([this, skin] { BurstSkin(skin); });
}

void InputController::BurstSkin(const std::string& skin) {
  auto* burst = Copy(m_swapGraphic.Get(), m_buttonSwapSkin);
  burst->object->SetLocalPosition(Vec2());
  burst->SetSkin(skin);
  ScaleTo(burst->object, kBurstScale, kBurstSeconds);
  FadeTo(burst, 0, kBurstSeconds).OnComplete([burst] { Destroy(burst->object); });
}
