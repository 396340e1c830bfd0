/*
 * Offers boosters for videos, one BoosterItemUI for each offer, known by its index in m_items.
 * Each item hands its VideoCounter a goal with the videos needed, the saving and the reward; the
 * counter's filledEvent then starts sound, sold-out look and flying icons. The sold-out list must
 * be loaded before the items are set up, since they look themselves up in it.
 */
#include "meta/store/popup_store_booster.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/video_counter.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupStoreBooster, ItemStore) {
  FIELDS(m_items);
  METHODS(BackOnClick);
}
COMPONENT(BoosterItemUI, StoreItemUI) {
  FIELDS(m_type, m_condition, m_value, m_adPlacement, m_audioClaim);
  METHODS(GetOnClick);
}

namespace {

bool InGame() { return MainModel::currentSceneType == SceneType::Game; }

void MarkSoldOut(int index) {
  MainModel::soldOutBoosters.push_back(index);
  PlayerPrefController::SetSoldOutList(MainModel::soldOutBoosters);
}

}  // namespace

void PopupStoreBooster::Started() {
  MainModel::soldOutBoosters = PlayerPrefController::GetSoldOutList();
  // The index is also the key of the saved counts and sold-out marks, so a new order of m_items
  // would hand them to other offers.
  for (int i = 0; i < std::ssize(m_items); ++i) m_items[i]->Init(i);
}

void PopupStoreBooster::BackOnClick() {
  CloseOnclick();
  if (InGame() && RemoteConfig::showInterstitialNPCSaler)
    AdsManager::api->ShowInterstitial("INTERSTITIAL_CHECK_POINT_SHOP", {});
}

void BoosterItemUI::Init(int index) {
  const auto& soldOut = MainModel::soldOutBoosters;
  const bool remembers = !InGame();
  VideoGoal goal{.needed = m_condition, .paid = std::ranges::find(soldOut, index) != soldOut.end()};
  // In a level the goal gets neither a saved count nor a way to save one.
  if (remembers) {
    goal.watched = PlayerPrefController::GetAdsWatched(index);
    goal.save = [index](int watched) { PlayerPrefController::SetAdsWatched(index, watched); };
  }
  // Holds copies and not the item, so paying out doesn't depend on the popup.
  goal.reward = [type = m_type, amount = m_value, index, remembers] {
    PlayerPrefController::AddBooster(type, amount);
    if (remembers) MarkSoldOut(index);
    Store::Flush();
  };
  m_videos = Get<VideoCounter>();
  m_videos->Begin(std::move(goal));
  m_videos->filledEvent.Listen(this, &BoosterItemUI::Claim);
  m_valueText->text = fmt::format("x{}", m_value);
  ShowSoldOut(m_videos->Paid());
}

void BoosterItemUI::GetOnClick() {
  if (m_videos->PayReached()) return;
  TrackingManager::TrackingWithKey("IMPRESSION_" + m_adPlacement);
  AdsManager::api->ShowVideoReward(m_adPlacement, [count = m_videos->Counting(), placement = m_adPlacement] {
    count();
    TrackingManager::TrackingWithKey(placement);
  });
}

// Only the show: the boosters themselves are added by the goal's reward.
void BoosterItemUI::Claim() {
  m_soundClaim = SoundManager::PlaySound(object->id, m_audioClaim);
  ShowSoldOut(true, 1);
  FlyIcons(m_value);
}
