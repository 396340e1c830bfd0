#pragma once
// The outside world behind small interfaces. The app fills them with local stand-ins, tests with recorders.
// Answers come on the main thread, never inside the call that asked. An empty error text means success.
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/app/task.h"
#include "engine/app/time.h"
#include "engine/base/math.h"

class Object;

using Parameter = std::variant<long long, double, std::string>;
using Parameters = std::vector<std::pair<std::string, Parameter>>;
using TextMap = std::map<std::string, std::string>;

// --- Remote configuration ---

struct RemoteValues {
  virtual ~RemoteValues() = default;
  virtual void Check(std::function<void(bool usable)> done) = 0;
  virtual void SetDefaults(const TextMap& values) = 0;
  virtual void Fetch(float cacheSeconds, std::function<void(bool ok)> done) = 0;
  virtual void Activate(std::function<void()> done) = 0;       // what was fetched last is read from now on
  virtual std::string Text(const std::string& key) const = 0;  // "" when unknown
  long long Whole(const std::string& key) const;               // 0 when unknown or no whole number
  double Number(const std::string& key) const;
  bool Flag(const std::string& key) const;
};

// --- Ads ---

struct Impression {  // what the mediation tells of one shown ad
  std::string network, unitName, unitId, format, placement, country, creativeId, instanceId, precision;
  std::optional<double> revenue;  // US dollars
};

struct PaidValue {  // what a network pays for one shown ad
  long long micros = 0;
  std::string currency, precision;
};

// One loaded or loading ad. It may be destroyed at any time, also by its own listener; nothing is heard of it then.
struct FullScreenAd {
  struct Listener {
    std::function<void()> loaded, displayed, rewarded, closed, clicked;
    std::function<void(std::string error)> loadFailed, displayFailed;
    std::function<void(const PaidValue&)> paid;
  };
  virtual ~FullScreenAd() = default;
  virtual void Load() = 0;
  virtual bool Ready() const = 0;
  virtual void Show(const std::string& placement) = 0;  // "" names none
  Listener listener;
};

struct BannerSize {
  enum Kind { Standard, Adaptive, Custom } kind = Standard;
  Vec2 units;  // of a custom one, at 160 a inch
};

struct BannerAd {  // at the bottom centre
  struct Listener {
    std::function<void(std::optional<Vec2> units, std::string network)> loaded;
    std::function<void(std::string error)> loadFailed;
    std::function<void(std::string network)> clicked;
    std::function<void(const PaidValue&)> paid;
  };
  virtual ~BannerAd() = default;
  virtual void Load() = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  Listener listener;
};

enum class AdKind { Interstitial, Rewarded, AppOpen };

struct AdNetwork {
  virtual ~AdNetwork() = default;
  virtual std::unique_ptr<FullScreenAd> MakeAd(AdKind kind, const std::string& unit) = 0;
  virtual std::unique_ptr<BannerAd> MakeBanner(const std::string& unit, BannerSize size, bool shownWhenLoaded) = 0;
};

struct DirectAds : AdNetwork {
  virtual void Start(std::function<void()> done) = 0;
};

struct AdMediation : AdNetwork {
  virtual void SetMetadata(const std::string& key, const std::string& value) = 0;
  virtual void WatchQuality(const std::string& appKey) = 0;
  virtual void PauseGameDuringAds(bool on) = 0;
  virtual void Start(const std::string& appKey, const std::string& userId,
                     std::function<void(std::string error)> done) = 0;
  virtual void Validate() = 0;
  virtual void OpenTestSuite() = 0;
  std::function<void(const Impression&)> impression;  // of every format
};

struct HeaderBidding {
  virtual ~HeaderBidding() = default;
  virtual void SetApp(std::optional<std::string> storePage) = 0;
};

// A native ad, shown within an object that is its place on a billboard or panel. One that was fetched shows by itself.
struct NativeAd {
  virtual ~NativeAd() = default;
  virtual bool Loaded() const = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void Fetch() = 0;
  virtual void ResetFetchCondition() = 0;  // fetches when it is next come upon
  std::function<void()> clicked, impression;
};

