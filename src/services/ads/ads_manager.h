#pragma once
// The one way to ask for ads. A request is answered in every case, on the main thread; nothing is ever queued.
#include <functional>
#include <string>

#include "engine/engine.h"

class IAdsServicce;

class AdsManager : public Component {
 public:
  using Action = std::function<void()>;
  enum class AdServiceChoice { Admob, IronSource };

  static inline Ref<AdsManager> api;

  AdServiceChoice m_adServiceChoice = AdServiceChoice::IronSource;
  Ref<Object> m_admob, m_ironsource;  // the services' objects, off until one is chosen
  bool resumeFromNativeAds = false;   // the next return to the app shows no app-open ad

  void LoadInterstitial();
  // `doAction` runs exactly once: at once when no ad is shown, else after it has closed.
  void ShowInterstitial(const std::string& placement, Action doAction);
  // `doAction` runs when the reward is earned, otherwise `onFail`. `optionalTracking` replaces the default impression.
  void ShowVideoReward(const std::string& placement, Action doAction, Action onFail = {}, Action optionalTracking = {});
  void ShowVideoReward(Action doAction, Action onFail = {}, Action optionalTracking = {}) {
    ShowVideoReward("", std::move(doAction), std::move(onFail), std::move(optionalTracking));
  }
  void ShowBanner();
  void HideBanner();

  void Created() override;
  void OnInit();

 private:
  Task IInitialize();
  Ref<IAdsServicce> m_adsServicce;
};
