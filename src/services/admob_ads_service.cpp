/*
 * Loads and shows a banner, interstitials and rewarded videos from one ad network. Nothing loads
 * until the app-open manager is initialized and m_ready is set. A full-screen ad serves for one
 * showing: its closed or failed handler answers the request and makes a new ad object, while a
 * failed load is tried again five seconds later. Interstitials and videos share m_doAction, which
 * holds the answer for the ad on screen.
 */
#include "services/admob_ads_service.h"

#include "core/game_constant.h"
#include "core/main_model.h"
#include "core/remote_config.h"
#include "core/settings.h"
#include "core/system_controller.h"
#include "services/app_open_ad_manager.h"
#include "services/tracking_manager.h"

COMPONENT(AdmobAdsService, IAdsServicce) {}

void AdmobAdsService::Initialize() {
  SystemController::configLoadedEvt.Listen(this, &AdmobAdsService::OnConfigLoaded);
  Run(IInitialize(), Until::Destroyed);
}

// The app-open manager starts the network after the consent step.
Task AdmobAdsService::IInitialize() {
  while (!AppOpenAdManager::instance || !AppOpenAdManager::instance->Initialized()) co_await Seconds(1);
  // This has to come before the loads, which return at once while it is false. They are then
  // spread out, a second apart.
  m_ready = true;
  if (RemoteConfig::showAdBanner) LoadBanner();
  co_await Seconds(1);
  LoadInterstitial();
  co_await Seconds(1);
  LoadRewarded();
}

void AdmobAdsService::OnConfigLoaded() {
  // The config may arrive after the start, in which case IInitialize saw the old flag. If it
  // arrives before m_ready, IInitialize will read the new flag itself.
  if (m_ready && !m_bannerView && RemoteConfig::showAdBanner) LoadBanner();
}

Task AdmobAdsService::IResumeFromAds() {
  // The mark outlives the ad by a quarter of a second, so a return to the app noticed shortly
  // after the close still counts as coming from an ad.
  co_await RealSeconds(0.25f);
  m_resumeFromAds = false;
}

Task AdmobAdsService::IRetry(void (AdmobAdsService::*load)()) {
  // The wait also takes the load out of the failed ad's own callback. Loading replaces that ad
  // object, and with it the listener that is still running.
  co_await RealSeconds(5);
  (this->*load)();
}

void AdmobAdsService::Later(void (AdmobAdsService::*act)()) {
  // The lambda captures nothing on purpose: parameters are copied into the coroutine's frame,
  // while captures would be gone with the lambda when Later returns. Waiting for the end of the
  // frame lets the ad's callback finish before a handler replaces the ad.
  auto later = [](AdmobAdsService* self, void (AdmobAdsService::*act)()) -> Task {
    co_await EndOfFrame();
    (self->*act)();
  };
  Run(later(this, act), Until::Destroyed);
}

// --- Banner ---

void AdmobAdsService::LoadBanner() {
  if (!m_ready) return;
  auto size = RemoteConfig::adaptiveBanner ? BannerSize::Adaptive : BannerSize::Standard;
  m_bannerView = TheServices().directAds->MakeBanner(Setting("banner-unit"), {size, {}}, true);
  m_bannerView->listener = {
      .loadFailed =
          [this](std::string error) {
            LogWarning("AdmobAdsService - no banner: {}", error);
            Run(IRetry(&AdmobAdsService::LoadBanner), Until::Destroyed);
          },
      .clicked = [](std::string) { TrackingManager::BannerAdClicked("admob", ""); },
      .paid = [](const PaidValue& value) { TrackingManager::AdsAdmobImpression(value, "banner"); }};
  m_bannerView->Load();
}

void AdmobAdsService::ShowBanner() {
  if (m_ready && m_bannerView) m_bannerView->Show();
}

void AdmobAdsService::HideBanner() {
  if (m_ready && m_bannerView) m_bannerView->Hide();
}

// --- Interstitials ---

void AdmobAdsService::LoadInterstitial() {
  if (!m_ready) return;
  m_interstitialAd = TheServices().directAds->MakeAd(AdKind::Interstitial, Setting("interstitial-unit"));
  m_interstitialAd->listener = {
      .displayed = [] { TrackingManager::InterstitialShow(); },
      .closed = [this] { Later(&AdmobAdsService::OnInterstitialClosed); },
      .loadFailed =
          [this](std::string error) {
            LogWarning("AdmobAdsService - no interstitial: {}", error);
            Run(IRetry(&AdmobAdsService::LoadInterstitial), Until::Destroyed);
          },
      .displayFailed = [this](std::string) { Later(&AdmobAdsService::OnInterstitialFailed); },
      .paid = [](const PaidValue& value) { TrackingManager::AdsAdmobImpression(value, "interstitial"); }};
  m_interstitialAd->Load();
}

