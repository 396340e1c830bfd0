// The ball's own revive panel: its layouts, and the ways past a level that is too hard.
#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "play/panels/revive_panel.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PanelRivive, RevivePanel) {
  FIELDS(m_buttonReviveImage, m_ball, m_alternateButtonSprite, m_alternateAnimation, m_timerBar, m_timerProgress,
         m_buttonSkipAd, m_buttonSkipFree);
  METHODS(SkipOnClick);
}

namespace {
// Compared with the remote popup version. A number outside these leaves the layout plain, with the
// base class's count of 10 seconds.
enum Layout { kPulsingButton = 1, kOtherAnimation = 2, kTimerBar = 3 };
constexpr float kShortCount = 5;
}  // namespace

void PanelRivive::Created() {
  m_popupVersion = RemoteConfig::uiPopupReviveVersion;
  m_timerBar->SetActive(m_popupVersion == kTimerBar);
  if (m_popupVersion == kOtherAnimation) m_ball->startClip = m_alternateAnimation;
  if (m_popupVersion == kPulsingButton) {
    m_buttonReviveImage->image = m_alternateButtonSprite;
    // Swells to 1.1 and back, half a second each way, for as long as the panel is there.
    ScaleTo(m_buttonReviveImage->object, 1.1f, 0.5f).Loops(kEndless, Loop::Yoyo);
  }
  const ReviveSkipSetting& skip = RemoteConfig::reviveSkipSetting;
  // Both conditions must hold, and then one button appears: the one for a video or the free one,
  // as the remote setting says.
  if (MainModel::gameInfo->PopupReviveCount() >= skip.reviveCount && MainModel::gameInfo->CanSkip())
    (skip.hasAds ? m_buttonSkipAd : m_buttonSkipFree)->SetActive(true);
}

void PanelRivive::Started() {
  GameExtension::SetSkin(m_ball, MainModel::currentSkin());
  // Starts the count, whose length depends on m_popupVersion, so Created must have run before.
  RevivePanel::Started();
  GameController::DisableNativeAdPubScale(true);
}

// Undoes the call in Started, whichever way the panel goes.
void PanelRivive::Destroyed() { GameController::DisableNativeAdPubScale(false); }

float PanelRivive::CountdownDuration() const {
  return m_popupVersion == kTimerBar ? kShortCount : RevivePanel::CountdownDuration();
}

// Fits the timer bar's count of 5 seconds: 5 left fills it and 2.5 fills half. In the other
// layouts the value starts at 10 / 5 = 2, but their bar is inactive.
void PanelRivive::Counted() { m_timerProgress->fill = m_remainingTime / kShortCount; }

void PanelRivive::SkipOnClick(bool isAdButton) {
  // Also stops the count, so the level can't be lost by time while it is being skipped.
  if (!Choose()) return;
  // Captures nothing, so it works at once for the free button and later as a video's reward. The
  // level is logged before SkipLevel, while the record still describes it.
  auto skip = [] {
    const GameInfo& info = *MainModel::gameInfo;
    TrackingManager::CompleteLevel(info.level, info.world, "skip-at-revive-popup");
    GameController::SkipLevel();
    MainController::ClosePopup(PopupType::Revive);
  };
  isAdButton ? WatchVideo("WATCH_AD_INGAME_SKIP_LEVEL", skip) : skip();
}
