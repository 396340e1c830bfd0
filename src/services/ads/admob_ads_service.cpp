/*
 * Serves a banner, interstitials and rewarded videos from one ad network. The two full-screen ads
 * are made once and used again, each with a Format that records whether it is loading or on
 * screen. Load, Show and IEnd move a Format through its cycle, and Listen connects the ad's
 * callbacks to them. After an ad closes or fails to show, IEnd waits for the end of the frame,
 * runs the handler for that kind and loads the next ad.
 */
#include "services/ads/admob_ads_service.h"

#include "core/config/game_constant.h"
#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "services/ads/app_open_ad_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(AdmobAdsService, IAdsServicce) {}

namespace {
Task IRetry(std::function<void()> load) {
  // The pause keeps a load that fails at once from being repeated without a break.
  co_await RealSeconds(5);
  load();
}
}  // namespace

void AdmobAdsService::Initialize() {
  SystemController::configLoadedEvt.Listen(this, &AdmobAdsService::OnConfigLoaded);
  Run(IInitialize(), Until::Destroyed);
}

// The app-open manager starts the network after the consent step.
Task AdmobAdsService::IInitialize() {
  while (!AppOpenAdManager::instance || !AppOpenAdManager::instance->Initialized()) co_await Seconds(1);
  // The ads must exist before m_ready is set: Load and CanShow test m_ready and then use the ad
  // without a null check.
  MakeAds();
  m_ready = true;
  if (RemoteConfig::showAdBanner) LoadBanner();
  co_await Seconds(1);
  Load(m_interstitial);
  co_await Seconds(1);
  Load(m_video);
}

void AdmobAdsService::OnConfigLoaded() {
  // A config that comes after the start can still bring the banner; the test for an existing one
  // prevents a second.
  if (m_ready && !m_bannerView && RemoteConfig::showAdBanner) LoadBanner();
}

Task AdmobAdsService::IResumeFromAds() {
  // The mark is held a little longer than the ad, for a return to the app that is noticed just
  // after the close.
  co_await RealSeconds(0.25f);
  m_resumeFromAds = false;
}

// --- Full-screen ads ---

void AdmobAdsService::MakeAds() {
  auto& network = *TheServices().directAds;
  m_interstitial.ad = network.MakeAd(AdKind::Interstitial, Setting("interstitial-unit"));
  m_interstitial.ad->listener = Listen(m_interstitial, "interstitial", &AdmobAdsService::OnInterstitialClosed,
                                       &AdmobAdsService::OnInterstitialFailed);
  // Set after the assignment above, which replaces the whole listener and would wipe it.
  m_interstitial.ad->listener.displayed = [] { TrackingManager::InterstitialShow(); };
  m_video.ad = network.MakeAd(AdKind::Rewarded, Setting("rewarded-unit"));
  m_video.ad->listener =
      Listen(m_video, "rewarded_video", &AdmobAdsService::OnRewardedClosed, &AdmobAdsService::OnRewardedFailed);
  m_video.ad->listener.displayed = [] { TrackingManager::VideoRewardShow(); };
  m_video.ad->listener.rewarded = [this] { m_rewarded = true; };
}

FullScreenAd::Listener AdmobAdsService::Listen(Format& format, const char* name, void (AdmobAdsService::*closed)(),
                                               void (AdmobAdsService::*failed)()) {
  // The callbacks keep a reference to the Format, so it has to be a member that lives as long as
  // the ad, not a local.
  return {.loaded = [&format] { format.loading = false; },
          .closed = [this, &format, closed] { Run(IEnd(&format, closed), Until::Destroyed); },
          .loadFailed =
              [this, &format, name](std::string error) {
                LogWarning("AdmobAdsService - no {}: {}", name, error);
                // Cleared before the retry is set up, since Load turns back while a load is marked
                // as running.
                format.loading = false;
                format.retry = Run(IRetry([this, &format] { Load(format); }), Until::Destroyed);
              },
          .displayFailed =
              [this, &format, name, failed](std::string error) {
                LogWarning("AdmobAdsService - {} can't be shown: {}", name, error);
                Run(IEnd(&format, failed), Until::Destroyed);
              },
          .paid = [name](const PaidValue& value) { TrackingManager::AdsAdmobImpression(value, name); }};
}

