/*
 * Sets up the state that tests of the game begin with: a config of three worlds, and remote values
 * and model fields that are static and would otherwise keep what the last test left. A test then
 * moves the player with Reach.
 */
#include "support/game.h"

#include <SDL_hints.h>

#include "core/main_model.h"

namespace {
// A constant, so that the call runs before main and thus before SDL starts.
const bool kCanBeInterrupted = SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // else Ctrl-C only tells the window
}

GameTest::GameTest() {
  Object* boot = NewObject("boot");
  progress = boot->Add<ConfigLoader>();
  ConfigLoader::instance = progress;
  for (int levels : {10, 12, 8}) {
    WorldLevelConfig world{"", "world-hills", "level-hills", "premium-hills", "scenery"};
    // The world is added only after its levels are named, so size() + 1 is its own number: w1-1 to
    // w1-10, then w2-1 to w2-12.
    for (int i = 0; i < levels; ++i)
      world.levels.push_back({"", fmt::format("w{}-{}", progress->config.worlds.size() + 1, i + 1), {}});
    progress->config.worlds.push_back(world);
  }
  progress->config.redBlueLevels.resize(12);
  // What a start of the whole game has read from the remote values.
  RemoteConfig::showWorldTarget = RemoteConfig::useVMask = RemoteConfig::useGoldSpin = false;
  RemoteConfig::showReplayLeaderBoardCompleted = false;
  RemoteConfig::runningEvent.clear();
  RemoteConfig::levelsSpecialShop.clear();
  RemoteConfig::levelsShowBoosterStore.clear();
  RemoteConfig::popupCompleteLevelConfig = {};
  MainModel::gameInfo.reset();
  MainModel::levelResult.reset();
  MainModel::dailyChallengeInfo.reset();
  MainModel::skinUnlockData = {};
  MainModel::skinBundleSaveData = {};
  MainModel::hasBonusLevelCoin = false;
  MainModel::freeLiveIngame = 0;
  RemoteConfig::chestReward = 1000;  // who played the whole game has read another
  MainModel::LoadConfig(R"({"premium_skins": [{"skin": "5"}], "coin_skins": [{"price": 500, "skin": "7"}]})");
}

// Moves only the saved progress; MainModel::gameInfo needs its own InitGameInfo.
void GameTest::Reach(int world, int level) {
  progress->worldLevel = world;
  progress->mapLevel = level;
}
