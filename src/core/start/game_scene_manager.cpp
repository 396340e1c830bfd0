/*
 * Answers each openSceneEvent with a switch: the old scene is destroyed, the new one's template is
 * loaded or taken from m_loadedScene, and an instance is made. A second task runs beside it, waits
 * until the scene can be shown and then opens the transition. Both belong to m_asyncCanceller, so
 * a new request drops whatever the last one was still doing. For a level, levelLoadedEvent leads
 * to m_levelStands, on which the opening waits.
 */
#include "core/start/game_scene_manager.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/sound_manager.h"
#include "core/start/slow_load_watch.h"
#include "core/start/system_controller.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(GameSceneManager, Component) { FIELDS(m_home, m_game, m_mainAudio, m_uiCamera); }

namespace {

constexpr double kLongestCurtain = 10;  // real seconds that the curtain waits for a level; it may be a slow one

void Report(const char* event, const char* feature) { TrackingManager::Log(event, {{"feature_name", feature}}); }
void ReportSlow() { Report("LEVEL_LOAD", "timeout"); }

}  // namespace

void GameSceneManager::Created() {
  Instance = this;
  MainController::openSceneEvent.Listen(this, &GameSceneManager::OnOpenScene);
  // Run under the switch's canceller, so that a level already abandoned can't set m_levelStands
  // for the next one.
  GameController::levelLoadedEvent.Listen(this, [this] { m_asyncCanceller.Run(ILevelStands()); });
}

void GameSceneManager::Started() {
  MainController::OpenScene(RemoteConfig::forcePlayBegin ? SceneType::Game : SceneType::Home);
}

void GameSceneManager::OnOpenScene(SceneType sceneType) {
  TrackingManager::Log("OPEN_SCENE", {{"feature_name", std::string(EnumName(sceneType))}});
  m_asyncCanceller = CancelSource();
  m_levelStands = false;
  m_asyncCanceller.Run(ISwitch(sceneType));
}

Task GameSceneManager::ISwitch(SceneType sceneType) {
  bool home = sceneType == SceneType::Home;
  m_mainAudio->SwitchOn(home);
  SoundManager::StopMusic();
  if (m_currentScene) Destroy(m_currentScene);
  // IWaitHome takes a set reference as the sign that the new scene is there, so the old one must
  // not linger in it.
  m_currentScene = nullptr;
  co_await EndOfFrame();

  // Started before the load, so that it runs beside it; for a level, its time limit can then run
  // out even while the load still hangs.
  m_asyncCanceller.Run(home ? IWaitHome() : IWaitGame());
  Report("LOAD_SCENE", "start_loading");
  MainModel::currentSceneType = sceneType;
  // The reference outlives the waits below because a std::map doesn't move its entries. After a
  // failed load the entry stays empty, and the next request tries again.
  TemplateAsset& scene = m_loadedScene[sceneType];
  if (!scene) {
    SlowLoadWatch watch(ReportSlow);
    scene = co_await LoadLater<Template>(home ? m_home : m_game);
  }
  if (!scene) {
    LogError("cannot load scene {}", EnumName(sceneType));
    co_return OnFailed(sceneType);
  }

  Report("LOAD_SCENE", "start_instantiate");
  SlowLoadWatch watch(ReportSlow);
  auto made = co_await InstantiateLater(scene.Shared(), 1, object);
  if (made.empty()) {
    Report("LOAD_SCENE", "fail");
    LogError("cannot instantiate scene {}", EnumName(sceneType));
    co_return OnFailed(sceneType);
  }
  Report("LOAD_SCENE", "success");
  m_currentScene = made.front();
}

// Nobody is left behind closed bars: a level that can't open leads home, and without a home there is no game.
void GameSceneManager::OnFailed(SceneType sceneType) {
  if (sceneType == SceneType::Game) return MainController::OpenScene(SceneType::Home);
  LogError("The home screen can't be opened");
  App::Quit(1);
}

Task GameSceneManager::IWaitHome() {
  co_await WaitUntil([this] { return bool(m_currentScene); });
  m_uiCamera->object->SetActive(true);
  co_await EndOfFrame();
  MainController::SceneReady(SceneType::Home);
  // SceneReady has to come before this wait: Loader starts the update check when the first home
  // scene is ready, and the answer to that check sets inAppUpdateReady.
  co_await WaitUntil([] { return SystemVariable::inAppUpdateReady; });
  MainController::DoSceneTrasition(true, {});
}

// The hero's first contacts choose the scenery.
Task GameSceneManager::ILevelStands() {
  co_await NextStep();
  co_await Frames(2);  // it comes in, and covers the one before
  m_levelStands = true;
}

Task GameSceneManager::IWaitGame() {
  co_await WaitUntil([] { return Camera::Main() != nullptr; });
  m_uiCamera->object->SetActive(false);
  // The deadline is worked out once, when the lambda is made, and not at each poll. A level that
  // stands after 4 s is shown then; one that never reports is uncovered after 10 s.
  co_await WaitUntil(
      [this, end = Time::RealNow() + kLongestCurtain] { return m_levelStands || Time::RealNow() > end; });
  co_await EndOfFrame();
  auto& info = MainModel::gameInfo;
  // Level 12 is logged as "12_0".
  if (info && info->playMode == PlayMode::Normal)
    TrackingManager::IngameAction(std::to_string(info->FakeLevel()) + "_0");
  MainController::DoSceneTrasition(true, [] { MainController::SceneReady(SceneType::Game); });
}
