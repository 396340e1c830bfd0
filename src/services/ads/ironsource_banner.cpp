// The mediated service's banner at the bottom of the screen.
#include "core/remote/remote_config.h"
#include "core/start/game_scene_manager.h"
#include "core/start/settings.h"
#include "core/start/system_controller.h"
#include "play/display/game_play_scene.h"
#include "services/ads/ironsource_ads_service.h"
#include "services/analytics/tracking_manager.h"

namespace {

constexpr float kUnitDensity = 160;  // dots per inch at which a unit is a pixel
constexpr float kBottomArea = 180;   // canvas units that a banner may cover outside of levels

// Where the screen reports no density, 160 is assumed, which makes units and pixels equal and
// avoids a division by zero in ToUnits.
float Density() { return Screen::Density() > 0 ? Screen::Density() : kUnitDensity; }
// At 480 dots per inch a banner of 50 units is 150 pixels high.
Vec2 ToPixels(Vec2 units) { return units * (Density() / kUnitDensity); }
// Rounds twice, first to whole pixels and then to whole units: at 480 dots per inch, 1000.4 pixels
// become 1000 and then 333 units.
float ToUnits(float pixels) { return RoundHalfEven(RoundHalfEven(pixels) * kUnitDensity / Density()); }

// In pixels.
float FreeHeight() {
  // In a level the limit is the padding which that level leaves at the bottom; elsewhere it is
  // kBottomArea. HeightScale turns canvas units into pixels, so 180 units at a scale of 0.8 give
  // 144.
  auto& level = GamePlayScene::Instance;
  return (level ? level->SafeAreaBottomPadding() : kBottomArea) * Canvas::HeightScale();
}

BannerSize ConfiguredSize() {
  auto& mode = RemoteConfig::bannerMode;
  if (mode.bannerMode == 1) return {BannerSize::Adaptive, {}};
  if (mode.bannerMode != 2) return {BannerSize::Standard, {}};
  Vec2 screen = Screen::Size();
  // The ratios are shares of the screen. A height ratio of 0.1 on a screen 2400 pixels high is 240
  // pixels, or 80 units at 480 dots per inch.
  return {BannerSize::Custom, {ToUnits(mode.customWidthRatio * screen.x), ToUnits(mode.customHeightRatio * screen.y)}};
}

std::string Describe(Vec2 units) {
  Vec2 pixels = ToPixels(units), screen = Screen::Size();
  int mode = RemoteConfig::bannerMode.bannerMode;
  return fmt::format("Description:{};Size(px):{},{};Size(dp):{},{};Screen(px):{},{};DPI:{}",
                     mode == 1   ? "ADAPTIVE"
                     : mode == 2 ? "CUSTOM"
                                 : "BANNER",
                     pixels.x, pixels.y, units.x, units.y, screen.x, screen.y, Screen::Density());
}

}  // namespace

void IronSourceAdsService::InitBanner() {
  MakeBanner(std::string(Trim(Setting("banner-unit"))), ConfiguredSize(), false);
}

void IronSourceAdsService::MakeBanner(const std::string& unit, BannerSize size, bool shownWhenLoaded) {
  // The new banner has nothing loaded yet. Left true, this flag would make LoadBanner skip it.
  m_bannerReady = false;
  m_bannerAd = TheServices().mediation->MakeBanner(unit, size, shownWhenLoaded);
  m_bannerAd->listener = {
      .loaded = [this](std::optional<Vec2> units, std::string network) { OnBannerLoaded(units, network); },
      .loadFailed =
          [this](std::string error) {
            LogWarning("IronSourceAdsService - no banner: {}", error);
            m_retryBanner.Run(this, IRetryBanner(), Until::Destroyed);
          },
      .clicked = [](std::string network) { TrackingManager::BannerAdClicked("ironSource", network); }};
}

Task IronSourceAdsService::IFirstBanner() {
  // LoadBanner reads showAdBanner, so it has to wait until the remote values have been fetched.
  co_await WaitUntil(
      [] { return GameSceneManager::Instance && RemoteConfig::fetchComplete && SystemVariable::firebaseInitComplete; });
  LoadBanner();
}

Task IronSourceAdsService::IRetryBanner() {
  co_await Seconds(5);
  LoadBanner();
}

void IronSourceAdsService::LoadBanner() {
  if (m_bannerAd && !m_bannerReady && RemoteConfig::showAdBanner) m_bannerAd->Load();
}

void IronSourceAdsService::OnSceneReady(SceneType) {
  if (!m_ready || !RemoteConfig::showAdBanner) return;
  // Tested before m_bannerReady, which is also true for a hidden banner. The other order would
  // show the banner that was found too high.
  if (m_bannerHiddenDueToHeight)
    ReloadBanner();
  else if (m_bannerReady)
    ShowBanner();
  else
    LoadBanner();
}

void IronSourceAdsService::OnBannerLoaded(std::optional<Vec2> units, const std::string& network) {
  m_bannerReady = true;
  m_bannerHiddenDueToHeight = false;
  // Without a size there is nothing to measure, so both height limits are skipped.
  if (!units) return ShowBanner();
  TrackingManager::Log("BANNER_LOADED", {{"banner_size", Describe(*units)}, {"ad_network", network}});
  float height = ToPixels(*units).y;
  // The fixed limit comes first. With the default of 150 at 480 dots per inch, 50 units make 150
  // pixels and pass, while 60 units make 180 and are hidden until a scene change calls
  // ReloadBanner.
  if (RemoteConfig::hideHighBanner && height > m_maxBannerHeightPx) {
    m_bannerHiddenDueToHeight = true;
    TrackingManager::Log("BANNER_HIDDEN", {{"banner_height_px", ToText(height)},
                                           {"max_height_px", ToText(m_maxBannerHeightPx)},
                                           {"ad_network", network}});
    return HideBanner();
  }
  // This limit depends on the scene, so a banner that passes the fixed one can still be too high
  // here. It is then replaced by one of a built-in size and not merely hidden.
  if (RemoteConfig::hideHighBanner && height > FreeHeight()) return DestroyTallBanner();
  ShowBanner();
}

void IronSourceAdsService::DestroyTallBanner() {
  auto kind = RemoteConfig::adaptiveBanner ? BannerSize::Adaptive : BannerSize::Standard;
  // Making the banner clears m_bannerReady, and the hidden flag is already false, so OnSceneReady
  // goes on to LoadBanner.
  MakeBanner(Setting("banner-unit"), {kind, {}}, true);  // the next scene loads it
}

void IronSourceAdsService::ReloadBanner() {
  TrackingManager::Log("BANNER_RELOAD");
  m_bannerHiddenDueToHeight = false;
  // Builds a new banner instead of showing the old one, so its size follows the remote settings as
  // they are now.
  InitBanner();
  LoadBanner();
}

void IronSourceAdsService::ShowBanner() {
  if (m_bannerAd && RemoteConfig::showAdBanner) m_bannerAd->Show();
}

void IronSourceAdsService::HideBanner() {
  if (m_bannerAd && RemoteConfig::showAdBanner) m_bannerAd->Hide();
}
