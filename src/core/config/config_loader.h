#pragma once
// The way to the configuration assets and to the player's progress through the levels.
//
// World numbers go on past the end of the world list, which then begins again: progress and stars belong to the
// number, levels to the slot (number modulo length). The global level number counts levels over all worlds.
#include <optional>
#include <string>
#include <vector>

#include "core/config/config_assets.h"
#include "core/level_pos.h"
#include "core/save/saved_int.h"
#include "engine/engine.h"

struct MapInfo {
  int world, level;
  friend bool operator==(const MapInfo&, const MapInfo&) = default;
};

class ConfigLoader : public Component {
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
  std::string GetTreasureRewardIcon(PreTreasureRewardType type) const {
    return preTreasureConfig.GetTreasureRewardIcon(type);
  }
  Sound GetBackgroundMusic(int worldIndex, PlayMode playMode, const Sound& defaultClip) const;
  Sound GetMusicByMode(PlayMode playMode, const Sound& defaultClip) const;
  Sound GetHomeMusicByMode(PlayMode playMode, const Sound& defaultClip) const;
  Sound GetBossMusicByMode(PlayMode playMode, const Sound& defaultClip) const;

  // --- Progress: read from the store and written there at once ---
  SavedInt mapLevel, worldLevel;
  SavedInt survivalMapLevel, ramadanMapLevel, redBlueMapLevel, stickMapLevel, premiumModeMapLevel;
  SavedInt PopupReviveCount;
  SavedInt* MapLevelOf(PlayMode mode);  // of the modes with a map of their own; none for the others

  std::vector<int> LoadPoints(int world) const;
  int LoadLevelPoint(int world, int level) const;
  void SavePoint(int world, int level, int point);  // the best is kept, here and in the next ones
  std::vector<int> LoadRamadanPoints() const;
  void SaveRamadanPoint(int level, int point);
  std::vector<int> LoadRedBluePoints() const;
  void SaveRedBluePoint(int level, int point);
  std::vector<int> LoadStickPoint() const;
  void SaveStickPoint(int level, int point);
  std::vector<int> LoadPremiumModePoint() const;
  void SavePremiumModePoint(int level, int point);
  void SavePremiumPoint(int world, int level, int point);

  std::vector<int> LoadChallengeCompletedLevels() const;
  void SaveChallengeCompletedLevels(int fakeLevelIndex);
  std::vector<std::string> LoadPreTreasureClaimed() const;
  void SavePreTreasureClaimed(int fakeLevelIndex);
  std::vector<PlayMode> LoadPlayedModes() const;
  void SavePlayedModes(PlayMode mode, bool toAdd);
  std::vector<PlayMode> LoadIntroducedModes() const;
  void SaveIntroducedModes(PlayMode mode);

  void SaveMapLevel(int level, int world, int point, PlayMode playMode);  // stars, and on from the current level
  void SkipLevel(int level, int world);
  bool IsReplay(int world, int level) const { return LevelPos{level, world} != LevelPos{mapLevel, worldLevel}; }
  void CheatLevel(int level, int world);

  ConfigLoader();
};
