/*
 * Presents a skin met in a level and gives it either for a click or for videos. Both popups go
 * through Present, Give and Celebrate of the shared base, and close themselves after a short delay
 * so that the fireworks can be seen. Without a skin or level result they close at once.
 */
#include "meta/store/skin_offer.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/sound_manager.h"
#include "meta/rewards/video_counter.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(SkinOffer, PopupBase) { FIELDS(m_ballSpine, m_fireworkVfx, m_audioClaimSkin); }
COMPONENT(PopupFreeSkinIngame, SkinOffer) { METHODS(GetOnClick); }
COMPONENT(PopupKeepSkin, SkinOffer) {
  FIELDS(m_buttonKeep, m_buttonLose);
  METHODS(KeepOnClick);
}

void SkinOffer::Present(const std::string& skin) {
  m_skin = skin;
  GameExtension::SetSkin(m_ballSpine, skin);
  m_aura.Show(m_ballSpine, FindSkillDisplay(skin));
  // Sends the worn skin as both old and new, so that listeners go back to showing it in place of
  // the trial one.
  const std::string worn = MainModel::currentSkin();  // a skin on trial was only shown
  MainController::changeSkinEvent(worn, worn);
  MainController::updateStoreSkinEvent(worn);
}

void SkinOffer::Give(const std::string& skin) {
  MainController::BuyCoinSkin(0, skin);
  MainController::SelectSkin(skin);
}

void SkinOffer::Celebrate() {
  m_fireworkVfx->SetActive(true);
  SoundManager::PlaySound(object->id, m_audioClaimSkin);
}

// --- Found ---

void PopupFreeSkinIngame::Started() {
  if (MainModel::freeSkinIngame.empty()) return Close();
  Present(MainModel::freeSkinIngame);
  m_ready = true;
}

void PopupFreeSkinIngame::GetOnClick() {
  // Clears the flag while reading it, so a second click during the closing delay gives nothing. A
  // click before Started has presented a skin does nothing either.
  if (!std::exchange(m_ready, false)) return;
  Give(m_skin);
  Celebrate();
  Run(DelayClosePopup());
}

Task PopupFreeSkinIngame::DelayClosePopup() {
  co_await Seconds(1);
  Close();
  AdsManager::api->ShowInterstitial("INTERSTITIAL_FREE_SKIN_INGAME", {});
}

// --- Worn on trial ---

void PopupKeepSkin::Started() {
  if (!MainModel::levelResult) return Close();
  Present(std::to_string(MainModel::levelResult->keepableSkin));
  m_videos = Get<VideoCounter>();
  // Give is static and the skin is copied, so the reward needs nothing from the popup.
  m_videos->Begin({.needed = MainModel::keepSkinAdsCondition, .reward = [skin = m_skin] { Give(skin); }});
  m_videos->filledEvent.Listen(this, &PopupKeepSkin::OnFilled);
  m_leaving.Run(this, OfferToLeave());
}

Task PopupKeepSkin::OfferToLeave() {
  co_await Seconds(4);
  m_buttonLose->SetActive(true);
}

void PopupKeepSkin::KeepOnClick() {
  if (m_videos->Paid()) return;
  auto watched = [count = m_videos->Counting(), skin = m_skin] {
    count();
    TrackingManager::WatchAdsKeepSkin(skin);
  };
  auto impression = [skin = m_skin] { TrackingManager::Log("IMPRESSION_WATCH_AD_KEEP_SKIN", {{"skin", skin}}); };
  AdsManager::api->ShowVideoReward("WATCH_AD_KEEP_SKIN", watched, {}, impression);
}

void PopupKeepSkin::OnFilled() {
  Celebrate();
  // Stopped before the buttons are hidden; if the four seconds ran out during the celebration, the
  // task would show m_buttonLose again.
  m_leaving.Stop();
  for (Object* button : {m_buttonKeep.Get(), m_buttonLose.Get()}) button->SetActive(false);
  Run(DelayClosePopup());
}

Task PopupKeepSkin::DelayClosePopup() {
  co_await Seconds(2);
  Close();
}
