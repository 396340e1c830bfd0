// TrackingManager's reports of what ads earned.
#include "services/analytics/tracking_manager.h"

namespace {

constexpr const char* kLifetimeKey = "lifetime_ad_revenue";
constexpr double kMicros = 1'000'000;

// Returns the total with this revenue already in it. The flush writes it out at once, so that it
// doesn't depend on a later save.
float AddToLifetime(double revenue) {
  float lifetime = Store::GetFloat(kLifetimeKey) + static_cast<float>(revenue);
  Store::SetFloat(kLifetimeKey, lifetime);
  Store::Flush();
  return lifetime;
}

}  // namespace

// Sends one mediated impression to Firebase, to the attribution service and to the common revenue
// report. The last of these also adds to the stored lifetime total, so calling this twice for one
// impression would count its revenue twice.
void TrackingManager::AdsIronSourceImpression(const ::Impression& data) {
  // An impression without a revenue is still reported, with a value of 0.
  double revenue = data.revenue.value_or(0);
  FirebaseLogEvent("ad_impression", {{"ad_platform", "ironSource"},
                                     {"ad_source", data.network},
                                     {"ad_unit_name", data.unitName},
                                     {"ad_format", data.format},
                                     {"currency", "USD"},
                                     {"value", revenue},
                                     {"precision", data.precision}});
  FirebaseLogEvent("ad_impression_zovk", {{"currency", "USD"}, {"value", revenue}});
  auto& attribution = *TheServices().attribution;
  // The same facts as in the Firebase event, but the amount goes as text here, while LogRevenue
  // below takes it as a number.
  attribution.Log("ad_impression", {{"ad_platform", "ironSource"},
                                    {"ad_source", data.network},
                                    {"ad_unit_name", data.unitName},
                                    {"ad_format", data.format},
                                    {"currency", "USD"},
                                    {"value", ToText(revenue)},
                                    {"precision", data.precision}});
  attribution.LogRevenue(
      {"ironsource", "ironsource", "USD", revenue},
      {{"country", data.country}, {"ad_unit", data.unitId}, {"ad_type", data.format}, {"placement", data.placement}});
  // The values are matched by position, so their order must follow the fields of RevenueReport.
  // The ad's own placement lands in location; the placement in the event comes from GetPlacement.
  LogAdRevenueSdk({data.format, data.placement, data.network, data.creativeId, revenue, data.instanceId, data.precision,
                   "USD", data.unitId, "levelplay"});
}

void TrackingManager::AdsAdmobImpression(const PaidValue& value, const std::string& adUnit) {
  // Paid values arrive in millionths of the currency: 12,500 micros are 0.0125.
  float revenue = static_cast<float>(value.micros / kMicros);
  Parameters parameters{{"ad_platform", "admob"},
                        {"ad_unit_name", adUnit},
                        {"currency", value.currency},
                        {"value", static_cast<double>(revenue)},
                        {"precision", value.precision}};
  FirebaseLogEvent("ad_impression", parameters);
  // Both events share one parameter list, so a change to it reaches both. The mediated report
  // above sends only currency and value in its second event.
  FirebaseLogEvent("ad_impression_zovk", parameters);
  auto& attribution = *TheServices().attribution;
  attribution.Log("ad_impression", {{"ad_platform", "admob"},
                                    {"ad_unit_name", adUnit},
                                    {"currency", value.currency},
                                    {"value", ToText(revenue)},
                                    {"precision", value.precision}});
  attribution.LogRevenue({"admob", "admob", value.currency, revenue}, {{"ad_unit", adUnit}});
  LogAdRevenueSdk({adUnit, "", "admob", "", revenue, "", value.precision, value.currency, adUnit, "admob"});
}

void TrackingManager::AppOpenAdRevenue(const PaidValue& value, const std::string& adUnit) {
  FirebaseLogEvent("aoa_show",
                   {{"currency", "USD"}, {"value", std::to_string(value.micros)}, {"precision", value.precision}});
  // Divided here because the report expects whole currency units and multiplies by kMicros again
  // for valuemicros: 12,500 becomes 0.0125 and then 12,500 once more.
  LogAdRevenueSdk(
      {"appopen", "", "admob", "", value.micros / kMicros, "", value.precision, value.currency, adUnit, "admob"});
}

// The common end of the three reports above, and the one place where the lifetime total grows. It
// adds what the ad itself doesn't know: placement, play mode, level, login and session.
void TrackingManager::LogAdRevenueSdk(const RevenueReport& report) {
  // A negative revenue counts as 0, so it can't lower the lifetime total.
  double revenue = std::max(report.revenue, 0.0);
  // Added before the event is sent, so lifetime_revenue includes this ad.
  float lifetime = AddToLifetime(revenue);
  long long level = GetLevel();
  FirebaseLogEvent("ad_revenue_sdk", {{"ad_format", MapAdFormat(report.adFormat)},
                                      {"placement", GetPlacement()},
                                      {"location", report.location},
                                      {"ad_network", report.adNetwork},
                                      {"creative_id", report.creativeId},
                                      {"value", revenue},
                                      {"instance_id", report.instanceId},
                                      {"precision", report.precision},
                                      {"valuemicros", revenue * kMicros},
                                      {"currency", report.currency.empty() ? "USD" : report.currency},
                                      {"AdUnitIdentifier", report.adUnitIdentifier},
                                      {"lifetime_revenue", static_cast<double>(lifetime)},
                                      {"mediation_type", report.mediationType},
                                      {"play_mode", GetPlayMode()},
                                      {"level", level},
                                      {"login_index", CurrentDailyLoginIndex()},
                                      {"session_index", static_cast<long long>(SessionIndex())},
                                      {"game_level", level}});
}

// Brings the networks' format names down to a few common ones, whatever their case: "inter" is
// looked up as "INTER" and gives "interstitial", and "appopen" gives the same. A name that isn't
// in the table is passed on in lower case, so a new format still gets reported.
std::string TrackingManager::MapAdFormat(const std::string& adFormat) {
  static const std::map<std::string, std::string> kFormats = {{"BANNER", "banner"},
                                                              {"MREC", "banner"},
                                                              {"LEADER", "banner"},
                                                              {"INTER", "interstitial"},
                                                              {"APPOPEN", "interstitial"},
                                                              {"REWARDED", "rewarded_video"},
                                                              {"REWARDED_INTER", "rewarded_video"},
                                                              {"REWARDED_INTERSTITIAL", "rewarded_video"}};
  auto known = kFormats.find(ToUpper(adFormat));
  return known == kFormats.end() ? ToLower(adFormat) : known->second;
}
