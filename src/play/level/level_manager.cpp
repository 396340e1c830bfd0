/*
 * Loads a level template by its address, instantiates it under this object and announces it with
 * LevelReady. OnLoad chooses between the bonus and the ordinary path; both lead to ILoadLevel,
 * which runs in m_loading so that a quit or a scene change can stop it. IInstantiate first reads
 * ahead what the level shows later, then places and measures the level before listeners hear of
 * it. If no level can be had, OnFailed fills in a completed result and moves on, while
 * m_failedInARow limits how often that may happen in succession.
 */
#include "play/level/level_manager.h"

#include <set>

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/start/slow_load_watch.h"
#include "engine/anim/figure_pictures.h"
#include "engine/scene/per_level.h"
#include "engine/scene/template.h"
#include "play/level/level_edge.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(LevelManager, Component) {}

namespace {

constexpr int kMostFailedInARow = 3;
constexpr float kReadAheadTime = 3;  // real seconds at most

void Report(const std::string& feature) {
  TrackingManager::Log(
      "LEVEL_LOAD", {{"game_level_str", std::to_string(MainModel::gameInfo->FakeLevel())}, {"feature_name", feature}});
}

void ReportError(const std::string& message) {
  TrackingManager::Log("LEVEL_LOAD", {{"game_level_str", std::to_string(MainModel::gameInfo->FakeLevel())},
                                      {"feature_name", "error"},
                                      {"value", message}});
}

int WrappedWorld(int world) {
  // Worlds from the loop value on wrap around: with a loop of 5, world 4 stays 4, 5 becomes 0 and
  // 7 becomes 2. A loop below 1 turns this off, which also keeps the modulo from dividing by zero.
  int loop = RemoteConfig::worldLoopBegin;
  return loop >= 1 && world >= loop ? world % loop : world;
}

std::string Address(const std::string& path) { return "level-" + path; }

}  // namespace

void LevelManager::Created() {
  GameController::loadMapEvent.Listen(this, &LevelManager::OnLoad);
  GameController::quitEvent.Listen(this, [this](QuitGameReason, bool) { m_loading.Stop(); });
  MainController::openSceneEvent.Listen(this, &LevelManager::OnOpenScene);
}

void LevelManager::OnOpenScene(SceneType sceneType) {
  m_loading.Stop();  // a level left while it loads must not appear later
  // Other scenes leave the count alone, so that failures of successive levels can add up.
  if (sceneType == SceneType::Home) m_failedInARow = 0;
  PooledItemContainer.Dispose();
  if (m_level) Destroy(m_level);
}

void LevelManager::OnLoad() {
  // Values kept per level are renewed before anything of the new level is set or loaded.
  RenewLevelValues();
  MainModel::inCutscene = MainModel::cutsceneEnding = false;
  MainModel::levelResult->fakeLevelIndex = MainModel::gameInfo->FakeLevel();
  MainModel::gameInfo->playMode == PlayMode::Bonus ? LoadLevelBonus() : SetupLoadLevel();
}

void LevelManager::SetupLoadLevel() {
  auto& info = *MainModel::gameInfo;
  auto* config = ConfigLoader::instance->GetLevel(WrappedWorld(info.world), info.level, info.playMode);
  std::string levelPath = config ? config->levelPath : "";
  m_levelName = levelPath;
  if (info.playMode == PlayMode::DailyChallenge) TrackingManager::DailyChallengeStart(levelPath);
  auto test = RemoteConfig::testLevels.find(levelPath);
  // A test level takes the place of the configured one only in Normal mode. The configured path
  // goes along as the backup in either case, so without a test level the retry asks for the same
  // address once more.
  if (test != RemoteConfig::testLevels.end() && info.playMode == PlayMode::Normal) m_levelName = test->second;
  MainModel::levelResult->levelName = m_levelName;
  m_loading.Run(this, ILoadLevel(Address(m_levelName), Address(levelPath), levelPath), Until::Destroyed);
}

void LevelManager::LoadLevelBonus() {
  auto& info = *MainModel::gameInfo;
  int world = WrappedWorld(info.world);
  bool exists = ConfigLoader::instance->CheckHasBonusLevel(world, info.level);
  // The bonus address is used as it stands, without the prefix that Address adds.
  std::string address = exists ? ConfigLoader::instance->GetLevelBonus(world, info.level) : "";
  m_levelName = MainModel::levelResult->levelName = address;
  m_loading.Run(this, ILoadLevel(address, "", ""), Until::Destroyed);
}

