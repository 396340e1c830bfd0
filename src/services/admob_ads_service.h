#pragma once
// The ad service over one network directly, with a lighter gate for interstitials.
#include "services/ads_service.h"

class AdmobAdsService : public IAdsServicce {
 public:
  void Initialize() override;
  void LoadInterstitial() override;
  void ShowInterstitial(const std::string& placement, Action doAction) override;
  void ShowVideoReward(const std::string& placement, Action doAction, Action onFail, Action optionalTracking) override;
  void ShowBanner() override;
  void HideBanner() override;
  void OnConfigLoaded();

 private:
  Task IInitialize();
  Task IResumeFromAds();
  Task IRetry(void (AdmobAdsService::*load)());
  void Later(void (AdmobAdsService::*act)());  // after this frame
  void LoadBanner();
  void LoadRewarded();
  void OnInterstitialClosed();
  void OnInterstitialFailed();
  void OnRewardedClosed();
  void OnRewardedFailed();

  std::unique_ptr<FullScreenAd> m_interstitialAd, m_rewardedAd;
  std::unique_ptr<BannerAd> m_bannerView;
  float m_lastTimeShowInterstitial = -1;
  Action m_doAction, m_onFail;  // of the request on screen
  bool m_rewarded = false;
};
