#pragma once
// The way to the configuration assets, and in front of the player's progress through the levels.
//
// World numbers go on past the end of the world list, which then begins again: progress and stars belong to the
// number, levels to the slot (number modulo length). The global level number counts levels over all worlds.
#include <optional>
#include <string>
#include <vector>

#include "core/config/config_assets.h"
#include "core/save/saved_progress.h"
#include "engine/engine.h"

struct MapInfo {
  int world, level;
  friend bool operator==(const MapInfo&, const MapInfo&) = default;
};

class ConfigLoader : public Component, public SavedProgress {
 public:
  static inline Ref<ConfigLoader> instance;

  // Addresses of the assets, and the assets once GameAssetManager has read them.
  std::string configAsset, uniqueSkinConfigAsset, buttonStyleConfigAsset;
  std::string levelChallengeConfigAsset, preTreasureConfigAsset, unlockSkinConfigAsset;
  GameConfigObject config;
  UniqueSkinConfig uniqueSkinConfig;
  CutsceneButtonStyleConfig buttonStyleConfig;
  LevelChallengeConfig levelChallengeConfig;
  PreTreasureConfig preTreasureConfig;
  UnlockSkinConfig unlockSkinConfig;

  void Created() override;

  // --- Worlds and levels; none for what isn't there ---
  const std::vector<WorldLevelConfig>& worlds() const { return config.worlds; }
  const auto& ramadanLevelList() const { return config.ramadanLevels; }
  const auto& redBlueLevelList() const { return config.redBlueLevels; }
  const auto& stickLevelList() const { return config.stickLevels; }
  const auto& premiumModeLevelList() const { return config.premiumModeLevels; }
  const WorldLevelConfig* currentWorld() const { return GetWorldByIndex(worldLevel); }
  int fakeMapLevel() const { return GetFakeLevelIndex(mapLevel, worldLevel); }
  int GetFakeLevelIndex(int level, int world) const;
  const WorldLevelConfig* GetWorldByIndex(int index) const;
  const LevelConfig* GetLevel(int worldIndex, int levelIndex, PlayMode playMode) const;
  const LevelConfig* GetLevelConfig(int level) const;
  int GetLevelIndexByName(const std::string& levelName, int worldIndex) const;
  const WorldLevelConfig* GetWorldByLevelName(const std::string& levelName) const;
  int GetWorldIndex(const WorldLevelConfig* world) const;
  std::string GetCurrentLevel() const;  // the path to load for the saved progress
  static std::string GetLevelString(int world, int level, const std::string& prefix);

  // --- Bonus, boss and skin levels ---
  bool CheckHasBonusLevel(int worldIndex, int levelIndex) const;
  std::string GetLevelBonus(int worldIndex, int levelIndex) const;
  int GetBonusLevelIndex(int worldIndex, int levelIndex) const;  // -1 without one
  static bool IsBossLevel(const std::string& levelName);
  static bool IsBonusLevel(const std::string& levelName);
  static bool IsSkinLevel(const std::string& levelName);
  static std::string GetBossName(const std::string& levelPath);
  Image FindBossAvatar(const std::string& bossName) const;
  std::optional<MapInfo> GetNextBossLevel(int worldIndex, int levelIndex) const;  // this level counts; a slot index
  std::optional<MapInfo> GetBeginLevelProgress(int worldIndex, int levelIndex) const;  // the first one after a boss

  // --- What other tables say ---
  std::string GetLevelChallenge(LevelChallengeType type) const { return levelChallengeConfig.GetChallengeConfig(type); }
  std::string GetDescription(LevelChallengeType type) const { return levelChallengeConfig.GetDescription(type); }
  const PreTreasure* GetTreasure(int fakeLevelIndex) const { return preTreasureConfig.GetTreasure(fakeLevelIndex); }
  std::string GetTreasureRewardIcon(RewardType type) const {
    return preTreasureConfig.GetTreasureRewardIcon(type);
  }
  Sound GetBackgroundMusic(int worldIndex, PlayMode playMode, const Sound& defaultClip) const;
  Sound GetMusicByMode(PlayMode playMode, const Sound& defaultClip) const;
  Sound GetHomeMusicByMode(PlayMode playMode, const Sound& defaultClip) const;
  Sound GetBossMusicByMode(PlayMode playMode, const Sound& defaultClip) const;

  // --- Progress, where the catalogue has a say ---
  void SavePremiumPoint(int world, int level, int point);
  void SavePreTreasureClaimed(int fakeLevelIndex);
  void SaveMapLevel(int level, int world, int point, PlayMode playMode);  // stars, and on from the current level
  void SkipLevel(int level, int world);
  void CheatLevel(int level, int world);

  ConfigLoader();

 private:
  int LastLevel(PlayMode mode) const;  // of a mode with a list of its own
};
