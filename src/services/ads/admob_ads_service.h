#pragma once
// The ad service over one network directly, with a lighter gate for interstitials.
#include "services/ads/ads_service.h"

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
  // Interstitials and videos each load, show and try again for themselves.
  struct Format {
    std::unique_ptr<FullScreenAd> ad;
    bool loading = false, onScreen = false;
    TaskSlot retry;
  };

  Task IInitialize();
  void MakeAds();
  void Load(Format& format);  // unless an ad is ready, loading or on screen
  FullScreenAd::Listener Listen(Format& format, const char* name, void (AdmobAdsService::*closed)(),
                                void (AdmobAdsService::*failed)());
  bool CanShow(const Format& format) const { return m_ready && format.ad->Ready(); }
  void Show(Format& format);
  Task IEnd(Format* format, void (AdmobAdsService::*end)());  // once the frame is over
  Task IResumeFromAds();
  void LoadBanner();
  void OnInterstitialClosed();
  void OnInterstitialFailed();
  void OnRewardedClosed();
  void OnRewardedFailed();

  Format m_interstitial, m_video;
  std::unique_ptr<BannerAd> m_bannerView;
  TaskSlot m_retryBanner;
  float m_lastTimeShowInterstitial = -1;
  Action m_interstitialCallback;
  Action m_doAction, m_onFail;  // of the video on screen
  bool m_rewarded = false;
};
