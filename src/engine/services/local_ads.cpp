// Ads that are shown on the game's own canvas, for the direct network and the mediating one.
#include "engine/app/app.h"
#include "engine/scene/scene.h"
#include "engine/services/ad_panel.h"
#include "engine/services/local.h"

namespace {
constexpr float kLoadSeconds = 0.5f, kBriefLook = 1, kClickThroughSeconds = 1;
constexpr const char* kNetwork = "local";

std::optional<AdOutcome> s_outcome;

AdOutcome Outcome() {
  if (s_outcome) return *s_outcome;
  return ParseEnum<AdOutcome>(TheServices().remote->Text("LOCAL_ADS")).value_or(AdOutcome::Fills);
}

struct AdUnit {
  std::string id, format;
  bool mediated;
};

// A mediated ad tells the mediation what it earned, another one its own listener.
void Pay(const AdUnit& unit, const std::string& placement, std::function<void(const PaidValue&)> paid) {
  const PaidValue value{.micros = 1000, .currency = "USD", .precision = "ESTIMATED"};
  if (!unit.mediated) return Tell(std::move(paid), value);
  Tell(TheServices().mediation->impression, Impression{.network = kNetwork,
                                                       .unitName = unit.id,
                                                       .unitId = unit.id,
                                                       .format = unit.format,
                                                       .placement = placement,
                                                       .precision = value.precision,
                                                       .revenue = static_cast<double>(value.micros) / 1'000'000});
}

// A view, on the root canvas unless another place is given, that leaves with its owner.
template <class T>
class Shown {
 public:
  Shown() = default;
  explicit Shown(const char* address, Object* place = Canvas::Root() ? Canvas::Root()->object : nullptr) {
    const auto look = Load<Template>(address);
    if (look && place) m_view = Instantiate(look.Shared(), place)->template Get<T>();
  }
  Shown(Shown&& other) noexcept : m_view(std::exchange(other.m_view, nullptr)) {}
  Shown& operator=(Shown&& other) noexcept {
    std::swap(m_view, other.m_view);
    return *this;
  }
  ~Shown() {
    if (m_view) Destroy(m_view->object);
  }
  T* operator->() const { return m_view.Get(); }
  explicit operator bool() const { return bool(m_view); }

 private:
  Ref<T> m_view;
};

Task ClickThrough(std::function<void()> clicked) {  // to a web page and back
  Tell(std::move(clicked));
  App::SetPaused(true);
  co_await RealSeconds(kClickThroughSeconds);
  App::SetPaused(false);
}

struct Order {  // what an ad is to show; the ad itself may be gone before that is over
  AdKind kind;
  AdUnit unit;
  std::string placement;
  FullScreenAd::Listener listener;
};

Task ShowOnScreen(std::shared_ptr<const Order> order) {
  const auto& listener = order->listener;
  co_await NextFrame();
  Shown<AdPanel> panel;
  if (Outcome() != AdOutcome::FailsToShow)
    panel = Shown<AdPanel>(order->kind == AdKind::Rewarded ? "ad-rewarded" : "ad");
  if (!panel) {
    Tell(listener.displayFailed, "there is nothing to show");
    co_return;
  }
  TimeHold hold = TimeHold::Now();
  panel->clickedEvent.Listen(panel.operator->(), [order] { RunForever(ClickThrough(order->listener.clicked)); });
  Tell(listener.displayed);
  co_await NextFrame();
  Pay(order->unit, order->placement, listener.paid);
  if (Outcome() == AdOutcome::ClosedEarly) {
    co_await RealSeconds(kBriefLook);
  } else {
    co_await WaitUntil([&panel] { return !panel || panel->Closed(); });
  }
  const bool earned = order->kind == AdKind::Rewarded && panel && panel->Watched();
  panel = {};
  hold.Release();
  if (earned) {
    Tell(listener.rewarded);
    co_await NextFrame();
  }
  Tell(listener.closed);
}

class LocalAd : public FullScreenAd {
 public:
  LocalAd(AdKind kind, AdUnit unit) : m_kind(kind), m_unit(std::move(unit)) {}

  void Load() override { m_tasks.Run(ILoad()); }
  bool Ready() const override { return m_ready; }
  void Show(const std::string& placement) override {
    if (!std::exchange(m_ready, false)) return;
    m_tasks.Run(ShowOnScreen(std::make_shared<const Order>(Order{m_kind, m_unit, placement, listener})));
  }

 private:
  Task ILoad() {
    co_await RealSeconds(kLoadSeconds);
    m_ready = Outcome() != AdOutcome::NoFill;
    if (m_ready)
      Tell(listener.loaded);
    else
      Tell(listener.loadFailed, "no fill");
  }

