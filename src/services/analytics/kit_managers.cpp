/*
 * Brings the third-party services up when SystemController or a component's own life cycle says
 * so, and passes a few facts between them. The attribution and social parts stay alive across
 * scenes and wait for their init events, while push listening and the user properties wait for
 * firebaseReady. The vendor id is read asynchronously with a time limit and becomes an analytics
 * user property through TrackingManager.
 */
#include "services/analytics/kit_managers.h"

#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(AppsflyerManager, Component) { FIELDS(isDebug, getConversionData); }
COMPONENT(FacebookManager, Component) {}
COMPONENT(FirebaseMessaging, Component) {}
COMPONENT(PubmaticManager, Component) { FIELDS(m_androidStoreURL, m_iosStoreURL); }

// --- Attribution ---

void AppsflyerManager::Created() {
  KeepAcrossScenes(object);
  SystemController::initAppsflyerEvent.Listen(this, &AppsflyerManager::OnInit);
}

void AppsflyerManager::OnInit() {
  auto& attribution = *TheServices().attribution;
  attribution.SetHost("", Setting("attribution-host"));
  attribution.SetDebugLog(isDebug);
  auto heard = [](const char* what) { return [what](std::string) { LogInfo("AppsflyerManager - {}", what); }; };
  auto failed = [](const char* what) {
    return [what](std::string error) { LogWarning("AppsflyerManager - {}: {}", what, error); };
  };
  // Stays empty unless getConversionData is set, so Start then gets no conversion handlers at all.
  std::optional<Attribution::Conversions> conversions;
  if (getConversionData)
    conversions = {heard("didReceiveConversionData"), heard("onAppOpenAttribution"),
                   failed("didReceiveConversionDataWithError"), failed("onAppOpenAttributionFailure")};
  attribution.Start(Setting("attribution-key"), Setting("attribution-app-id"), conversions);
  Run(SetTembrokUserProperties(), Until::Destroyed);
}

Task AppsflyerManager::SetTembrokUserProperties() {
  // Init may come before Firebase is up, and SetUserProperty calls analytics directly instead of
  // queueing, so the wait has to come first.
  co_await WaitUntil([] { return SystemVariable::firebaseReady; });
  TrackingManager::SetUserProperty("attribution_id", TheServices().attribution->InstallationId());
  AppSetIdProvider::GetVendorId([](std::string id) { TrackingManager::SetUserProperty("vendor_id", id); });
}

namespace {

Task IReadAppSetId(std::function<void(std::string)> callback) {
  auto id = TheServices().deviceIds->AppSetId();
  if (!id) co_return callback("");
  double deadline = Time::RealNow() + 5;
  // Holds id by reference, which works because id lives in the coroutine's frame for the whole
  // wait. Either a ready id or the passed deadline ends it.
  auto enough = [&id, deadline] { return id->Ready() || Time::RealNow() >= deadline; };
  co_await WaitUntil(enough);
  std::string text;
  // After a timeout the id isn't awaited, so the callback still runs, with an empty text.
  if (id->Ready()) text = co_await std::move(*id);
  callback(text);
}

}  // namespace

void AppSetIdProvider::GetVendorId(std::function<void(std::string)> callback) {
  if (callback) RunForever(IReadAppSetId(std::move(callback)));
}

// --- Social ---

void FacebookManager::Created() {
  KeepAcrossScenes(object);
  SystemController::initFacebookEvent.Listen(this, &FacebookManager::OnInit);
}

void FacebookManager::OnInit() {
  auto& social = *TheServices().social;
  // Runs at init and again on each return from pause. Activate must follow a finished Start, hence
  // the callback on the first pass.
  if (social.Started())
    social.Activate();
  else
    social.Start([] { TheServices().social->Activate(); });
}

void FacebookManager::AppPaused(bool paused) {
  if (!paused) OnInit();
}

void FacebookManager::TrackingCompleteLevel(const std::string& key) {
  if (TheServices().social->Started()) TheServices().social->Log(key);
}

void FacebookManager::AdsImpression(const Impression& impression) {
  if (TheServices().social->Started())
    TheServices().social->Log("AdImpression", static_cast<float>(impression.revenue.value_or(0)),
                              {{"fb_currency", "USD"}});
}

// --- Push messages ---

void FirebaseMessaging::Started() { Run(IListen(), Until::Destroyed); }

Task FirebaseMessaging::IListen() {
  while (!SystemVariable::firebaseReady) co_await EndOfFrame();
  TheServices().push->Listen([](std::string) { LogInfo("FirebaseMessaging - received a registration token"); },
                             [](std::string from) { LogInfo("Received a new message from: {}", from); });
}

// --- Header bidding ---

void PubmaticManager::SetStoreURL(const std::string& androidURL, const std::string&) {
  std::string page(Trim(androidURL));
  // A blank URL, even one of spaces only, becomes nullopt instead of an empty page.
  TheServices().headerBidding->SetApp(page.empty() ? std::nullopt : std::optional(page));
}
