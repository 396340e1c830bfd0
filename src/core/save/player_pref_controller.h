#pragma once
// Values of the settings store beside the player's model: boosters, best scores, cutscenes, premium levels, unique
// skins.
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "core/level_types.h"

class PlayerPrefController {
 public:
  static int GetBoosterAmount(BoosterType boosterType);
  static void SetBoosterAmount(BoosterType boosterType, int value);  // raises onGetBooster
  static void AddBooster(BoosterType boosterType, int amount);

  // The booster store: videos watched toward an item, and what is sold out (never asked for inside a level).
  static int GetAdsWatched(int index);
  static void SetAdsWatched(int index, int value);
  static std::vector<int> GetSoldOutList();
  static void SetSoldOutList(const std::vector<int>& items);
  static void RenewBoosterStore();

  // {high score, stars} of a global level number.
  static std::pair<int, int> GetHistoryLevel(int level);
  static void SetHistoryLevel(int level, std::pair<int, int> best);

  static std::vector<std::string> GetAllPlayedCutscene();
  static void SaveAllPlayedCutscene(const std::string& cutsceneToSave);

  static void LoadPremiumPoints();
  static void SavePremiumPoint(int world, int level, int point);
  static std::map<std::string, int> GetDictionary(const std::string& place, const std::string& defaultValue);
  static void SetDictionary(const std::string& place, const std::map<std::string, int>& dic);

  static std::vector<std::string> GetGotUniqueSkin();
  static void SetGotUniqueSkin(const std::vector<std::string>& skins);
  static int GetAdsWatchedUniqueSkin(const std::string& skinID);
  static void SetAdsWatchedUniqueSkin(const std::string& skinID, int value);
};