  const AdKind m_kind;
  const AdUnit m_unit;
  bool m_ready = false;
  CancelSource m_tasks;
};

float PixelsPerUnit() { return (Screen::Density() > 0 ? Screen::Density() : 160) / 160; }

class LocalBanner : public BannerAd {
 public:
  LocalBanner(AdUnit unit, BannerSize size, bool shownWhenLoaded)
      : m_unit(std::move(unit)), m_units(size.units), m_shownWhenLoaded(shownWhenLoaded) {
    if (size.kind == BannerSize::Standard) m_units = {320, 50};
    if (size.kind == BannerSize::Adaptive) m_units = {Screen::Size().x / PixelsPerUnit(), 60};
  }

  void Load() override {
    if (!std::exchange(m_loading, true)) m_tasks.Run(ILoad());
  }
  void Show() override {
    if (!m_loaded || m_strip) return;
    m_strip = Shown<AdStrip>("ad-strip");
    if (!m_strip) return;
    m_strip->Get<Rect>()->SetSize(m_units * (PixelsPerUnit() / Canvas::HeightScale()));
    m_strip->clickedEvent.Listen(m_strip.operator->(), [clicked = listener.clicked] {
      RunForever(ClickThrough([clicked] { Tell(clicked, kNetwork); }));
    });
  }
  void Hide() override { m_strip = {}; }

 private:
  Task ILoad() {
    co_await RealSeconds(kLoadSeconds);
    m_loading = false;
    m_loaded = Outcome() != AdOutcome::NoFill;
    if (!m_loaded) {
      Tell(listener.loadFailed, "no fill");
      co_return;
    }
    if (m_shownWhenLoaded) Show();
    Tell(listener.loaded, m_units, kNetwork);
    co_await NextFrame();
    Pay(m_unit, "", listener.paid);
  }

  const AdUnit m_unit;
  Vec2 m_units;
  const bool m_shownWhenLoaded;
  bool m_loading = false, m_loaded = false;
  Shown<AdStrip> m_strip;
  CancelSource m_tasks;
};

class LocalNativeAd : public NativeAd {
 public:
  explicit LocalNativeAd(Object* place) : m_place(place) {}

  bool Loaded() const override { return m_loaded; }
  void Show() override {
    if (!m_loaded || m_view || !m_place) return;
    m_view = Shown<AdStrip>(m_place->Get<Rect>() ? "ad-card" : "ad-poster", m_place);
    if (m_view) m_view->clickedEvent.Listen(m_view.operator->(), [this] { RunForever(ClickThrough(clicked)); });
  }
  void Hide() override { m_view = {}; }
  void Fetch() override { m_loading = RunForever(ILoad()); }
  void ResetFetchCondition() override { Fetch(); }  // whoever sees the place has come upon it

 private:
  Task ILoad() {
    co_await RealSeconds(kLoadSeconds);
    m_loaded = Outcome() != AdOutcome::NoFill;
    Hide();
    if (!m_loaded) co_return;
    Show();
    Tell(impression);
  }

  const Ref<Object> m_place;
  bool m_loaded = false;
  Shown<AdStrip> m_view;
  TaskSlot m_loading;
};

struct LocalBoards : NativeAds {
  std::unique_ptr<NativeAd> MakeAd(Object* place) override { return std::make_unique<LocalNativeAd>(place); }
};

template <class Role, bool mediated>
struct LocalNetwork : Role {
  std::unique_ptr<FullScreenAd> MakeAd(AdKind kind, const std::string& unit) override {
    const char* formats[] = {"interstitial", "rewarded_video", "appopen"};
    return std::make_unique<LocalAd>(kind, AdUnit{unit, formats[static_cast<int>(kind)], mediated});
  }
  std::unique_ptr<BannerAd> MakeBanner(const std::string& unit, BannerSize size, bool shownWhenLoaded) override {
    return std::make_unique<LocalBanner>(AdUnit{unit, "banner", mediated}, size, shownWhenLoaded);
  }
};

struct DirectNetwork : LocalNetwork<DirectAds, false> {
  void Start(std::function<void()> done) override { CallLater(std::move(done)); }
};

struct MediatingNetwork : LocalNetwork<AdMediation, true> {
  void SetMetadata(const std::string&, const std::string&) override {}
  void WatchQuality(const std::string&) override {}
  void PauseGameDuringAds(bool) override {}  // they always do
  void Start(const std::string&, const std::string&, std::function<void(std::string)> done) override {
    CallLater([done] { done(""); });
  }
  void Validate() override {}
  void OpenTestSuite() override {}
};
}  // namespace

void SetAdOutcome(std::optional<AdOutcome> outcome) { s_outcome = outcome; }
std::unique_ptr<DirectAds> LocalDirectAds() { return std::make_unique<DirectNetwork>(); }
std::unique_ptr<NativeAds> LocalNativeAds() { return std::make_unique<LocalBoards>(); }
std::unique_ptr<AdMediation> LocalMediation() { return std::make_unique<MediatingNetwork>(); }
