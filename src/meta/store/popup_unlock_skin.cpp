/*
 * Offers the skin from the last level result, free for the first openings and for a video
 * afterwards. Created picks the button and counts the opening; Started then finds the skin and
 * begins the wait for the refusing button. An empty m_skinId means there is no skin, and both
 * offer buttons then do nothing but click.
 */
#include "meta/store/popup_unlock_skin.h"

#include "core/game_utils.h"
#include "core/level_types.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupUnlockSkin, PopupBase) {
  FIELDS(m_skin, m_buttonNoThanks, m_buttonGetFree, m_buttonGetAd);
  METHODS(ButtonFreeOnClick, ButtonAdOnClick);
}

namespace {
constexpr const char* KEY_POPUP_SHOW_COUNT = "POPUP_UNLOCK_SKIN_SHOW_COUNT";

void Take(const std::string& skin) {
  MainController::BuyCoinSkin(0, skin);
  MainController::SelectSkin(skin);
}
}  // namespace

// Every opening counts, also when the skin isn't taken.
void PopupUnlockSkin::Created() {
  // The count before this opening decides: with freeRescueSkin at 2, openings that find 0 or 1 are
  // free, and the third, which finds 2, asks for a video.
  const int shown = Store::GetInt(KEY_POPUP_SHOW_COUNT);
  const bool free = shown < RemoteConfig::freeRescueSkin;
  m_buttonGetFree->SetActive(free);
  m_buttonGetAd->SetActive(!free);
  m_buttonNoThanks->SetActive(false);
  Store::SetInt(KEY_POPUP_SHOW_COUNT, shown + 1);
}

void PopupUnlockSkin::Started() {
  TrackingManager::Impression("IMPRESSION_RESCUE_SKIN");
  const auto& result = MainModel::levelResult;
  // A negative number stands for no skin and leaves m_skinId empty.
  if (result && result->skin >= 0) m_skinId = std::to_string(result->skin);
  m_skin->object->SetActive(!m_skinId.empty());
  if (!m_skinId.empty()) GameExtension::SetSkin(m_skin, m_skinId);
  Run(IShowNoThanks());
}

Task PopupUnlockSkin::IShowNoThanks() {
  // Without a skin there is nothing to consider, so the way out shows at once.
  if (!m_skinId.empty()) co_await Seconds(3);
  m_buttonNoThanks->SetActive(true);
}

void PopupUnlockSkin::ButtonFreeOnClick() {
  PlayClick(*this);
  if (m_skinId.empty()) return;
  Take(m_skinId);
  Close();
}

void PopupUnlockSkin::ButtonAdOnClick() {
  PlayClick(*this);
  if (m_skinId.empty()) return;
  // The skin is taken even if the popup has gone by the time the video ends; only closing needs
  // it.
  auto reward = [self = Ref(this), skin = m_skinId] {
    Take(skin);
    TrackingManager::WatchAdsUnlockSkin(skin);
    if (self) self->Close();
  };
  auto shown = [skin = m_skinId] { TrackingManager::Log("IMPRESSION_WATCH_AD_UNLOCK_SKIN", {{"skin", skin}}); };
  AdsManager::api->ShowVideoReward("WATCH_AD_UNLOCK_SKIN", reward, {}, shown);
}
