#pragma once
// The ad service over the mediation: interstitials behind remote rules, rewarded videos, and a banner.
#include "core/types.h"
#include "services/ads/ads_service.h"

class IronSourceAdsService : public IAdsServicce {
 public:
  bool m_enableTestSuite = false;
  float m_adBreakDuration = 1;
  float m_maxBannerHeightPx = 150;

  void Created() override;
  void Initialize() override;
  void LoadInterstitial() override;
  void ShowInterstitial(const std::string& placement, Action doAction) override;
  void ShowVideoReward(const std::string& placement, Action doAction, Action onFail, Action optionalTracking) override;
  void ShowBanner() override;
  void HideBanner() override;
  bool CanShowInter() const;  // enough time has passed since the last ads

 private:
  // --- Start ---
  Task IInitialize();
  void InitializeMediation(const std::string& userId);
  void OnStarted();
  Task IFirstLoads();
  Task IResumeFromAds();  // the guard against app-open ads ends a moment after an ad

  // --- Interstitials ---
  bool Blocked(const std::string& placement) const;
  bool Available(const std::string& placement) const;
  void ShowAccepted(const std::string& placement);
  void OnInterstitialClosed();
  void OnInterstitialFailed(const std::string& error);
  Task IRetryInterstitial();

  // --- Rewarded videos ---
  void LoadRewarded();
  void GrantPlayerReward();
  void OnRewardedClosed();
  void OnRewardedFailed(const std::string& error);
  Task ICheckRewardedAdFailCallback();
  void EndRewardedRequest();  // without a reward it has failed
  Task IReloadRewarded();

  // --- Banner (ironsource_banner.cpp) ---
  void InitBanner();
  void MakeBanner(const std::string& unit, BannerSize size, bool shownWhenLoaded);
  void LoadBanner();
  void ReloadBanner();
  void DestroyTallBanner();
  void OnSceneReady(SceneType type);
  void OnBannerLoaded(std::optional<Vec2> units, const std::string& network);
  Task IFirstBanner();
  Task IRetryBanner();

  std::unique_ptr<FullScreenAd> m_interstitialAd, m_rewardedAd;
  bool m_interstitialLoading = false, m_interstitialPending = false;
  Action m_interstitialCallback;
  float m_lastTimeShowInterstitial = -1, m_lastTimeShowRewardedAd = 0;  // game time
  Action m_doAction, m_rewardedAdFailCallback;
  bool m_rewarded = false, m_loadingRewardedAd = false;
  int m_rewardedAdShowFailCount = 0;
  TaskSlot m_retryInterstitial, m_delayReloadRewarded, m_rewardedAdFailCheck, m_retryBanner;
  std::unique_ptr<BannerAd> m_bannerAd;
  bool m_bannerReady = false, m_bannerHiddenDueToHeight = false;
};
