#pragma once
// What an ad service offers to AdsManager, and what both services share.
#include <functional>
#include <string>

#include "engine/engine.h"
#include "engine/services/services.h"

class IAdsServicce : public Component {
 public:
  using Action = std::function<void()>;

  virtual void Initialize() = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
  virtual void LoadInterstitial() = 0;
  virtual void ShowInterstitial(const std::string& placement, Action doAction) = 0;
  virtual void ShowVideoReward(const std::string& placement, Action doAction, Action onFail,
                               Action optionalTracking) = 0;

  void AppPaused(bool paused) override;  // on a return to the app, an app-open ad may show

 protected:
  // Runs what is stored, once.
  static void RunOnce(Action& action) {
    if (auto run = std::exchange(action, nullptr)) run();
  }
  static void RefuseReward(const char* notice, const Action& onFail);
  // How often the player watched, with a report at three marks.
  static void CountInterstitial();
  static void CountRewarded();
  static float InterstitialCooldown();  // seconds, by the player's level
  static void ReportPlacement(const std::string& placement);
  void AdOnScreen() {
    m_resumeGuard.Stop();
    m_resumeFromAds = true;
  }

  bool m_ready = false;
  bool m_resumeFromAds = false;  // an ad of this service is, or was just, on screen
  TaskSlot m_resumeGuard;        // ends that a moment after the ad
};
