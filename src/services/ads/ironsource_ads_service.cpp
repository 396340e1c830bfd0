/*
 * Runs the mediation's interstitials and rewarded videos from a request to its answer. Initialize
 * waits a short while for a user id and starts the mediation; OnStarted then makes the ads, and
 * m_ready guards the use of them. A show request leaves its callbacks in members, and the ad's
 * listener takes them out again when the ad closes, pays a reward or fails. Game times of the last
 * ads hold back the next interstitial, and the task slots hold the delayed steps: retries, the end
 * of the app-open guard and the late check for a missing reward.
 */
#include "services/ads/ironsource_ads_service.h"

#include "core/config/game_constant.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "services/analytics/kit_managers.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(IronSourceAdsService, IAdsServicce) { FIELDS(m_enableTestSuite, m_adBreakDuration, m_maxBannerHeightPx); }

namespace {

constexpr float kUserIdWaitTimeout = 5;          // real seconds
constexpr float kRewardedCloseFailDelay = 0.1f;  // game seconds in which a late reward still counts
constexpr int kRewardedShowFailReloadCondition = 5;

// Not shown on the levels that the remote list names …
const std::vector<std::string> kNoInterAtLevelPlacement = {
    "INTERSTITIAL_LOSE",      "INTERSTITIAL_RESTART_LEVEL", "INTERSTITIAL_REPLAY",    "INTERSTITIAL_AUTO_REPLAY",
    "INTERSTITIAL_REPLAY_LB", "INTERSTITIAL_BACK_HOME",     "INTERSTITIAL_FAIL_LEVEL"};
// … and this one not after them.
constexpr const char* kPostCompletePlacement = "INTERSTITIAL_WIN";

bool Lists(const auto& list, const auto& value) { return std::ranges::find(list, value) != list.end(); }

}  // namespace

void IronSourceAdsService::Created() {
  MainController::readySceneEvent.Listen(this, &IronSourceAdsService::OnSceneReady);
}

// --- Start ---

void IronSourceAdsService::Initialize() { Run(IInitialize(), Until::Destroyed); }

Task IronSourceAdsService::IInitialize() {
  // One deadline covers both waits below. If Firebase is ready after 3 seconds, the instance id
  // has 2 seconds left; after that the mediation starts with an empty id rather than not at all.
  double deadline = Time::RealNow() + kUserIdWaitTimeout;
  auto late = [deadline] { return SystemVariable::firebaseReady || Time::RealNow() >= deadline; };
  co_await WaitUntil(late);
  std::string userId;
  if (SystemVariable::firebaseReady) {
    auto answer = TheServices().analytics->InstanceId();
    auto enough = [&answer, deadline] { return answer.Ready() || Time::RealNow() >= deadline; };
    co_await WaitUntil(enough);
    // Awaited only when it is ready, since awaiting an unfinished answer would hold the start
    // beyond the deadline.
    if (answer.Ready()) userId = co_await std::move(answer);
  }
  if (userId.empty()) LogWarning("IronSourceAdsService - starts without a user id");
  InitializeMediation(userId);
}

void IronSourceAdsService::InitializeMediation(const std::string& userId) {
  auto& mediation = *TheServices().mediation;
  std::string key = Setting("mediation-app-key");
  if (m_enableTestSuite) mediation.SetMetadata("is_test_suite", "enable");
  mediation.WatchQuality(key);
  mediation.impression = [](const Impression& impression) {
    TrackingManager::AdsIronSourceImpression(impression);
    FacebookManager::AdsImpression(impression);
  };
  mediation.PauseGameDuringAds(true);
  // The answer may come after this component is gone, hence the Ref. On an error m_ready stays
  // false: interstitial requests then just run their action, and video requests are refused.
  mediation.Start(key, userId, [self = Ref(this)](std::string error) {
    if (!error.empty()) return LogWarning("IronSourceAdsService - {}", error);
    if (self) self->OnStarted();
  });
  mediation.Validate();
}

void IronSourceAdsService::OnStarted() {
  auto& mediation = *TheServices().mediation;
  m_ready = true;
  m_interstitialAd = mediation.MakeAd(AdKind::Interstitial, Setting("interstitial-unit"));
  m_interstitialAd->listener = {.loaded = [this] { m_interstitialLoading = false; },
                                .displayed = [] { TrackingManager::InterstitialShow(); },
                                .closed = [this] { OnInterstitialClosed(); },
                                .loadFailed =
                                    [this](std::string error) {
                                      LogWarning("IronSourceAdsService - no interstitial: {}", error);
                                      m_interstitialLoading = false;
                                      m_retryInterstitial.Run(this, IRetryInterstitial(), Until::Destroyed);
                                    },
                                .displayFailed = [this](std::string error) { OnInterstitialFailed(error); }};
  InitBanner();
  m_rewardedAd = mediation.MakeAd(AdKind::Rewarded, Setting("rewarded-unit"));
  m_rewardedAd->listener = {.loaded = [this] { m_loadingRewardedAd = false; },
                            .displayed =
                                [this] {
                                  m_rewardedAdShowFailCount = 0;
                                  TrackingManager::VideoRewardShow();
                                },
                            .rewarded = [this] { GrantPlayerReward(); },
                            .closed = [this] { OnRewardedClosed(); },
                            .loadFailed =
                                [this](std::string error) {
                                  if (m_delayReloadRewarded.Running()) return;
                                  LogWarning("IronSourceAdsService - no rewarded video: {}", error);
                                  m_loadingRewardedAd = false;
                                  m_delayReloadRewarded.Run(this, IReloadRewarded(), Until::Destroyed);
                                },
                            .displayFailed = [this](std::string error) { OnRewardedFailed(error); }};
  Run(IFirstBanner(), Until::Destroyed);
  Run(IFirstLoads(), Until::Destroyed);
  if (m_enableTestSuite) mediation.OpenTestSuite();
}

