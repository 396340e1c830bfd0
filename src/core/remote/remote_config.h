#pragma once
// Values that can be tuned from outside: built-in defaults, then the cache of the last fetch, then a fresh fetch.
// Most thresholds are global level numbers. Parts of the game read the fields directly.
#include <map>
#include <string>
#include <vector>

#include "core/remote/remote_records.h"
#include "engine/engine.h"

class RemoteConfig : public Component {
 public:
  static inline bool fetchComplete = false;

  // --- Start, scenes and levels ---
  static inline bool forcePlayBegin = true;  // begin inside a level, not on the home screen
  static inline int levelBackToMain = 2;     // below it a won level goes straight on into the next one
  static inline NotBackToMainRemoteConfig levelNotBackToMain;
  static inline int worldLoopBegin = -1;  // from this world number on the worlds repeat modulo it; -1: off
  static inline std::map<std::string, std::string> testLevels;  // level path → the one to load instead
  static inline int defaultHeart = 3;
  static inline bool useVMask = false;
  static inline bool showNoInternet = false;
  static inline std::string runningEvent;
  static inline std::string linkDiscord;

  // --- Inside a level ---
  static inline int levelShowButtonPause = 3;
  static inline bool showIdleChestIngame = true;
  static inline bool showX4ExtendRight = false;
  static inline int buttonCutsceneStyle = 0;
  static inline int freeRescueSkin = 2;
  static inline int uiPopupReviveVersion = 0;
  static inline ReviveSkipSetting reviveSkipSetting;

  // --- Home screen, rewards and stores ---
  static inline HomeFeatureUnlockRemoteConfig homeFeatureUnlockRemoteConfig;
  static inline int timeDelayNothanks = 2000;  // milliseconds
  static inline int levelShowPopupRateUs = -1;
  static inline std::vector<std::string> levelsShowRateUs;
  static inline bool showRatingInPause = false;
  static inline int levelShowLuckySpin = 5;
  static inline bool useGoldSpin = false;
  static inline int levelShowX2Reward = 5, levelModX2Button = 1;
  static inline int levelShowDailyReward = 4;
  static inline int chestReward = 1000;
  static inline int startBestPrize9Chest = 3, hideNineChestAd = 1;
  static inline bool showWorldTarget = false;
  static inline std::vector<std::string> levelsSpecialShop, levelsShowBoosterStore;
  static inline ShopCoinSkinRemoteConfig shopCoinSkinConfig;
  static inline UniqueSkinRemoteConfig uniqueSkinConfig;
  static inline SkinBundleConfig skinBundleConfig;
  static inline bool hideTryRescueSkin = false;
  static inline PopupCompleteLevelConfig popupCompleteLevelConfig;

  // --- Modes and leaderboards ---
  static inline int levelShowButtonSurvival = 11, levelUnlockRedBlue = 998, levelUnlockStickFight = 999;
  static inline bool ramadan = true;
  static inline std::vector<std::string> levelsShowRamadan{"6", "8", "12"};
  static inline DailyChallengeConfig dailyChallengeConfig;
  static inline int levelShowLeaderBoard = 10, levelShowReplayLeaderboard = 20, levelShowPopupChangeName = 99999;
  static inline bool showReplayLeaderBoardCompleted = false;

  // --- Ads ---
  static inline int levelShowInterstitial = 1, levelShowInterstitialResume = 5;
  static inline bool showIntersNextLevel = true;  // a failed level goes home without an interstitial
  static inline bool showInterWin = false;        // an interstitial after a won level instead of before the next
  static inline bool showInterstitialNPCSaler = false;
  static inline bool reloadInter = false, useAdBreak = false;
  static inline InterstitialTimeConfig interstitialTimes, interstitialTimesHome;
  static inline float interAdAfterRewardedDelayDuration = 0;
  static inline InterstitialBlockConfig interAdBlockConfig;
  static inline InterstitialPlacementShowConfig interPlacementShowConfig;
  static inline std::vector<int> noInterAtLevel;
  static inline bool showAppOpen = false, useAdsPubscale = false;
  static inline bool showAdBanner = false, adaptiveBanner = false, hideHighBanner = false;
  static inline BannerMode bannerMode;

  void Created() override;

  static void LoadLocalData();  // the cache
  // Leaves only worlds that exist, from the last to the first. Before the worlds are known, all stay.
  static void FilterChallengeWorlds();
  void OnInit();            // starts the service, then fetches
  static void ParseData();  // reads all from the service and writes the cache

 private:
  void SetDefault();
  void FetchDataAsync();
};
