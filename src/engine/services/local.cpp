#include "engine/services/local.h"

#include "engine/app/modules.h"
#include "engine/base/log.h"

namespace {
struct NoBidding : HeaderBidding {
  void SetApp(std::optional<std::string>) override {}
};

struct NothingToConsent : Consent {
  void Refresh(std::function<void(std::string)> done) override {
    CallLater([done] { done(""); });
  }
  void ShowFormIfRequired(std::function<void(std::string)> done) override {
    CallLater([done] { done(""); });
  }
  bool MayRequestAds() const override { return true; }
};

struct LoggedSocialKit : SocialKit {
  bool started = false;
  bool Started() const override { return started; }
  void Start(std::function<void()> done) override {
    started = true;
    CallLater(done);
  }
  void Activate() override {}
  void Log(const std::string& event, std::optional<float>, const TextMap&) override { LogDetail("Social - {}", event); }
};

struct LoggedCrashReporter : CrashReporter {
  void Log(const std::string& line) override { LogDetail("Crash report - {}", line); }
  void SetKey(const std::string& key, const std::string& value) override {
    LogDetail("Crash report - {}: {}", key, value);
  }
  void SetUserId(const std::string&) override {}
};

struct NoStore : StoreFront {
  bool Exists() const override { return false; }
  void CheckUpdate(std::function<void(bool, std::string)> done) override {
    CallLater([done] { done(false, "no store"); });
  }
  void RunUpdate(std::function<void()> done) override { CallLater(done); }
  void AskForReview(std::function<void(std::string)> done) override {
    CallLater([done] { done("no store"); });
  }
  void OpenPage(const std::string&) override { LogInfo("Store - there is no store page here"); }
};

struct NoNotifications : Notifications {
  Status StatusOf(int) const override { return Status::Unknown; }
  void AddChannel(const Channel&) override {}
  void Schedule(const std::string&, const Notice&) override {}
};

struct NoPushMessages : PushMessages {
  void Listen(std::function<void(std::string)>, std::function<void(std::string)>) override {}
};

struct NoDeviceIds : DeviceIds {
  std::optional<Answer<std::string>> AppSetId() override { return std::nullopt; }
};

Services s_services;

Task AfterOneFrame(std::function<void()> call) {
  co_await NextFrame();
  call();
}
}  // namespace

void CallLater(std::function<void()> call) { RunForever(AfterOneFrame(std::move(call))); }

Services LocalServices(const std::string& folder) {
  return {.remote = LocalRemoteValues(folder),
          .mediation = LocalMediation(),
          .directAds = LocalDirectAds(),
          .headerBidding = std::make_unique<NoBidding>(),
          .nativeAds = LocalNativeAds(),
          .consent = std::make_unique<NothingToConsent>(),
          .analytics = LocalAnalytics(folder),
          .attribution = LocalAttribution(folder),
          .social = std::make_unique<LoggedSocialKit>(),
          .crashes = std::make_unique<LoggedCrashReporter>(),
          .store = std::make_unique<NoStore>(),
          .notifications = std::make_unique<NoNotifications>(),
          .push = std::make_unique<NoPushMessages>(),
          .deviceIds = std::make_unique<NoDeviceIds>()};
}

Services& TheServices() { return s_services; }

namespace ServicesModule {
void Start(const std::string& folder) { s_services = LocalServices(folder); }
void Stop() { s_services = {}; }
}  // namespace ServicesModule