void AdmobAdsService::ShowInterstitial(const std::string& placement, Action doAction) {
  bool held = m_interstitialAd && m_interstitialAd->Ready();
  // The cooldown is counted from the last close and its end is excluded: with 30 seconds and a
  // close at 100, a request at 130 is still refused.
  if (!m_ready || !MainModel::CanShowInterstitial(placement) || !held ||
      Time::Now() - m_lastTimeShowInterstitial <= InterstitialCooldown()) {
    // This covers the time before a first ad object exists; one that is loading or waiting for its
    // retry is left alone.
    if (RemoteConfig::reloadInter && !m_interstitialAd) LoadInterstitial();
    return RunOnce(doAction);
  }
  m_doAction = std::move(doAction);
  m_resumeFromAds = true;
  m_interstitialAd->Show("");
  ReportPlacement(placement);
}

void AdmobAdsService::OnInterstitialClosed() {
  // The time is taken before the callback runs, so that a request made inside it already meets the
  // cooldown.
  m_lastTimeShowInterstitial = Time::Now();
  Run(IResumeFromAds(), Until::Destroyed);
  RunOnce(m_doAction);
  CountInterstitial();
  LoadInterstitial();
}

void AdmobAdsService::OnInterstitialFailed() {
  // No ad was seen, so the mark goes at once, and neither the cooldown nor the count of watched
  // ads changes.
  m_resumeFromAds = false;
  RunOnce(m_doAction);
  LoadInterstitial();
}

// --- Rewarded videos ---

void AdmobAdsService::LoadRewarded() {
  if (!m_ready) return;
  m_rewardedAd = TheServices().directAds->MakeAd(AdKind::Rewarded, Setting("rewarded-unit"));
  m_rewardedAd->listener = {
      .displayed = [] { TrackingManager::VideoRewardShow(); },
      .rewarded = [this] { m_rewarded = true; },
      .closed = [this] { Later(&AdmobAdsService::OnRewardedClosed); },
      .loadFailed =
          [this](std::string error) {
            LogWarning("AdmobAdsService - no rewarded video: {}", error);
            Run(IRetry(&AdmobAdsService::LoadRewarded), Until::Destroyed);
          },
      .displayFailed =
          [this](std::string error) {
            LogWarning("AdmobAdsService - a rewarded video can't be shown: {}", error);
            Later(&AdmobAdsService::OnRewardedFailed);
          },
      .paid = [](const PaidValue& value) { TrackingManager::AdsAdmobImpression(value, "rewarded_video"); }};
  m_rewardedAd->Load();
}

void AdmobAdsService::ShowVideoReward(const std::string&, Action doAction, Action onFail, Action) {
  // A refusal shows a notice and runs onFail here, before the members are touched, so they keep
  // what they held.
  if (!m_ready || !m_rewardedAd || !m_rewardedAd->Ready()) return RefuseReward(GameConstant::MESSAGE_NO_ADS, onFail);
  m_doAction = std::move(doAction);
  m_onFail = std::move(onFail);
  m_resumeFromAds = true;
  // The reward of an earlier video must not count for this one; the listener sets the flag again
  // when this one is earned.
  m_rewarded = false;
  ReleaseControls();
  m_rewardedAd->Show("");
}

void AdmobAdsService::OnRewardedClosed() {
  Run(IResumeFromAds(), Until::Destroyed);
  // Both actions leave the members before one runs, so the one not chosen can't linger until a
  // later video. As this handler waits for the end of the frame, a reward reported just after the
  // close, in the same frame, still counts.
  auto doAction = std::exchange(m_doAction, nullptr), onFail = std::exchange(m_onFail, nullptr);
  RunOnce(m_rewarded ? doAction : onFail);
  if (m_rewarded) CountRewarded();
  LoadRewarded();
}

void AdmobAdsService::OnRewardedFailed() {
  m_resumeFromAds = false;
  // The success action is dropped without running, and onFail is the answer.
  m_doAction = nullptr;
  RefuseReward(GameConstant::MESSAGE_NO_ADS, std::exchange(m_onFail, nullptr));
  LoadRewarded();
}