struct NativeAds {
  virtual ~NativeAds() = default;
  virtual std::unique_ptr<NativeAd> MakeAd(Object* place) = 0;
};

struct Consent {
  virtual ~Consent() = default;
  virtual void Refresh(std::function<void(std::string error)> done) = 0;
  virtual void ShowFormIfRequired(std::function<void(std::string error)> done) = 0;  // done when it was dismissed
  virtual bool MayRequestAds() const = 0;
};

// --- Reports ---

struct Analytics {
  virtual ~Analytics() = default;
  virtual void Log(const std::string& event, const Parameters& parameters) = 0;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
  virtual Answer<std::string> InstanceId() = 0;  // "" when there is none
};

struct AdRevenue {
  std::string network, mediation, currency;
  double amount = 0;
};

struct Attribution {
  struct Conversions {
    std::function<void(std::string data)> converted, opened;
    std::function<void(std::string error)> convertFailed, openFailed;
  };
  virtual ~Attribution() = default;
  virtual void SetHost(const std::string& prefix, const std::string& name) = 0;
  virtual void SetDebugLog(bool on) = 0;
  virtual void Start(const std::string& key, const std::string& appId, std::optional<Conversions> conversions) = 0;
  virtual void Log(const std::string& event, const TextMap& values) = 0;
  virtual void LogRevenue(const AdRevenue& revenue, const TextMap& extra) = 0;
  virtual std::string InstallationId() const = 0;
};

struct SocialKit {
  virtual ~SocialKit() = default;
  virtual bool Started() const = 0;
  virtual void Start(std::function<void()> done) = 0;
  virtual void Activate() = 0;
  virtual void Log(const std::string& event, std::optional<float> value = {}, const TextMap& parameters = {}) = 0;
};

struct CrashReporter {
  virtual ~CrashReporter() = default;
  virtual void Log(const std::string& line) = 0;
  virtual void SetKey(const std::string& key, const std::string& value) = 0;
  virtual void SetUserId(const std::string& id) = 0;
};

// --- Store and device ---

struct StoreFront {
  virtual ~StoreFront() = default;
  virtual bool Exists() const = 0;  // without a store there is nothing to wait for
  virtual void CheckUpdate(std::function<void(bool available, std::string error)> done) = 0;
  virtual void RunUpdate(std::function<void()> done) = 0;  // covers the screen
  virtual void AskForReview(std::function<void(std::string error)> done) = 0;
  virtual void OpenPage(const std::string& applicationId) = 0;
};

struct Notifications {
  enum class Status { Unavailable = -1, Unknown, Scheduled, Delivered };
  struct Channel {
    std::string id, name, about;
    int importance = 3;
  };
  struct Notice {
    int id = 0;
    std::string title, text;
    Ticks first = 0, every = 0;  // local time
  };
  virtual ~Notifications() = default;
  virtual Status StatusOf(int id) const = 0;
  virtual void AddChannel(const Channel& channel) = 0;
  virtual void Schedule(const std::string& channel, const Notice& notice) = 0;
};

struct PushMessages {
  virtual ~PushMessages() = default;
  virtual void Listen(std::function<void(std::string token)> token, std::function<void(std::string from)> message) = 0;
};

struct DeviceIds {
  virtual ~DeviceIds() = default;
  virtual std::optional<Answer<std::string>> AppSetId() = 0;  // none: this device has no such service
};

// The set in force; never empty after the app has started.
struct Services {
  std::unique_ptr<RemoteValues> remote;
  std::unique_ptr<AdMediation> mediation;
  std::unique_ptr<DirectAds> directAds;
  std::unique_ptr<HeaderBidding> headerBidding;
  std::unique_ptr<NativeAds> nativeAds;
  std::unique_ptr<Consent> consent;
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<Attribution> attribution;
  std::unique_ptr<SocialKit> social;
  std::unique_ptr<CrashReporter> crashes;
  std::unique_ptr<StoreFront> store;
  std::unique_ptr<Notifications> notifications;
  std::unique_ptr<PushMessages> push;
  std::unique_ptr<DeviceIds> deviceIds;
};
Services& TheServices();