void AdmobAdsService::Load(Format& format) {
  // These tests let callers ask freely: a request in the wrong state does nothing, and a ready ad
  // isn't loaded over.
  if (!m_ready || format.loading || format.onScreen || format.ad->Ready()) return;
  format.loading = true;
  format.ad->Load();
}

void AdmobAdsService::Show(Format& format) {
  // Marked before the ad is shown, so that a load asked for meanwhile is turned away.
  format.onScreen = true;
  AdOnScreen();
  format.ad->Show("");
}

Task AdmobAdsService::IEnd(Format* format, void (AdmobAdsService::*end)()) {
  co_await EndOfFrame();
  // Cleared before the handler, whose callback may show an ad of this kind again; clearing it
  // later would erase the new mark. Load needs it cleared too, and if another ad is already on
  // screen it does nothing.
  format->onScreen = false;
  (this->*end)();
  Load(*format);
}

// --- Interstitials ---

void AdmobAdsService::LoadInterstitial() { Load(m_interstitial); }

void AdmobAdsService::ShowInterstitial(const std::string& placement, Action doAction) {
  // CanShow comes first because it covers the time before the ads are made. The cooldown runs from
  // the last close: with 30 seconds and a close at 100, 130 is still too early.
  if (!CanShow(m_interstitial) || !MainModel::CanShowInterstitial(placement) ||
      Time::Now() - m_lastTimeShowInterstitial <= InterstitialCooldown()) {
    if (RemoteConfig::reloadInter) LoadInterstitial();
    return RunOnce(doAction);
  }
  // Kept apart from the video's two actions, so that one kind of ad can't overwrite the other's
  // answer.
  m_interstitialCallback = std::move(doAction);
  Show(m_interstitial);
  ReportPlacement(placement);
}

void AdmobAdsService::OnInterstitialClosed() {
  // Taken before the callback, so a request from inside it already meets the cooldown.
  m_lastTimeShowInterstitial = Time::Now();
  m_resumeGuard.Run(this, IResumeFromAds(), Until::Destroyed);
  RunOnce(m_interstitialCallback);
  CountInterstitial();
}

void AdmobAdsService::OnInterstitialFailed() {
  // Nothing was shown, so the mark goes without delay and the cooldown doesn't start again.
  m_resumeFromAds = false;
  RunOnce(m_interstitialCallback);
}

// --- Rewarded videos ---

void AdmobAdsService::ShowVideoReward(const std::string&, Action doAction, Action onFail, Action) {
  if (!CanShow(m_video)) return RefuseReward(GameConstant::MESSAGE_NO_ADS, onFail);
  m_doAction = std::move(doAction);
  m_onFail = std::move(onFail);
  // Without this, a reward from an earlier video would count for one that is closed too soon.
  m_rewarded = false;
  GameController::ReleaseInput();
  Show(m_video);
}

void AdmobAdsService::OnRewardedClosed() {
  m_resumeGuard.Run(this, IResumeFromAds(), Until::Destroyed);
  // Emptying both members first leaves no action behind for a later video and lets the callback
  // store new ones.
  auto doAction = std::exchange(m_doAction, nullptr), onFail = std::exchange(m_onFail, nullptr);
  RunOnce(m_rewarded ? doAction : onFail);
  if (m_rewarded) CountRewarded();
}

void AdmobAdsService::OnRewardedFailed() {
  m_resumeFromAds = false;
  // A video that couldn't be shown earns nothing, so the success action is dropped and onFail
  // answers.
  m_doAction = nullptr;
  RefuseReward(GameConstant::MESSAGE_NO_ADS, std::exchange(m_onFail, nullptr));
}

// --- Banner ---

void AdmobAdsService::LoadBanner() {
  if (!m_ready) return;
  auto size = RemoteConfig::adaptiveBanner ? BannerSize::Adaptive : BannerSize::Standard;
  // A retry makes a new banner in place of the failed one. It runs five seconds later, when the
  // failed banner's callback is long over.
  m_bannerView = TheServices().directAds->MakeBanner(Setting("banner-unit"), {size, {}}, true);
  m_bannerView->listener = {
      .loadFailed =
          [this](std::string error) {
            LogWarning("AdmobAdsService - no banner: {}", error);
            m_retryBanner.Run(this, IRetry([this] { LoadBanner(); }), Until::Destroyed);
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
