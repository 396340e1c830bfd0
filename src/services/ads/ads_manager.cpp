/*
 * Picks one ad service, starts it and passes requests on to it. Until a service is chosen, the
 * manager answers by itself: an interstitial's action runs at once, and a video is refused with a
 * notice and onFail.
 */
#include "services/ads/ads_manager.h"

#include "core/config/game_constant.h"
#include "core/main_controller.h"
#include "core/start/system_controller.h"
#include "services/ads/ads_service.h"

COMPONENT(AdsManager, Component) { FIELDS(m_adServiceChoice, m_admob, m_ironsource); }

void AdsManager::Created() {
  KeepAcrossScenes(object);
  // The first manager stays the shared one; a later one doesn't replace it.
  if (!api) api = this;
  SystemController::initAdsEvent.Listen(this, &AdsManager::OnInit);
}

void AdsManager::OnInit() { Run(IInitialize(), Until::Destroyed); }

Task AdsManager::IInitialize() {
  Object* chosen = m_adServiceChoice == AdServiceChoice::IronSource ? m_ironsource : m_admob;
  chosen->SetActive(true);
  // Stored before the wait, so requests in that second already go to the service, which has yet to
  // be initialized.
  m_adsServicce = chosen->Get<IAdsServicce>();
  co_await Seconds(1);
  m_adsServicce->Initialize();
}

void AdsManager::LoadInterstitial() {
  if (m_adsServicce) m_adsServicce->LoadInterstitial();
}

void AdsManager::ShowInterstitial(const std::string& placement, Action doAction) {
  if (m_adsServicce)
    m_adsServicce->ShowInterstitial(placement, std::move(doAction));
  else if (doAction)
    doAction();
}

void AdsManager::ShowVideoReward(const std::string& placement, Action doAction, Action onFail,
                                 Action optionalTracking) {
  if (m_adsServicce)
    return m_adsServicce->ShowVideoReward(placement, std::move(doAction), std::move(onFail),
                                          std::move(optionalTracking));
  // The same answer as a service gives when it has no video, so callers needn't tell the two cases
  // apart.
  MainController::ShowNotice(GameConstant::MESSAGE_NO_ADS);
  if (onFail) onFail();
}

void AdsManager::ShowBanner() {
  if (m_adsServicce) m_adsServicce->ShowBanner();
}

void AdsManager::HideBanner() {
  if (m_adsServicce) m_adsServicce->HideBanner();
}
