/*
 * Answers the taps on the home screen's buttons and decides which buttons and badges show. Started
 * goes by unlock rules and level, while OnUpdateNotiReward refreshes badges when
 * notifyRewardsEvent fires. Handlers for popups go through Open, which joins click, popup and
 * tracking; those that lead to a map, a level or a video play the click themselves. HomeEntry also
 * calls two of the handlers to bring the player back to a map.
 */
#include "home/home_buttons.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "core/save/data_key.h"
#include "home/home_timers.h"
#include "home/main_scene.h"
#include "home/maps/level_pages.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(HomeButtons, Component) {
  FIELDS(m_buttonLuckySpin, m_buttonSkin, m_buttonUniqueStore, m_buttonModeSelection, m_buttonSurvival, m_handSurvival,
         m_notiLuckySpin, m_notiSkin, m_notiRamadan);
  METHODS(PlayOnclick, SelectLevelOnclick, SurvivalOnClick, RamadanOnClick, OnClickDailyChallenge, EventRamadanOnClick,
          ChestOnclick, SkinOnclick, DailyRewardOnclick, LuckySpinOnclick, BoosterStoreOnClick, UniqueStoreOnClick,
          EventStoreOnClick, PreTreasureOnClick, SkinPackButtonOnClick, ModeSelectionOnClick, RankOnclick,
          UpdateInfoUserOnclick, HeartAdsOnclick);
}

// The reward badges follow this event alone; Started doesn't set them.
void HomeButtons::Created() { MainController::notifyRewardsEvent.Listen(this, &HomeButtons::OnUpdateNotiReward); }

void HomeButtons::Started() {
  const auto& unlock = RemoteConfig::homeFeatureUnlockRemoteConfig;
  m_buttonLuckySpin->SetActive(unlock.luckySpin.CheckUnlock());
  m_buttonSkin->SetActive(unlock.skin.CheckUnlock());
  // The unique store hangs on the unlock rule named `skill`.
  m_buttonUniqueStore->SetActive(unlock.skill.CheckUnlock());
  m_buttonModeSelection->SetActive(unlock.modeSelection.CheckUnlock());

  // Shown from the configured level on, that level included.
  m_buttonSurvival->SetActive(ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowButtonSurvival);
  // The hand shows until SurvivalOnClick has stored a 1 under this key.
  m_handSurvival->SetActive(Store::GetInt(DataKey::SURVIVAL_BUTTON_CLICKED) != 1);
}

void HomeButtons::OnUpdateNotiReward() {
  m_notiLuckySpin->SetActive(MainModel::spinQuatity > 0);
  m_notiSkin->SetActive(MainModel::CanBuyCoinSkin());
}

// --- Levels and modes ---

void HomeButtons::PlayOnclick() {
  PlayClick(*this);
  // The tap is heard in any case, but no level starts while the scene isn't ready.
  if (!object->GetInParents<MainScene>()->Ready()) return;
  MainController::ActiveReady(false);
  auto& progress = *ConfigLoader::instance;
  MainController::PlayGame(progress.worldLevel, progress.mapLevel, PlayMode::Normal, true, false);
}

void HomeButtons::SelectLevelOnclick() {
  PlayClick(*this);
  auto& progress = *ConfigLoader::instance;
  // Whole-number division gives the page, counted from 0: with 10 levels on a page, level 23 would
  // be on page 2.
  MainController::ShowWorldLevels(progress.worldLevel, progress.mapLevel / kLevelsOnPage);
}

// HomeEntry passes false when the player returns from a survival game: that counts as no
// impression and leaves the hand as it is. The key is stored either way, so the hand is gone when
// the home screen next starts.
void HomeButtons::SurvivalOnClick(bool trackImpression) {
  if (trackImpression) {
    TrackingManager::ImpressionSurvival();
    m_handSurvival->SetActive(false);
  }
  Store::SetInt(DataKey::SURVIVAL_BUTTON_CLICKED, 1);
  PlayClick(*this);
  MainController::ShowSurvivalView();
}

