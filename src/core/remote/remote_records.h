/*
 * Each remote setting with several parts is a struct here whose initialisers are the built-in
 * values, in force until the cache or a fetch replaces them. RECORD names the fields that are read
 * from and written to JSON, so renaming such a field also changes the key expected in the remote
 * text. Two structs go without RECORD because their text has its own form. The small query methods
 * hold the rules for levels, placements and skins.
 */
#pragma once
// The structured values of the remote configuration.
#include <string>
#include <vector>

#include "engine/engine.h"

struct InterstitialConfig {
  int level_start = 0, level_end = 0;  // global levels, the last one included
  int time = 0;                        // seconds
  RECORD(level_start, level_end, time)
};

// Without rows, as at first, GetTime gives 60 for every level.
struct InterstitialTimeConfig {  // least time between interstitials
  std::vector<InterstitialConfig> data;
  RECORD(data)
  int GetTime(int level) const;  // 60 where no row fits
};

struct InterstitialFeatureBlock {
  std::string feature;
  RECORD(feature)
};

struct InterstitialBlockConfig {
  // Validate means the opposite of its namesake in InterstitialPlacementShowConfig: here a listed
  // name is held back, there true lets the interstitial show.
  std::vector<InterstitialFeatureBlock> configs{{"INTERSTITIAL_LOSE"}};
  RECORD(configs)
  bool Validate(const std::string& placement) const;  // true: blocked
};

// One condition per placement counts; of duplicates, Validate looks at the first alone.
struct InterstitialPlacementShowCondition {
  std::string placement;
  int gameLevel = 0;
  RECORD(placement, gameLevel)
};

struct InterstitialPlacementShowConfig {
  std::vector<InterstitialPlacementShowCondition> configs{{"INTERSTITIAL_POPUP_BACK", 10}};
  RECORD(configs)
  bool Validate(const std::string& interAdPlacement) const;  // false for all while there are no conditions
};

// Has no RECORD, so it is read through NotBackToMainValue rather than RecordValue.
struct NotBackToMainRemoteConfig {  // stands as "5,7", not as JSON
  std::vector<int> levels{-1};
  NotBackToMainRemoteConfig() = default;
  explicit NotBackToMainRemoteConfig(const std::string& str);
  std::string ToString() const;
  bool CheckNotBackToMain(int fakeLevelIndex) const;
};

struct ShopCoinSkinRemoteConfig {
  int priceCoin = 2000, adsGetAllSkinCount = 4;
  RECORD(priceCoin, adsGetAllSkinCount)
};

struct UniqueSkinEntry {
  std::string skinId;
  int adWatchCount = 0;
  RECORD(skinId, adWatchCount)
};

struct UniqueSkinRemoteConfig {
  // Pairs a skin id with its number of ads: GetAdWatchCount("55") gives 3, and an id not listed
  // gives -1.
  std::vector<UniqueSkinEntry> uniqueSkinEntries{{"55", 3}, {"63", 3}, {"101", 3}, {"104", 3}, {"148", 3}, {"4", 3}};
  std::vector<int> showPopupAtLevels{7, 12, 19};
  int unlockAtLevel = 7;
  RECORD(uniqueSkinEntries, showPopupAtLevels, unlockAtLevel)
  int GetAdWatchCount(const std::string& skinId) const;  // -1 when absent
};

struct ReviveSkipSetting {
  int reviveCount = 2;
  bool hasAds = true;
  RECORD(reviveCount, hasAds)
};

struct SkinBundleConfig {
  int adCount = 2;
  std::vector<std::string> skinIds = BuiltInSkins();
  int firstTimeShowAtLevel = 24;
  int timeShow = 12, timeHide = 48;  // hours
  int maxShowPerSession = 1;
  RECORD(adCount, skinIds, firstTimeShowAtLevel, timeShow, timeHide, maxShowPerSession)
  static std::vector<std::string> BuiltInSkins();
};

struct DailyChallengeConfig {
  int time = 20;  // hours
  // To be given in ascending order, since RemoteConfig::FilterChallengeWorlds reverses the list to
  // put the last world first.
  std::vector<int> worlds{5, 6, 7, 8, 12, 13};
  int levelUnlock = 12;
  RECORD(time, worlds, levelUnlock)
};

struct BannerMode {
  int bannerMode = 1;  // 1 adaptive, 2 custom, else standard
  float customWidthRatio = 0.9f, customHeightRatio = 0.15f;
  RECORD(bannerMode, customWidthRatio, customHeightRatio)
  std::string ToString() const { return RecordText(*this); }
};

struct PopupCompleteLevelConfig {
  // Stands as "ui" in the JSON that is written; the reader also takes showCompleteLevel.
  int showCompleteLevel = 0;
  std::vector<float> multiplierValue{2, 3, 4, 5};
  bool showNewSkin = true;
  PopupCompleteLevelConfig() = default;
  PopupCompleteLevelConfig(int ui, const std::string& multiplierValues, bool showNewSkin);
  std::string ToString() const { return RecordText(*this); }
};

// {"ui": 0, "multiplierValues": "2|3|4|5", "showNewSkin": true}; the fields' own names are read too.
template <>
struct JsonForm<PopupCompleteLevelConfig> {
  // The target must hold valid values beforehand, as its multipliers stay when the JSON gives
  // none.
  static void Read(const Json& from, PopupCompleteLevelConfig& to);
  static Json Write(const PopupCompleteLevelConfig& config);
};

// The level itself is included: with levelUnlock 7 CheckUnlock is false at global level 6 and true
// at 7.
struct HomeFeatureUnlockConfig {
  int levelUnlock = 0;
  RECORD(levelUnlock)
  bool CheckUnlock() const;
};

struct HomeFeatureUnlockRemoteConfig {
  HomeFeatureUnlockConfig luckySpin{7}, skin{5}, skill{4}, modeSelection{13}, levelSelect{8};
  RECORD(luckySpin, skin, skill, modeSelection, levelSelect)
};
