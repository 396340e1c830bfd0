#pragma once
// The player's state for the whole run, in both scenes. Updaters change one field and save; the hubs announce it.
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/config/store_config.h"
#include "core/running_level.h"
#include "core/save/saved_records.h"
#include "core/types.h"

class ObjectChooseable;
enum class PopupType;

class MainModel {
 public:
  using Texts = std::vector<std::string>;

  // --- The store's catalogue ---
  static inline bool configLoaded = false;
  static StoreConfig storeConfig;

  // --- Flags that the parts of the game share ---
  static inline bool paused = false;
  static inline bool blockPause = false;            // the pause button does nothing
  static inline bool readyToCheckInternet = false;  // no scene transition is running
  static inline SceneType currentSceneType = SceneType::Game;
  static inline bool inCutscene = false, cutsceneEnding = false;
  static inline bool isLuckyChestMode = false;
  static inline PopupType lastPopup{};
  static inline bool hasLeaderBoardServer = false;  // without one there are scores, but no boards

  // --- Skins ---
  static Texts gotUniqueSkins, unlockSkins;
  static std::string m_currentSkin;
  static std::string m_trySkin;  // worn instead while not empty
  static std::string freeSkinIngame;
  static inline int m_startSwapSkinLevel = 0;  // where a skin was bought inside a level …
  static std::string m_swapableSkin;           // … and which
  static const std::string& currentSkin() { return m_trySkin.empty() ? m_currentSkin : m_trySkin; }

  // --- Wallet ---
  static inline int totalCoin = 0, totalHeart = 0, totalStar = 0, totalAdsToken = 0;
  static inline int spinQuatity = 1;  // free lucky spins, 0 or 1
  static inline int spinCounter = 0;  // lucky spins bought today
  static inline int keyQuantity = 0;
  static inline int eventCurrency = 0;
  static std::vector<int> soldOutBoosters;

  // --- Counters and rewards already claimed ---
  static inline int interstitialsAdsWatched = 0, rewardAdsWatched = 0;
  static inline int shopCoinSkinsGetAllCount = 0;
  static inline int secretTreasurePopupCount = 0;
  static inline int specialSkinTreasure = -1;
  static inline int availablePreTreasureLevel = -1;  // global level of a chest that waits for its key
  static inline int availablePreTreasureKey = -1;    // … and of that key, once it is found
  static std::string dailyRewardSkinChoosen;
  static Texts dailyRewardChestClaimed, ramadanRewardChestClaimed, introWorldTarget, preTreasureClaimed;
  static std::map<std::string, int> premiumPoints;  // "w1-l2" → stars
  static std::vector<int> challengeCompletedLevel;
  static CompleteLevelSkinUnlockData skinUnlockData;
  static std::optional<DailyChallengeInfo> dailyChallengeInfo;
  static SkinBundleSaveData skinBundleSaveData;

  // --- The running level; all four are made by InitGameInfo ---
  static std::shared_ptr<GameInfo> gameInfo;
  static std::shared_ptr<LevelResult> levelResult;
  static std::shared_ptr<HistoryLevel> historyLevel;
  static std::shared_ptr<LeaderBoardScore> leaderboardScore;
  static inline int maxLevelCoin = 0;
  static inline bool hasBonusLevelCoin = false;  // level coins pay 1.3 times
  static inline int levelFreeLive = -1;          // global level whose free life was last given
  static inline int freeLiveIngame = 0;          // 1 while it is unspent
  static inline Ref<ObjectChooseable> currentChoice;
  static inline int keepSkinAdsCondition = -1;
  static inline PlayerType currentPlayer = PlayerType::Red;
  static std::optional<Vec2> redSavePoint, blueSavePoint;

  static void InitGameInfo(int level, int world, PlayMode playMode);
  static void ResetSavePoint() { gameInfo->health = kFullHealth; }

  // --- The save ---
  static void LoadConfig(const std::string& store);
  static void LoadUserInfo();
  static void SaveAllInfo();
  static void LoadDailyChallengeData();
  static void SaveDailyChallengeData();

  // --- Updaters: each saves ---
  static void SetCurrentSkin(const std::string& skin);
  static void BuySkin(const std::string& skin);
  static void UpdateTotalCoin(int coin);
  static void UpdateHeart(int heart);
  static void UpdateTotalStar(int star);
  static void UpdateTotalAdsToken(int value);
  static void UpdateEventCurrency(int value);
  static void UpdateKeyTreasure(int count);
  static void UpdateSpin(int value);
  static void UpdateSpinCounter(int value);
  static void UpdateRewardAdsWatched(int value);
  static void UpdateInterstitialsAdsWatched();
  static void UpdateLevelIntroWorldTarget(const std::string& level);
  static void UpdateDailyRewardChestClaimed(const std::string& chestIndex);
  static void ClearDailyRewardChestClaimed();
  static void SetDailyRewardSkin(const std::string& skin);
  static void UpdateRamadanRewardChestClaimed(const std::string& chestIndex);
  static void ClearRamadanRewardChestClaimed();

  // --- Questions ---
  static bool IsSkinUnlock(const std::string& skin);
  static bool CanBuyCoinSkin();
  static std::string GetUnlockRescueSkin();
  static bool CheckForcePlayTutorial();
  static bool CanShowLeaderBoard(int level, int world);  // every level but the first has one
  static bool IsLeaderBoard();                           // unlocked for the player's progress
  static bool CompletedLeaderBoard();                    // was unlocked already for the level just won
  static bool CanShowInterstitial(const std::string& placement);
  static int GetTotalRamadanStars();
  static int GetTotalRedBlueStars();
  static int GetTotalStickFightStars();
  static int GetTotalPremiumModeStars();

  static bool InitDailyChallengeInfo();  // true when a new challenge began
};