Task IronSourceAdsService::IFirstLoads() {
  co_await Seconds(1);
  LoadInterstitial();
  LoadRewarded();
}

Task IronSourceAdsService::IResumeFromAds() {
  co_await Seconds(0.25f);
  m_resumeFromAds = false;
}

// --- Interstitials ---

bool IronSourceAdsService::Blocked(const std::string& placement) const {
  // A true answer from Validate blocks the placement, whatever the level.
  if (RemoteConfig::interAdBlockConfig.Validate(placement)) return true;
  int level = TrackingManager::GetLevel();
  if (Lists(kNoInterAtLevelPlacement, placement)) return Lists(RemoteConfig::noInterAtLevel, level);
  // After a win the level before the current one is looked up. With 10 in the list,
  // INTERSTITIAL_LOSE is blocked at level 10 and INTERSTITIAL_WIN at level 11.
  return placement == kPostCompletePlacement && Lists(RemoteConfig::noInterAtLevel, level - 1);
}

bool IronSourceAdsService::Available(const std::string& placement) const {
  // m_ready has to come first: m_interstitialAd is null until OnStarted has run.
  return m_ready && MainModel::CanShowInterstitial(placement) && m_interstitialAd->Ready() && CanShowInter();
}

bool IronSourceAdsService::CanShowInter() const {
  // Both gaps must be exceeded, not just reached. m_lastTimeShowRewardedAd starts at 0, so the
  // delay also applies from the start of the game: with a delay of 30, no interstitial shows until
  // game time is past 30, even if no video was watched.
  return Time::Now() - m_lastTimeShowRewardedAd > RemoteConfig::interAdAfterRewardedDelayDuration &&
         Time::Now() - m_lastTimeShowInterstitial > InterstitialCooldown();
}

void IronSourceAdsService::ShowInterstitial(const std::string& placement, Action doAction) {
  // The caller's action runs even without an ad, because the game's flow continues in it. A
  // request during a pending ad runs its own action at once and leaves the stored one alone.
  if (m_interstitialPending) return RunOnce(doAction);
  if (Blocked(placement) || !Available(placement)) {
    if (RemoteConfig::reloadInter && MainModel::CanShowInterstitial(placement)) LoadInterstitial();
    return RunOnce(doAction);
  }
  m_interstitialCallback = std::move(doAction);
  // Set before the ad break, so that a request made while the overlay is up can't replace the
  // stored callback or show a second ad.
  m_interstitialPending = true;
  AdOnScreen();
  bool overlay = RemoteConfig::useAdBreak && MainController::scheduleAdBreakEvent.HasListeners();
  if (overlay)
    MainController::ScheduleAdBreak(m_adBreakDuration, [this, placement] { ShowAccepted(placement); });
  else
    ShowAccepted(placement);
}

void IronSourceAdsService::ShowAccepted(const std::string& placement) {
  m_interstitialAd->Show(placement);
  if (placement != "INTERSTITIAL_POPUP_BACK") ReportPlacement(placement);
}

void IronSourceAdsService::OnInterstitialClosed() {
  // The time is stamped and the pending flag cleared before the callback runs. If the callback
  // asks for another interstitial, that request is judged by the cooldown, with zero seconds
  // elapsed, and not turned away as pending.
  m_lastTimeShowInterstitial = Time::Now();
  m_interstitialPending = false;
  m_resumeGuard.Run(this, IResumeFromAds(), Until::Destroyed);
  RunOnce(m_interstitialCallback);
  CountInterstitial();
  LoadInterstitial();
}

void IronSourceAdsService::OnInterstitialFailed(const std::string& error) {
  LogWarning("IronSourceAdsService - an interstitial can't be shown: {}", error);
  // No ad was on screen, so the app-open guard ends at once and not after a delay.
  // m_lastTimeShowInterstitial stays as it was: a failed showing starts no cooldown.
  m_interstitialPending = m_resumeFromAds = false;
  RunOnce(m_interstitialCallback);
  LoadInterstitial();
  TrackingManager::Log("interstial_show_fail");
}

