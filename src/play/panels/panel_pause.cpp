/*
 * Pauses the game while the popup is enabled and offers the ways on from there. Enabled takes a
 * hold on time, sets the paused flag and turns off the native ad; Disabled clears the flag and
 * undoes the ad and sound changes, so the button handlers needn't. Those that leave the popup
 * close it and then tell GameController what comes next. The quit event takes its own way through
 * MakeWay.
 */
#include "play/panels/panel_pause.h"

#include "core/config/game_constant.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "core/start/settings.h"
#include "core/start/store_services.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PanelPause, Component) {
  FIELDS(m_music, m_sound, m_vibration, m_buttonSkip, m_buttonFacebook, m_buttonDiscord);
  METHODS(CloseOnclick, RestartOnclick, HomeOnclick, SkipLevelOnclick, MusicOnclick, SoundOnclick, VibrationOnclick,
          RatingOnClick, FacebookOnClick, DiscordOnClick);
}

namespace {
// Needs no panel, so the video's callback can call it without holding on to one.
void Close() { MainController::ClosePopup(PopupType::Pause); }
}  // namespace

void PanelPause::Created() {
  m_music->StartAs(SoundManager::IsMusicOn());
  m_sound->StartAs(SoundManager::IsSoundOn());
  m_vibration->StartAs(true);
  // An empty address hides the button, so its handler needn't check before opening the link.
  m_buttonFacebook->SetActive(!Setting(GameConstant::URL_FACEBOOK_PAGE).empty());
  m_buttonDiscord->SetActive(!RemoteConfig::linkDiscord.empty());
  GameController::quitEvent.Listen(this, &PanelPause::MakeWay);
}

void PanelPause::Enabled() {
  // Kept in a member so that MakeWay can release it before the popup is gone.
  m_hold = TimeHold(this);
  MainModel::paused = true;
  // Asked again each time the panel is enabled, since the answer belongs to the current level's
  // record.
  m_buttonSkip->interactable = MainModel::gameInfo->CanSkip();
  for (auto* image : m_buttonSkip->object->GetAllInChildren<ImageView>()) image->grey = !m_buttonSkip->interactable;
  GameController::DisableNativeAdPubScale(true);
}

// Disabled makes the opposite call, also with false as the second argument; the handlers of the
// toggles pass true there.
void PanelPause::Started() { SoundManager::MuteSound(true, false); }

void PanelPause::MakeWay() {
  m_hold.Release();
  Close();
}

void PanelPause::Disabled() {
  MainModel::paused = false;
  SoundManager::MuteSound(false, false);
  GameController::DisableNativeAdPubScale(false);
}

void PanelPause::CloseOnclick() {
  PlayClick(*this);
  Close();
}

void PanelPause::RestartOnclick() {
  PlayClick(*this);
  Close();
  GameController::ReplayGame(true);
}

void PanelPause::HomeOnclick() {
  PlayClick(*this);
  Close();
  GameController::QuitLevel();
}

void PanelPause::SkipLevelOnclick() {
  PlayClick(*this);
  TrackingManager::Log("IMPRESSION_WATCH_AD_INGAME_SKIP_LEVEL");
  AdsManager::api->ShowVideoReward("WATCH_AD_INGAME_SKIP_LEVEL", [] {
    // Read when the reward comes and logged before SkipLevel, so the entry names the level being
    // skipped and not a later one.
    const GameInfo& info = *MainModel::gameInfo;
    TrackingManager::CompleteLevel(info.level, info.world, "skip-at-pause-popup");
    GameController::SkipLevel();
    Close();
  });
}

void PanelPause::MusicOnclick() {
  PlayClick(*this);
  // The toggle says whether music is on and the call whether it is muted, hence the negation.
  SoundManager::MuteMusic(!m_music->On(), true);
}

void PanelPause::SoundOnclick() {
  PlayClick(*this);
  SoundManager::MuteSound(!m_sound->On(), true);
}

void PanelPause::VibrationOnclick() { PlayClick(*this); }

void PanelPause::RatingOnClick() {
  PlayClick(*this);
  TrackingManager::ImpressionRatingInPause();
  // The impression is logged even when there is no review manager to open.
  if (InAppReviewManager::instance) InAppReviewManager::instance->DirectlyOpen();
}

void PanelPause::FacebookOnClick() {
  PlayClick(*this);
  Screen::OpenLink(Setting(GameConstant::URL_FACEBOOK_PAGE));
}

void PanelPause::DiscordOnClick() {
  PlayClick(*this);
  Screen::OpenLink(RemoteConfig::linkDiscord);
}
