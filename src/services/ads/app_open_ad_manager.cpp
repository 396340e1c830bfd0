/*
 * Takes an app-open ad from consent to the screen and on to its successor. OnInit refreshes the
 * consent state and shows a form if one is required, and OnConsent starts the ad network once
 * requests are allowed. From then on LoadAOA and the ad's listener form a loop: a load stamps
 * loadTime, a failure moves on to the next tier, and a closed or failed showing loads the next ad.
 * ShowAdIfAvailable is the entry for showing, and before the network has started it begins the
 * consent round instead.
 */
#include "services/ads/app_open_ad_manager.h"

#include "core/remote/remote_config.h"
#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(AppOpenAdManager, Component) { FIELDS(configOpenApp, ConfigResumeApp); }

namespace {
constexpr int kTiers = 3;
constexpr Ticks kValid = 4 * 3600 * kTicksPerSecond;
}  // namespace

void AppOpenAdManager::Created() {
  KeepAcrossScenes(object);
  instance = this;
  SystemController::initAppOpenEvent.Listen(this, &AppOpenAdManager::OnInit);
  SystemController::loadingCompleteEvent.Listen(this, &AppOpenAdManager::OnLoadingComplete);
}

// --- Consent ---

void AppOpenAdManager::OnInit() {
  // m_askingConsent stays true until the refresh fails or OnConsent runs, so a second call in
  // between can't open a second form. Clearing it on failure lets a later call try again.
  if (std::exchange(m_askingConsent, true)) return;
  TheServices().consent->Refresh([self = Ref(this)](std::string error) {
    if (!self) return;
    if (!error.empty()) {
      LogWarning("AppOpenAdManager - {}", error);
      self->m_askingConsent = false;
      return;
    }
    self->m_consentHold = TimeHold(self.Get());  // the game waits behind the form
    TheServices().consent->ShowFormIfRequired([self](std::string error) {
      if (self) self->OnConsent(error);
    });
  });
}

void AppOpenAdManager::OnConsent(const std::string& error) {
  m_askingConsent = false;
  // Released before the checks below, so the game goes on whichever way the consent round ended.
  m_consentHold.Release();
  if (!error.empty()) LogWarning("AppOpenAdManager - {}", error);
  if (!error.empty() || !TheServices().consent->MayRequestAds() || !RemoteConfig::showAppOpen || m_initStatus) return;
  TheServices().directAds->Start([self = Ref(this)] {
    if (!self) return;
    self->m_initStatus = true;
    self->LoadAOA();
  });
}

// --- The ad ---

void AppOpenAdManager::LoadAOA() {
  LogInfo("Start request Open App Ads Tier {}", tierIndex);
  m_currentAdUnitId = Setting("app-open-unit-" + std::to_string(tierIndex));
  ad = TheServices().directAds->MakeAd(AdKind::AppOpen, m_currentAdUnitId);
  ad->listener = {
      .loaded = [this] { OnLoaded(); },
      .displayed = [this] { isShowingAd = true; },
      .closed = [this] { Drop(); },
      .loadFailed = [this](std::string error) { OnLoadFailed(error); },
      .displayFailed =
          [this](std::string error) {
            LogWarning("AppOpenAdManager - {}", error);
            Drop();
          },
      .paid = [this](const PaidValue& value) { TrackingManager::AppOpenAdRevenue(value, m_currentAdUnitId); }};
  ad->Load();
}

void AppOpenAdManager::OnLoaded() {
  tierIndex = 1;
  loadTime = WallClock::Utc();
  // After loading has completed, showFirstOpen is already true, and an ad that arrives late is
  // kept for a later ShowAdIfAvailable.
  if (showFirstOpen || !configOpenApp) return;
  ShowAdIfAvailable();
  showFirstOpen = true;
}

void AppOpenAdManager::OnLoadFailed(const std::string& error) {
  LogWarning("Failed to load the ad. (reason: {}), tier {}", error, tierIndex);
  ad.reset();
  // Failures at tiers 1 and 2 ask for the next unit at once. One at tier 3 makes tierIndex 4,
  // which ends the round with ad empty, so IsAdAvailable answers false.
  if (++tierIndex > kTiers)
    tierIndex = 1;  // no more until the next start
  else
    LoadAOA();
}

void AppOpenAdManager::Drop() {
  isShowingAd = false;
  LoadAOA();
}

bool AppOpenAdManager::IsAdAvailable() const { return ad && ad->Ready() && WallClock::Utc() - loadTime < kValid; }

void AppOpenAdManager::ShowAdIfAvailable() {
  if (!m_initStatus) return OnInit();
  if (IsAdAvailable() && !isShowingAd) ad->Show("");
}
