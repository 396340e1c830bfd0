#pragma once
// The outside world behind small interfaces. Boot fills them with local stand-ins, tests with recorders.
// Answers come on the main thread, never inside the call that asked.
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/data/record.h"

using Parameter = std::variant<long long, double, std::string>;
using Parameters = std::vector<std::pair<std::string, Parameter>>;

struct RemoteValues {  // the remote configuration service
  virtual ~RemoteValues() = default;
  virtual void Check(std::function<void(bool usable)> done) = 0;
  virtual void SetDefaults(const std::map<std::string, std::string>& values) = 0;
  virtual void Fetch(float cacheSeconds, std::function<void(bool ok)> done) = 0;
  virtual void Activate(std::function<void()> done) = 0;
  virtual std::string Text(const std::string& key) const = 0;  // "" when unknown
  virtual long long Whole(const std::string& key) const = 0;
  virtual double Number(const std::string& key) const = 0;
  virtual bool Flag(const std::string& key) const = 0;
};

struct Impression {  // what one shown ad earned
  double revenue = 0;
  std::string currency, network, unit, format, placement;
};

struct FullScreenAd {  // interstitial, rewarded or app-open
  struct Listener {
    std::function<void()> loaded, displayed, rewarded, closed, clicked;
    std::function<void(std::string error)> loadFailed, displayFailed;
    std::function<void(const Impression&)> paid;
  };
  virtual ~FullScreenAd() = default;
  virtual void SetListener(Listener listener) = 0;
  virtual void Load() = 0;
  virtual bool Ready() const = 0;
  virtual void Show(const std::string& placement) = 0;
  virtual void Destroy() = 0;
};

struct BannerAd {
  struct Listener {
    std::function<void(float width, float height)> loaded;
    std::function<void(std::string error)> loadFailed;
    std::function<void()> clicked;
    std::function<void(const Impression&)> paid;
  };
  virtual ~BannerAd() = default;
  virtual void SetListener(Listener listener) = 0;
  virtual void Create(const std::string& sizeKind) = 0;  // at the bottom
  virtual void Load() = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void Destroy() = 0;
};

enum class AdKind { Interstitial, Rewarded, AppOpen };

struct AdNetwork {  // the direct network, and the base of the mediating one
  virtual ~AdNetwork() = default;
  virtual void Start(std::function<void(bool ok)> done) = 0;
  virtual std::unique_ptr<FullScreenAd> MakeAd(AdKind kind, const std::string& unit) = 0;
  virtual std::unique_ptr<BannerAd> MakeBanner(const std::string& unit) = 0;
};

struct AdMediation : AdNetwork {
  virtual void SetMetadata(const std::string& key, const std::string& value) = 0;
  virtual void SetPaused(bool paused) = 0;
  virtual void StartWith(const std::string& key, const std::string& userId, std::function<void(bool ok)> done) = 0;
  virtual void Validate() = 0;
  virtual void OnImpression(std::function<void(const Impression&)> call) = 0;
};

struct NativeAdBoard {
  virtual ~NativeAdBoard() = default;
  virtual bool HasAd() const = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void Fetch() = 0;
  virtual void ResetFetchCondition() = 0;
  std::function<void()> clicked, impression;
};

struct Consent {
  virtual ~Consent() = default;
  virtual void Refresh(std::function<void(std::string error)> done) = 0;
  virtual void ShowFormIfRequired(std::function<void(std::string error)> done) = 0;
  virtual bool MayRequestAds() const = 0;
};

struct Analytics {
  virtual ~Analytics() = default;
  virtual void Log(const std::string& event, const Parameters& parameters) = 0;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
  virtual void InstanceId(std::function<void(std::string id)> done) = 0;
};

struct Attribution {
  virtual ~Attribution() = default;
  virtual void Start(const std::string& key, const std::string& appId) = 0;
  virtual void Log(const std::string& event, const std::map<std::string, std::string>& values) = 0;
  virtual void LogRevenue(const Impression& impression, const std::map<std::string, std::string>& extra) = 0;
  virtual std::string InstallationId() const = 0;
  std::function<void(const std::map<std::string, std::string>&)> converted;
};

struct StoreFront {  // the platform's store: update, review, page
  enum class Update { Ready, Available, Failed };
  virtual ~StoreFront() = default;
  virtual void CheckUpdate(std::function<void(Update)> done) = 0;
  virtual void StartUpdate(std::function<void(bool ok)> done) = 0;
  virtual void AskForReview(std::function<void(bool ok)> done) = 0;
  virtual void OpenPage() = 0;
};

struct Notifications {
  virtual ~Notifications() = default;
  virtual bool Allowed() const = 0;
  virtual void MakeChannel(const std::string& id, const std::string& name, const std::string& about) = 0;
  virtual void ScheduleDaily(const std::string& channel, const std::string& title, const std::string& text,
                             int hour) = 0;
  virtual void CancelAll() = 0;
};

struct CrashReporter {
  virtual ~CrashReporter() = default;
  virtual void Log(const std::string& line) = 0;
  virtual void SetKey(const std::string& key, const std::string& value) = 0;
  virtual void SetUserId(const std::string& id) = 0;
};

struct SocialKit {
  virtual ~SocialKit() = default;
  virtual void Start(std::function<void()> done) = 0;
  virtual void Activate() = 0;
  virtual void Log(const std::string& event) = 0;
};

struct PushMessages {
  virtual ~PushMessages() = default;
  virtual void Start(std::function<void(std::string token)> token, std::function<void(std::string from)> message) = 0;
};

struct DeviceIds {
  virtual ~DeviceIds() = default;
  virtual void AppSetId(std::function<void(std::string id)> done) = 0;
};

// The one set in force; never empty after the app has started.
struct Services {
  std::unique_ptr<RemoteValues> remote;
  std::unique_ptr<AdMediation> mediation;
  std::unique_ptr<AdNetwork> directAds;
  std::unique_ptr<NativeAdBoard> nativeAds;
  std::unique_ptr<Consent> consent;
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<Attribution> attribution;
  std::unique_ptr<StoreFront> store;
  std::unique_ptr<Notifications> notifications;
  std::unique_ptr<CrashReporter> crashes;
  std::unique_ptr<SocialKit> social;
  std::unique_ptr<PushMessages> push;
  std::unique_ptr<DeviceIds> deviceIds;
};
Services& TheServices();
