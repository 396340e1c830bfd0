/*
 * Holds the rules for the level being played: brief immortality, skipping, collected keys and the
 * count of revive popups. The count lives both in GameInfo and in ConfigLoader, and the methods
 * here change the two together. ConfigLoader's instance must exist before a GameInfo is built.
 */
#include "core/running_level.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"

// The revive count carries on from ConfigLoader instead of starting at zero.
GameInfo::GameInfo(int treasureKey, int level, int world, PlayMode playMode)
    : level(level),
      world(world),
      playMode(playMode),
      levelCoin(playMode == PlayMode::Normal ? 20 : 0),
      treasureKeys(treasureKey),
      m_popupReviveCount(ConfigLoader::instance->PopupReviveCount) {}

bool GameInfo::immortal() const {
  float window = playMode == PlayMode::RedBlue ? 1.0f : 0.5f;
  return Time::Now() - startImmortalTime < window;
}

int GameInfo::FakeLevel() const { return ConfigLoader::instance->GetFakeLevelIndex(level, world); }

bool GameInfo::HasLeaderBoard() const {
  return MainModel::CanShowLeaderBoard(level, world) && MainModel::IsLeaderBoard();
}

// In normal play only the level where ConfigLoader's progress stands can be skipped; a daily
// challenge needs its info to be present.
bool GameInfo::CanSkip() const {
  switch (playMode) {
    case PlayMode::Normal:
      return world == ConfigLoader::instance->worldLevel && level == ConfigLoader::instance->mapLevel;
    case PlayMode::DailyChallenge:
      return MainModel::dailyChallengeInfo && level == MainModel::dailyChallengeInfo->m_currentLevel;
    default:
      return playMode == PlayMode::Bonus;
  }
}

void GameInfo::ResetPopupReviveCount() { ConfigLoader::instance->PopupReviveCount = m_popupReviveCount = 0; }

// Replays leave the count alone.
void GameInfo::OnPopupReviveShown() {
  if (ConfigLoader::instance->IsReplay(world, level)) return;
  ConfigLoader::instance->PopupReviveCount = ++m_popupReviveCount;
}

bool GameInfo::HasKey(const std::string& key) const { return std::ranges::find(keys, key) != keys.end(); }

// Removes one copy at most, so a key held twice is still held once.
void GameInfo::RemoveKey(const std::string& key) {
  if (auto held = std::ranges::find(keys, key); held != keys.end()) keys.erase(held);
}

HistoryLevel::HistoryLevel(int world, int level)
    : level(ConfigLoader::instance->GetFakeLevelIndex(level, world)),
      stars(ConfigLoader::instance->LoadLevelPoint(world, level)) {}

// MainModel keeps ownership; the pointer is null while it holds no GameInfo.
GameInfo* RunningLevel() { return MainModel::gameInfo.get(); }

int LevelCoinWorth(int levelCoin) {
  float bonus = MainModel::hasBonusLevelCoin ? 1.3f : 1.0f;
  // The cast drops the fraction: 25 coins with the bonus make 32.5, paid as 32.
  return static_cast<int>(static_cast<float>(levelCoin * kCoinsPerUnit) * bonus);
}