void IronSourceAdsService::LoadInterstitial() {
  // One load at a time: the flag is cleared by the loaded and loadFailed listeners. This check
  // makes the method harmless to call before the start or while an ad is ready.
  if (!m_ready || m_interstitialLoading || m_interstitialAd->Ready()) return;
  m_interstitialLoading = true;
  m_interstitialAd->Load();
}

Task IronSourceAdsService::IRetryInterstitial() {
  co_await Seconds(5);
  LoadInterstitial();
}

// --- Rewarded videos ---

void IronSourceAdsService::LoadRewarded() {
  if (!m_rewardedAd || m_loadingRewardedAd) return;
  m_loadingRewardedAd = true;
  m_rewardedAd->Load();
}

void IronSourceAdsService::ShowVideoReward(const std::string& placement, Action doAction, Action onFail,
                                           Action optionalTracking) {
  if (!m_ready || m_loadingRewardedAd || !m_rewardedAd->Ready()) {
    // While a delayed reload is waiting, that task will do the loading, so none is started here.
    if (!m_delayReloadRewarded.Running()) LoadRewarded();
    return RefuseReward(GameConstant::MESSAGE_NO_ADS, onFail);
  }
  if (m_rewardedAdFailCheck.Running()) {  // the video before this one is answered first, which may ask for another
    // The check must be stopped before the old request is ended, or it would fire later against
    // the new one. The call below then starts from the top, because the old onFail may have shown
    // a video itself and changed everything tested so far.
    m_rewardedAdFailCheck.Stop();
    EndRewardedRequest();
    return ShowVideoReward(placement, std::move(doAction), std::move(onFail), std::move(optionalTracking));
  }
  if (optionalTracking)
    optionalTracking();
  else
    TrackingManager::Log("IMPRESSION_" + placement, {{"game_level_str", TrackingManager::CurrentLevelIndexString()}});
  // Stamped when the video is requested, unlike interstitials, which are stamped on closing. The
  // delay before the next interstitial therefore includes the time spent watching.
  m_lastTimeShowRewardedAd = Time::Now();
  m_doAction = std::move(doAction);
  m_rewardedAdFailCallback = std::move(onFail);
  // Must be false before Show, or GrantPlayerReward would take the new reward for a repeated one.
  m_rewarded = false;
  AdOnScreen();
  GameController::ReleaseInput();
  m_rewardedAd->Show(placement);
}

void IronSourceAdsService::GrantPlayerReward() {
  // A second report for the same video ends here. A reward that arrives just after the close stops
  // the waiting check, so the request isn't counted as failed as well.
  if (std::exchange(m_rewarded, true)) return;
  m_rewardedAdFailCheck.Stop();
  RunOnce(m_doAction);
}

void IronSourceAdsService::OnRewardedClosed() {
  LoadRewarded();
  m_resumeGuard.Run(this, IResumeFromAds(), Until::Destroyed);
  // The reward may be reported after the close, so the verdict waits for kRewardedCloseFailDelay.
  m_rewardedAdFailCheck.Run(this, ICheckRewardedAdFailCallback(), Until::Destroyed);
  CountRewarded();
}

Task IronSourceAdsService::ICheckRewardedAdFailCallback() {
  co_await Seconds(kRewardedCloseFailDelay);
  // Empties the slot before the callback runs. Otherwise a video asked for inside onFail would
  // find the check still running and stop the very task it is called from.
  m_rewardedAdFailCheck.Forget();
  EndRewardedRequest();
}

void IronSourceAdsService::EndRewardedRequest() {
  // Taken out of the member first, so that a request made inside onFail can store its own callback
  // there. After a reward this simply discards it.
  auto onFail = std::exchange(m_rewardedAdFailCallback, nullptr);
  if (m_rewarded) return;
  // From here on a late reward finds no action to run.
  m_doAction = nullptr;
  RunOnce(onFail);
}

void IronSourceAdsService::OnRewardedFailed(const std::string& error) {
  LogWarning("IronSourceAdsService - a rewarded video can't be shown: {}", error);
  m_doAction = nullptr;
  m_resumeFromAds = false;
  TrackingManager::Log("rewarded_show_fail");
  RefuseReward(GameConstant::MESSAGE_ADS_SHOW_FAIL, std::exchange(m_rewardedAdFailCallback, nullptr));
  // The count is compared before it is raised: failures one to five return here, and the sixth in
  // a row resets the count and loads again. A video that does get displayed sets it back to 0.
  if (m_rewardedAdShowFailCount++ < kRewardedShowFailReloadCondition) return;
  m_rewardedAdShowFailCount = 0;
  LoadRewarded();
}

Task IronSourceAdsService::IReloadRewarded() {
  // Real seconds, so the wait runs on while game time stands still.
  co_await RealSeconds(5);
  if (!m_rewardedAd->Ready()) LoadRewarded();
}
