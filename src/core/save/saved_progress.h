#pragma once
// How far the player got: levels reached, best stars, challenges met, modes played. All of it lives in the settings
// store: read there when asked for, and written at once.
#include <functional>
#include <string>
#include <vector>

#include "core/save/saved_int.h"
#include "core/types.h"

class SavedProgress {
 public:
  // A mode's map level is never stored beyond its last level, which `lastLevel` tells.
  explicit SavedProgress(std::function<int(PlayMode)> lastLevel);

  SavedInt mapLevel, worldLevel;
  SavedInt survivalMapLevel, ramadanMapLevel, redBlueMapLevel, stickMapLevel, premiumModeMapLevel;
  SavedInt PopupReviveCount;
  SavedInt* MapLevelOf(PlayMode mode);  // of the modes with a map of their own; none for the others
  bool IsReplay(int world, int level) const { return world != worldLevel || level != mapLevel; }

  // --- Stars: the best are kept ---
  std::vector<int> LoadPoints(int world) const;
  int LoadLevelPoint(int world, int level) const;
  void SavePoint(int world, int level, int point);
  std::vector<int> LoadRamadanPoints() const;
  void SaveRamadanPoint(int level, int point);
  std::vector<int> LoadRedBluePoints() const;
  void SaveRedBluePoint(int level, int point);
  std::vector<int> LoadStickPoint() const;
  void SaveStickPoint(int level, int point);
  std::vector<int> LoadPremiumModePoint() const;
  void SavePremiumModePoint(int level, int point);
  void SaveModePoint(PlayMode mode, int level, int point);  // nothing for a mode without a map of its own

  // --- Challenges, treasures and modes ---
  std::vector<int> LoadChallengeCompletedLevels() const;
  void SaveChallengeCompletedLevels(int fakeLevelIndex);
  std::vector<std::string> LoadPreTreasureClaimed() const;
  void SavePreTreasureID(const std::string& preTreasureID);
  std::vector<PlayMode> LoadPlayedModes() const;
  void SavePlayedModes(PlayMode mode, bool toAdd);
  std::vector<PlayMode> LoadIntroducedModes() const;
  void SaveIntroducedModes(PlayMode mode);
};
