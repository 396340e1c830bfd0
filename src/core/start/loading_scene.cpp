/*
 * Shows a progress bar that runs on time alone while IComplete starts the services beside it.
 * IComplete then waits for both the assets, reported by completeEvent, and the shortest display
 * time. Only then does it fill the bar and let Finish call ActiveScene, on which GameAssetManager
 * replaces the scene.
 */
#include "core/start/loading_scene.h"

#include "core/main_controller.h"
#include "core/remote/remote_config.h"
#include "core/start/game_asset_manager.h"
#include "core/start/system_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(LoadingScene, Component) {
  FIELDS(m_process, m_storeConfig, m_background, m_backgroundEventSprite, m_ball, m_shortestTime);
}

namespace {
constexpr float kBallTurns = 3;
}  // namespace

void LoadingScene::Created() {
  Screen::KeepAwake(true);
  // A 120 Hz screen is held at 60 frames, a 50 Hz one stays at 50.
  Screen::CapFrames(std::min(Screen::RefreshRate(), 60));
  if (!RemoteConfig::runningEvent.empty() && m_backgroundEventSprite) m_background->image = m_backgroundEventSprite;
  GameAssetManager::completeEvent.Listen(this, &LoadingScene::OnLoadResourceComplete);
  m_startTime = Time::Now();
  m_process->fill = 0;
  // If all is ready after 5 s, the bar stands at 0.85 + 0.15 * 2 / 15 = 0.87 and covers the rest
  // in the final 0.1 s.
  DoProgress(0.85f, 3, [this] { DoProgress(1, 15, {}); });
  Run(IComplete());
  TrackingManager::LoadingStart();
}

void LoadingScene::DoProgress(float target, float time, std::function<void()> onComplete) {
  // The former tween must go first, or two would write the fill at once.
  m_tweener.Kill();
  float width = m_process->Get<Rect>()->ActualSize().x;
  float y = m_ball->LocalPosition().y;
  m_tweener = TweenValue(this, m_process->fill, target, time, [this, width, y](float fill) {
    m_process->fill = fill;
    // On a bar 400 wide, a fill of 0.25 puts the ball at x = -100, turned by -270 degrees.
    m_ball->SetLocalPosition({(fill - 0.5f) * width, y});
    m_ball->SetLocalRotation(-360 * kBallTurns * fill);
  });
  m_tweener.Ease(Ease::Linear).OnComplete(std::move(onComplete));
}

Task LoadingScene::IComplete() {
  co_await EndOfFrame();
  if (RemoteConfig::showAppOpen) SystemController::InitAppOpen();
  for (auto* start : {&SystemController::InitBundle, &SystemController::InitFirebase, &SystemController::InitAppsflyer,
                      &SystemController::InitAds, &SystemController::InitFacebook}) {
    co_await EndOfFrame();
    (*start)();
  }
  while (!m_resourceComplete || Time::Now() - m_startTime < m_shortestTime) co_await EndOfFrame();
  DoProgress(1, 0.1f, [this] { Finish(); });
}

void LoadingScene::Finish() {
  SystemController::LoadingComplete();
  TrackingManager::LoadingEnd();
  GameAssetManager::api->ActiveScene();
}

void LoadingScene::OnLoadResourceComplete() {
  m_resourceComplete = true;
  const Json* store = ::LoadConfig(m_storeConfig);
  MainController::LoadConfig(store ? store->dump() : "");
}
