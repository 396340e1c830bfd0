/*
 * Holds what the ad services share: the app-open ad on return, the refusal of a reward, the counts
 * of watched ads, the cooldown and the reports by placement. A service calls the count methods
 * after an ad has closed and ReportPlacement after it has asked for an interstitial to be shown.
 */
#include "services/ads/ads_service.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "services/ads/ads_manager.h"
#include "services/ads/app_open_ad_manager.h"
#include "services/analytics/tracking_manager.h"

namespace {

// "LOW", "MEDIUM" or "HIGH" when the count has just reached one of the three marks.
template <class Report>
void ReportMark(int count, const std::array<int, 3>& marks, Report report) {
  // Equality makes a mark report when it is reached, not beyond it: with marks 5, 10 and 15, a
  // count of 10 gives "MEDIUM" and 11 gives nothing.
  constexpr const char* kNames[] = {"LOW", "MEDIUM", "HIGH"};
  for (int i = 0; i < 3; ++i)
    if (count == marks[i]) report(kNames[i]);
}

void ReportPlay(PlayMode mode) {
  switch (mode) {
    case PlayMode::Normal:
    case PlayMode::Premium:
      return TrackingManager::TrackingWithKey("INTERSTITIAL_PLAY");
    case PlayMode::Survival:
      return TrackingManager::ShowInterstitialEvent("survival");
    case PlayMode::Ramadan:
      return TrackingManager::ShowInterstitialEvent("ramadan");
    case PlayMode::RedBlue:
      return TrackingManager::ShowInterstitialEvent("rb");
    case PlayMode::StickFight:
      return TrackingManager::ShowInterstitialEvent("stick");
    default:
      return;
  }
}

}  // namespace

void IAdsServicce::AppPaused(bool paused) {
  // Acts on the return to the app, not on leaving it. Turning back here leaves the native-ad mark
  // set for a later return.
  if (!ConfigLoader::instance || !m_ready || paused) return;
  auto& fromNativeAd = AdsManager::api->resumeFromNativeAds;
  auto& appOpen = AppOpenAdManager::instance;
  if (!m_resumeFromAds && !fromNativeAd && appOpen && appOpen->ConfigResumeApp) appOpen->ShowAdIfAvailable();
  // The mark is good for one return. As a reference it resets the manager's own field, whether or
  // not an ad was shown.
  fromNativeAd = false;
}

void IAdsServicce::RefuseReward(const char* notice, const Action& onFail) {
  MainController::ShowNotice(notice);
  if (onFail) onFail();
}

void IAdsServicce::CountInterstitial() {
  TrackingManager::InterstitialComplete();
  MainModel::UpdateInterstitialsAdsWatched();
  // The count is read after the update above, so that the ad just watched is included.
  ReportMark(MainModel::interstitialsAdsWatched, {5, 10, 15}, TrackingManager::UserWatchInterstitialsRate);
}

void IAdsServicce::CountRewarded() {
  TrackingManager::VideoRewardComplete();
  MainModel::UpdateRewardAdsWatched(1);
  ReportMark(MainModel::rewardAdsWatched, {2, 5, 10}, TrackingManager::UserWatchRewardedRate);
}

float IAdsServicce::InterstitialCooldown() {
  // ConfigLoader::instance must exist by now; it is used without a test.
  return RemoteConfig::interstitialTimes.GetTime(ConfigLoader::instance->fakeMapLevel());
}

void IAdsServicce::ReportPlacement(const std::string& placement) {
  auto& info = MainModel::gameInfo;
  // This placement is reported by play mode instead of under its own name, and not at all without
  // a current game.
  if (placement == "INTERSTITIAL_PLAY") {
    if (info) ReportPlay(info->playMode);
    return;
  }
  TrackingManager::TrackingWithKey(placement);
  // The shop's checkpoint sends a second report, with level and world, when there is a game to
  // take them from.
  if (placement == "INTERSTITIAL_CHECK_POINT_SHOP" && info)
    TrackingManager::ShowInterstitialShopIngame(info->level, info->world);
}
