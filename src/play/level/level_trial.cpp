/*
 * Runs a level on its own by swapping in the "level-trial" scene and stepping the app until an
 * InputController turns up. Start leaves the level's name in the static s_level before the scene
 * is replaced, because OnLoadingComplete, called by an event, has no other way to receive it. That
 * handler then looks the level up in the config lists and sets up the game records for it, or
 * borrows those of another level.
 */
#include "play/level/level_trial.h"

#include <chrono>
#include <thread>

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/start/system_controller.h"
#include "play/display/input_controller.h"

COMPONENT(LevelTrial, Component) {}

namespace {

// Some lists hold bare level configs and others hold rows that wrap one. With these two overloads
// a single search serves both.
const LevelConfig& Config(const LevelConfig& level) { return level; }
const LevelConfig& Config(const auto& row) { return row.level; }

// Makes the records of the level with that path. False when no list has it.
bool Enter(const std::string& path) {
  // The place in the list becomes the level number: the fourth entry gives 3.
  auto enter = [&path](const auto& list, int world, PlayMode mode) {
    auto found = std::ranges::find(list, path, [](const auto& row) { return Config(row).levelPath; });
    if (found == list.end()) return false;
    MainModel::InitGameInfo(static_cast<int>(found - list.begin()), world, mode);
    return true;
  };
  const GameConfigObject& config = ConfigLoader::instance->config;
  // Normal lists come before premium ones within a world, and a path listed twice is entered at
  // its first place.
  for (int i = 0; i < std::ssize(config.worlds); ++i)
    if (enter(config.worlds[i].levels, i, PlayMode::Normal) ||
        enter(config.worlds[i].premiumLevels, i, PlayMode::Premium))
      return true;
  return enter(config.ramadanLevels, 0, PlayMode::Ramadan) || enter(config.redBlueLevels, 0, PlayMode::RedBlue) ||
         enter(config.stickLevels, 0, PlayMode::StickFight) ||
         enter(config.premiumModeLevels, 0, PlayMode::PremiumMode);
}

}  // namespace

bool LevelTrial::Start(App& app, const std::string& level, bool draw) {
  // At 60 steps a second this is 30 seconds of game time, after which the start counts as failed.
  constexpr int kMostFrames = 1800;
  // Checked before the scene is replaced, so a name without a template leaves the running scene as
  // it is.
  if (!Load<Template>(level)) return false;
  s_level = level;
  ReplaceScene(Load<Template>("level-trial").Shared());
  for (int frame = 0; frame < kMostFrames && !app.Ended(); ++frame) {
    app.Step(1.0f / 60, draw);
    if (FindFirst<InputController>()) return true;  // it shows itself when play begins
    // What is read ahead comes at its own pace, and frames fly here.
    if (Time::Scale() == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return false;
}

void LevelTrial::Created() { SystemController::loadingCompleteEvent.Listen(this, &LevelTrial::OnLoadingComplete); }

void LevelTrial::OnLoadingComplete() {
  RemoteConfig::forcePlayBegin = true;
  std::string path = Replaced(s_level, "level-", "");
  if (Enter(path)) return;
  // An unlisted level takes the records of the first normal level, and testLevels then maps that
  // level's path to the wanted one.
  MainModel::InitGameInfo(0, 0, PlayMode::Normal);
  RemoteConfig::testLevels[ConfigLoader::instance->GetLevel(0, 0, PlayMode::Normal)->levelPath] = path;
}
