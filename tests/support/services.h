/*
 * Puts fakes in the place of the outside services; they write notes into one shared text and keep
 * the callbacks they are given. The usual round is that the game calls a service, the test fires
 * the stored callback or an ad's listener, and Take returns what was noted on the way. The remote
 * values and the social kit need no such help and answer in a later frame. When the recorder goes,
 * local services take over again.
 */
#pragma once
// Stands in for the outside world: notes what it is told, and answers when the test says so. One at a time.
//
//   class AdsTest : public WorldTest {
//     ServiceRecorder world;  // after the app has started
//   };
//   world.mediation->started("");  // "" is success
//   world.LatestAd(AdKind::Rewarded)->FinishLoading();
//   world.LatestAd(AdKind::Rewarded)->listener.closed();
//   EXPECT_EQ(world.Take(), "event rewarded_show\n");
#include "engine/engine.h"
#include "engine/services/local.h"

class ServiceRecorder {
 public:
  ServiceRecorder();
  // This destroys the fakes, but not the ads that the game still holds.
  ~ServiceRecorder() { TheServices() = LocalServices(""); }

  static std::string Take() { return std::exchange(s_notes, {}); }  // a line for each call since the last time

  // Belongs to whoever asked for it. The list holds plain pointers, which the destructor takes out
  // again, so a pointer that a test has kept dangles once the game drops the ad.
  struct Ad : FullScreenAd {
    explicit Ad(AdKind kind, std::string unit) : kind(kind), unit(std::move(unit)) { s_ads.push_back(this); }
    ~Ad() override { std::erase(s_ads, this); }
    // Loading stays open until the test calls FinishLoading or tells the listener of a failure.
    void Load() override { Note("load {}", EnumName(kind)); }
    bool Ready() const override { return ready; }
    void Show(const std::string& placement) override {
      // One load allows one show. That the ad was displayed or closed is left for the test to
      // tell.
      ready = false;
      Note("show {} {}", EnumName(kind), placement);
    }
    void FinishLoading() {
      // Set before the listener hears of it, as that may want to show the ad at once.
      ready = true;
      Tell(listener.loaded);
    }
    const AdKind kind;
    const std::string unit;
    bool ready = false;
  };
  static Ad* LatestAd(AdKind kind) {  // none when none was made or it has been destroyed
    // Searches from the newest back, so an ad made as a replacement is found before the one it
    // replaces.
    auto found = std::find_if(s_ads.rbegin(), s_ads.rend(), [kind](const Ad* ad) { return ad->kind == kind; });
    return found == s_ads.rend() ? nullptr : *found;
  }

  struct Banner : BannerAd {
    explicit Banner(BannerSize size, bool shown) {
      latest = this;
      Note("banner {} {}x{}{}", EnumName(size.kind), size.units.x, size.units.y, shown ? " shown" : "");
    }
    ~Banner() override {
      // A newer banner may have been made before this one dies and has to stay the latest.
      if (latest == this) latest = nullptr;
    }
    void Load() override { Note("banner load"); }
    void Show() override { Note("banner show"); }
    void Hide() override { Note("banner hide"); }
    static inline Banner* latest = nullptr;
  };

  // Serves both ad networks, which make their ads by the same two methods. LatestAd therefore
  // doesn't tell which network an ad came from.
  template <class Role>
  struct Network : Role {
    std::unique_ptr<FullScreenAd> MakeAd(AdKind kind, const std::string& unit) override {
      return std::make_unique<Ad>(kind, unit);
    }
    std::unique_ptr<BannerAd> MakeBanner(const std::string&, BannerSize size, bool shown) override {
      return std::make_unique<Banner>(size, shown);
    }
  };

  struct Direct : Network<DirectAds> {
    void Start(std::function<void()> done) override {
      Note("direct ads start");
      // Kept instead of called, so the start lasts until the test ends it.
      started = std::move(done);
    }
    std::function<void()> started;
  };

  struct Mediation : Network<AdMediation> {
    void SetMetadata(const std::string& key, const std::string& value) override { Note("{}: {}", key, value); }
    void WatchQuality(const std::string&) override {}
    void PauseGameDuringAds(bool) override {}
    void Start(const std::string&, const std::string& userId, std::function<void(std::string)> done) override {
      // Of the texts, only the user id is noted.
      Note("mediation start {}", userId);
      started = std::move(done);
    }
    void Validate() override {}
    void OpenTestSuite() override { Note("test suite"); }
    std::function<void(std::string error)> started;
  };

  // Holds both steps open for the test. What MayRequestAds says depends on allowed alone, not on
  // how these steps end.
  struct ConsentForm : Consent {
    void Refresh(std::function<void(std::string)> done) override {
      Note("consent refresh");
      refreshed = std::move(done);
    }
    void ShowFormIfRequired(std::function<void(std::string)> done) override {
      Note("consent form");
      dismissed = std::move(done);
    }
    bool MayRequestAds() const override { return allowed; }
    // Each is empty until the game has asked for it, so the test has to let the game get that far
    // before it calls one.
    std::function<void(std::string error)> refreshed, dismissed;
    bool allowed = true;
  };

