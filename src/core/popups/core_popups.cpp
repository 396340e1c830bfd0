/*
 * Carries out what the buttons of the small popups ask for. A handler typically plays the click,
 * closes its popup and passes the request on to a controller; the debug panel instead parses its
 * two inputs and jumps to a level by way of Home.
 */
#include "core/popups/core_popups.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "core/running_level.h"
#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupBonusLevelFail, PopupBase) { METHODS(OnClickSkip, OnClickRetry); }
COMPONENT(PopupUpdate, PopupBase) { METHODS(UpdateOnclick); }
COMPONENT(PopupWatchAds, PopupBase) { METHODS(WatchAdsOnclick); }
COMPONENT(PopupCheat, Component) {
  FIELDS(m_inputLevel, m_inputWorld, m_ingameConsole);
  METHODS(OkOnclick, CloseOnlick, IngameConsoleOnClick);
}

void PopupBonusLevelFail::OnClickSkip() {
  PlayClick(*this);
  auto& info = *RunningLevel();
  TrackingManager::CompleteLevel(info.level, info.world, "skip-at-level-bonus-fail-popup");
  Close();
  GameController::SkipLevel();
}

void PopupBonusLevelFail::OnClickRetry() {
  PlayClick(*this);
  Close();
  GameController::ReplayGame(false);
}

void PopupUpdate::UpdateOnclick() {
  PlayClick(*this);
  Close();
  MainController::ActiveLoading(true, 0);
  SystemController::DoUpdate();
}

// Closing this popup counts as declining, so SystemController is told before the base class plays
// the click and closes.
void PopupUpdate::CloseOnclick() {
  SystemController::CancelUpdate();
  PopupBase::CloseOnclick();
}

void PopupWatchAds::Enabled() { GameController::DisableNativeAdPubScale(true); }
void PopupWatchAds::Disabled() { GameController::DisableNativeAdPubScale(false); }

void PopupWatchAds::WatchAdsOnclick() {
  PlayClick(*this);
  // The popup may be gone by the time the reward arrives, so the callback holds a Ref and tests
  // it. The coins are paid either way.
  AdsManager::api->ShowVideoReward([self = Ref(this)] {
    MainController::UpdateCoin(GameConstant::BONUS_COIN_ADS);
    if (self) self->Close();
  });
}

// Both inputs must be numbers, otherwise nothing happens and the panel stays open.
void PopupCheat::OkOnclick() {
  auto level = ParseInt(m_inputLevel->Text()), world = ParseInt(m_inputWorld->Text());
  if (!level || !world) return;
  std::string code = Setting("debug-access-code");
  if (!code.empty() && m_inputLevel->Text() == code) MainController::UpdateHeart(100);
  // A minus sign is dropped: -3 leads to the same level as 3.
  ConfigLoader::instance->CheatLevel(std::abs(*level), std::abs(*world));
  object->SetActive(false);
  MainController::DoSceneTrasition(false, [] { MainController::OpenScene(SceneType::Home); });
}

void PopupCheat::IngameConsoleOnClick() {
  if (m_ingameConsole) m_ingameConsole->SetActive(true);
}