// As with survival, HomeEntry passes false on the way back, so only real taps are tracked.
void HomeButtons::RamadanOnClick(bool hasTracking) {
  PlayClick(*this);
  MainController::ShowRamadanView();
  if (hasTracking) TrackingManager::ImpressionRamadan();
}

void HomeButtons::OnClickDailyChallenge() {
  PlayClick(*this);
  // No popup here: the challenge is a state of the home scene itself.
  object->GetInParents<MainScene>()->SetSceneState(HomeSceneState::DailyChallenge);
  MainController::ActiveHandOnButton(PopupType::Treasure, false);
}

// --- Popups ---

void HomeButtons::Open(PopupType popup, const char* impression) {
  // Callers must not play the click themselves before coming here, or it would sound twice.
  // Without an impression name nothing is tracked here, and the caller may report in its own way.
  PlayClick(*this);
  MainController::OpenPopup(popup, true);
  if (impression) TrackingManager::Impression(impression);
}

void HomeButtons::SkinOnclick() { Open(PopupType::Skin, "IMPRESSION_SKINS"); }
void HomeButtons::DailyRewardOnclick() { Open(PopupType::DailyReward, "IMPRESSION_DAILY_REWARD"); }
void HomeButtons::LuckySpinOnclick() { Open(PopupType::LuckySpin, "IMPRESSION_SPIN"); }
void HomeButtons::EventStoreOnClick() { Open(PopupType::EventStore, "IMPRESSION_BUTTON_EVENT_STORE"); }
void HomeButtons::PreTreasureOnClick() { Open(PopupType::PreTreasureInfor); }
void HomeButtons::SkinPackButtonOnClick() { Open(PopupType::SkinPack); }

void HomeButtons::EventRamadanOnClick() {
  Open(PopupType::EventRamadan, "IMPRESSION_BTN_RAMADAN");
  // The badge goes away with a tap on the button, not when the event opens by itself from
  // HomeEntry.
  m_notiRamadan->SetActive(false);
}

void HomeButtons::BoosterStoreOnClick() {
  Open(PopupType::BoosterStore);
  TrackingManager::ImpressionClickShopBooster();
}

void HomeButtons::UniqueStoreOnClick() {
  MainController::ActiveHandOnButton(PopupType::UniqueSkinStore, false);
  Open(PopupType::UniqueSkinStore);
}

void HomeButtons::ModeSelectionOnClick() {
  Open(PopupType::ModeSelection);
  MainController::ActiveHandOnButton(PopupType::ModeSelection, false);
}

void HomeButtons::ChestOnclick() {
  // Without a reward the tap is only heard, and neither a popup nor an impression follows.
  if (HomeTimers::HasChestReward())
    Open(PopupType::Chest, "IMPRESSION_IDLE_CHEST");
  else
    PlayClick(*this);
}

void HomeButtons::RankOnclick() {
  // Open plays the click too, so this path has to return before the one below.
  if (LeaderBoardManager::api->ready()) return Open(PopupType::LeaderBoard);
  PlayClick(*this);
  MainController::ShowNotice(GameConstant::MESSAGE_LEADER_BOARD_LOGIN);
}

// --- The rest ---

void HomeButtons::UpdateInfoUserOnclick() {
  // Without a leaderboard service or login there is no popup and no click, yet the tap still
  // counts as an impression.
  if (LeaderBoardManager::api && LeaderBoardManager::api->LoggedIn())
    return Open(PopupType::InfoUser, "IMPRESSION_AVATAR");
  TrackingManager::Impression("IMPRESSION_AVATAR");
}

void HomeButtons::HeartAdsOnclick() {
  PlayClick(*this);
  // The bonus hangs on the callback and so on the video, while the tracking below follows each
  // request, whatever becomes of it.
  AdsManager::api->ShowVideoReward([] { MainController::BonusHeart(GameConstant::BONUS_HEART_ADS); });
  TrackingManager::TrackingWithKey("WATCH_AD_MENU_LIVE");
}