  struct Remote : RemoteValues {  // answers by itself in the next frame
    void Check(std::function<void(bool)> done) override {
      // Takes usable as it is now; a change before the next frame doesn't alter this answer.
      CallLater([done, usable = usable] { done(usable); });
    }
    // Replaces earlier defaults instead of adding to them.
    void SetDefaults(const TextMap& texts) override { defaults = texts; }
    void Fetch(float, std::function<void(bool)> done) override {
      CallLater([done] { done(true); });
    }
    void Activate(std::function<void()> done) override { CallLater(std::move(done)); }
    // Looks in values first, so a key in both maps gives the one from there, and a key in neither
    // gives empty text. What a test puts into values counts at once, even without Fetch and
    // Activate.
    std::string Text(const std::string& key) const override {
      for (const TextMap* map : {&values, &defaults})
        if (auto found = map->find(key); found != map->end()) return found->second;
      return "";
    }
    TextMap values, defaults;
    bool usable = true;
  };

  // These belong to TheServices() and are only borrowed here; they dangle as soon as its services
  // are replaced.
  Mediation* mediation;
  Direct* directAds;
  ConsentForm* consent;
  Remote* remote;

 private:
  struct Events : Analytics {
    void Log(const std::string& event, const Parameters& parameters) override {
      Note("event {}{}", event, List(parameters));
    }
    void SetUserId(const std::string&) override {}
    void SetUserProperty(const std::string& name, const std::string& value) override {
      Note("property {}={}", name, value);
    }
    // The answer is already given when the caller receives it.
    Answer<std::string> InstanceId() override {
      Answer<std::string> answer;
      answer.GetSource().Give("player");
      return answer;
    }
  };

  // Notes the start, events and revenue; the settings pass without a trace.
  struct Installs : Attribution {
    void SetHost(const std::string&, const std::string&) override {}
    void SetDebugLog(bool) override {}
    void Start(const std::string&, const std::string&, std::optional<Conversions>) override {
      Note("attribution start");
    }
    void Log(const std::string& event, const TextMap& values) override {
      Note("attribution {}{}", event, List(values));
    }
    void LogRevenue(const AdRevenue& revenue, const TextMap& extra) override {
      Note("revenue {} {} {}{}", revenue.network, revenue.amount, revenue.currency, List(extra));
    }
    std::string InstallationId() const override { return "installation"; }
  };

  struct Social : SocialKit {
    bool Started() const override { return started; }
    void Start(std::function<void()> done) override {
      // Started() is true from here on, though done runs only later.
      started = true;
      CallLater(std::move(done));
    }
    void Activate() override { Note("social activate"); }
    void Log(const std::string& event, std::optional<float> value, const TextMap& parameters) override {
      // A missing value is noted as 0, just like a real 0.
      Note("social {} {}{}", event, value.value_or(0), List(parameters));
    }
    bool started = false;
  };

  template <class... A>
  static void Note(fmt::format_string<A...> form, A&&... args) {
    // The line end is added here, so the forms must not bring their own.
    s_notes += fmt::format(form, std::forward<A>(args)...) + '\n';
  }
  // Puts a space before each pair, so the list can follow a name directly and an empty one adds
  // nothing: level with 3 becomes " level=3". Turning each value into a Parameter lets plain texts
  // and typed values share this code.
  template <class Pairs>
  static std::string List(const Pairs& pairs) {
    std::string text;
    for (const auto& [name, value] : pairs)
      text +=
          std::visit([&name = name](const auto& any) { return fmt::format(" {}={}", name, any); }, Parameter(value));
    return text;
  }
  // Returns the fake by its own type, which the unique_ptr to the role no longer shows. The
  // assignment destroys the service that was there before.
  template <class Fake, class Role>
  static Fake* Fill(std::unique_ptr<Role>& place) {
    place = std::make_unique<Fake>();
    return static_cast<Fake*>(place.get());
  }

  // Static: what the game holds may outlive the recorder.
  static inline std::vector<Ad*> s_ads;
  static inline std::string s_notes;
};

inline ServiceRecorder::ServiceRecorder() {
  // Drops notes of an earlier test. The ads aren't cleared, since each one alive takes itself out
  // of the list later.
  s_notes.clear();
  Services& services = TheServices();
  mediation = Fill<Mediation>(services.mediation);
  directAds = Fill<Direct>(services.directAds);
  consent = Fill<ConsentForm>(services.consent);
  remote = Fill<Remote>(services.remote);
  // No pointer to these three is kept; a test sees them only through their notes.
  Fill<Events>(services.analytics);
  Fill<Installs>(services.attribution);
  Fill<Social>(services.social);
}