// Without a backup the first failure is final.
Task LevelManager::ILoadLevel(std::string levelName, std::string backupLevelName, std::string baseLevel) {
  Report("start_load");
  TemplateAsset level;
  {
    // The inner block ends this watch together with the first load; the retry below gets a watch
    // of its own.
    SlowLoadWatch watch([] { Report("timeout"); });
    level = co_await LoadLater<Template>(levelName);
  }
  if (!level) LogError("cannot load level {}", levelName);
  if (!level && !backupLevelName.empty()) {
    Report("retry_load");
    // From here on the configured level is the one to be played, so the result must no longer
    // carry the name of a test level.
    m_levelName = MainModel::levelResult->levelName = baseLevel;
    SlowLoadWatch watch([] { Report("timeout"); });
    level = co_await LoadLater<Template>(backupLevelName);
    if (!level) LogError("cannot load backup level {}", backupLevelName);
  }
  if (level)
    co_await IInstantiate(level);
  else
    OnFailed();
}

Task LevelManager::IInstantiate(TemplateAsset level) {
  Report("start_instantiate");
  SlowLoadWatch watch([] { Report("timeout"); });
  // Done before the level is instantiated, while none of its objects are in the scene.
  co_await IReadAhead(level);
  auto made = co_await InstantiateLater(level.Shared(), 1, object);
  if (made.empty()) {
    LogError("cannot instantiate level {}", level.Address());
    co_return OnFailed();
  }
  Report("success");
  m_level = made.front();
  // The position comes first because MeasureLevel works with world bounds, and both come before
  // LevelReady, so that IsLost already knows this level when its listeners run.
  m_level->SetPosition(Vec3());
  MeasureLevel(*m_level);
  m_failedInARow = 0;
  // An exception from a listener is logged and reported but goes no further; the level stays in
  // place.
  try {
    GameController::LevelReady();
  } catch (const std::exception& error) {  // of any listener
    LogError("{}: {}", level.Address(), error.what());
    ReportError(error.what());
  }
}

// What the level shows later is read before it begins, or play would stand still for it. Time does so instead.
Task LevelManager::IReadAhead(TemplateAsset level) {
  const TimeHold still = TimeHold::Now();
  std::vector<Image> pictures;
  for (const auto* view : level->Top().GetAllInChildren<FigureView>(true))
    if (view->figure) std::ranges::copy(FigurePictures(*view->figure.Get(), view->skin), std::back_inserter(pictures));
  // A set, so that a template named by several parts is loaded once.
  std::set<std::string> addresses;
  for (const auto* part : level->Top().GetAllInChildren<ShowsLater>(true))
    std::ranges::copy(part->TemplatesAhead(), std::inserter(addresses, addresses.end()));
  addresses.erase("");
  std::vector<TemplateAsset> templates;
  // One limit for all templates together: if the first takes 2.5 seconds, 0.5 are left for the
  // others. Once it has passed, the remaining loads are still started, but kept only if they are
  // ready at once. It counts in real time because game time is held here.
  const double end = Time::RealNow() + kReadAheadTime;
  for (const std::string& address : addresses) {
    auto loading = LoadLater<Template>(address);
    co_await WaitUntil([&] { return loading.Ready() || Time::RealNow() > end; });
    if (loading.Ready()) templates.push_back(loading.Take());
  }
  m_picturesAhead = std::move(pictures);  // only now: what the last level had may be in it again
  m_templatesAhead = std::move(templates);
}

// The level counts as passed and play goes on with the next one, or at home when that doesn't help.
void LevelManager::OnFailed() {
  Report("fail");
  auto info = MainModel::gameInfo;
  auto& result = *MainModel::levelResult;
  result.isComplete = true;
  result.oldCoin = MainModel::totalCoin;
  result.coin = info->levelCoin;
  result.mapLevel = info->level;
  result.worldLevel = info->world;
  bool campaign = info->playMode == PlayMode::Normal;
  // Has to come before InitGameInfo below, which takes mapLevel and worldLevel from the loader
  // again. Other modes skip nothing and go on with the campaign level found there.
  if (campaign) ConfigLoader::instance->SkipLevel(info->level, info->world);
  // A bonus level ends the test early, so its failure isn't counted but quits at once and resets
  // the count. In the other modes the first and second failure in a row lead on to a Normal level,
  // and the third quits.
  if (info->playMode == PlayMode::Bonus || ++m_failedInARow >= kMostFailedInARow) {
    m_failedInARow = 0;
    return GameController::QuitLevel();
  }
  MainModel::InitGameInfo(ConfigLoader::instance->mapLevel, ConfigLoader::instance->worldLevel, PlayMode::Normal);
  GameController::Quit(QuitGameReason::Skip, true);
}
