#pragma once
// Asks for consent, starts the direct ad network, and shows an ad when the app opens or comes back.
#include "engine/engine.h"
#include "engine/services/services.h"

class AppOpenAdManager : public Component {
 public:
  static inline Ref<AppOpenAdManager> instance;

  bool configOpenApp = true, ConfigResumeApp = true;

  void Created() override;
  void OnInit();
  void OnLoadingComplete() { showFirstOpen = true; }
  void LoadAOA();
  void ShowAdIfAvailable();
  bool IsAdAvailable() const;
  bool Initialized() const { return m_initStatus; }

 private:
  void OnConsent(const std::string& error);
  void OnLoaded();
  void OnLoadFailed(const std::string& error);
  void Drop();

  std::unique_ptr<FullScreenAd> ad;
  std::string m_currentAdUnitId;
  Ticks loadTime = 0;
  int tierIndex = 1;
  bool m_initStatus = false, isShowingAd = false;
  bool showFirstOpen = false;  // the chance at the first opening is over
  bool m_askingConsent = false;
  TimeHold m_consentHold;
};
