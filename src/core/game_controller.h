#pragma once
// The hub of everything inside a level. Most methods only raise their event; those that first change the running
// level's records or the player model stand at the end.
#include <memory>
#include <optional>
#include <string>

#include "core/hub.h"

class ObjectChangeCameraOffset;
class ObjectChooseable;
class PlayerView;
enum class BoosterType;
enum class PlayerType;
enum class QuitGameReason;
enum class Season;
enum class Weather;

class GameController {
 public:
  // --- Camera and background ---
  HUB_EVENT(updateTargetYCameraEvent, UpdateTargetYCamera, float /*y*/)
  static inline Event<Vec3 /*savePoint*/> updateRevivalCameraEvent;
  HUB_EVENT(zoomCameraEvent, ZoomCamera, float /*ratio*/, float /*time*/)
  HUB_EVENT(shakeCameraEvent, ShakeCamera)
  HUB_EVENT(vibrateCameraEvent, VibrateCamera, float /*force*/)
  HUB_EVENT(vibrateCameraYEvent, VibrateCameraY)
  HUB_EVENT(shakeCameraWeakEvent, ShakeCameraWeak)
  HUB_EVENT(shakeCameraLoopEvent, ShakeCameraLoop, float /*time*/)
  HUB_EVENT(updateBlendTimeEvent, UpdateBlendTime, float /*time*/)
  HUB_EVENT(changeBackgroundEvent, ChangeBackground, Season, float /*fadeTime*/)
  HUB_EVENT(changeCameraOffsetEvent, ChangeCameraOffset, ObjectChangeCameraOffset*, bool /*change*/)
  HUB_EVENT(updateWeatherEvent, UpdateWeather, Weather)

  // --- Level lifecycle ---
  static inline Event<> loadMapEvent;
  static inline Event<int /*maxPoint*/> initUIEvent;
  static inline Event<> levelLoadedEvent;
  static inline Event<> readyEvent;
  HUB_EVENT(readyPlayEvent, ReadyPlay)
  HUB_EVENT(showProgressLevelEvent, ShowProgressLevel)
  static inline Event<Vec2 /*startFinishPoint*/, Vec2 /*finishPoint*/> finishEvent;
  static inline Event<QuitGameReason, bool /*force*/> quitEvent;
  HUB_EVENT(onRestartLevel, OnRestartLevel)
  HUB_EVENT(activateUIGameSceneEvent, ActivateUI, bool /*toActive*/)

  // --- Control of the heroes ---
  HUB_EVENT(stopPlayerEvent, StopPlayer, bool /*isFinish*/)
  HUB_EVENT(resumePlayerEvent, ResumePlayer)
  static inline Event<bool /*active*/> activeInputEvent;
  HUB_EVENT(jumpInDoorEvent, PlayerJumpInDoor, Vec3 /*finishPos*/)
  HUB_EVENT(teleportEvent, Teleport, Vec3 /*destination*/)
  HUB_EVENT(maskTeleClosedEvent, MaskTeleClosed, Vec3 /*destination*/)
  HUB_EVENT(swapSkinEvent, SwapSkin, std::string /*newSkin*/)
  static inline Event<std::string /*skin*/, Vec3 /*itemPos*/> buySkinIngameEvent;
  static inline Event<PlayerType /*targetPlayer*/, Object* /*playerObject*/> changePlayerEvent;
  HUB_EVENT(playerEnableEvent, EnablePlayerRedBlue)
  HUB_EVENT(offerSwitchEvent, OfferSwitch, PlayerType, Object* /*hero that can be switched to*/)
  HUB_EVENT(offerDashEvent, OfferDash)
  HUB_EVENT(activeSwapRedBlueEvent, ActivateSwapRedBlue, bool /*toActive*/)
  HUB_EVENT(activateChoosing, ActivateChoosing, bool /*toActive*/, ObjectChooseable*)
  HUB_EVENT(makeChoiceEvent, MakeChoice, ObjectChooseable*)
  HUB_EVENT(playerInHomeEvent, PlayerInHome, PlayerView*)
  HUB_EVENT(playerWinEvent, PlayerWin)

  // --- Health, hearts and checkpoints ---
  static inline Event<int /*health*/> updateHealthEvent;
  static inline Event<bool /*isDead*/> ballHurtEvent;
  static inline Event<std::optional<Vec2> /*savePoint*/> loadSavePointEvent;
  static inline Event<> checkedPointEvent;
  static inline Event<Vec2 /*savePoint*/> buffHeartEvent;
  static inline Event<int /*totalHeart*/, std::optional<Vec3> /*itemPos*/> updateHeartEvent;

  // --- Stars, coins, currencies and score ---
  static inline Event<int /*remainPoint*/, std::optional<Vec3> /*itemPos*/, int /*direction*/> updatePointEvent;
  static inline Event<> updateLevelCoinEvent;
  HUB_EVENT(getCoinAdsEvent, GetCoinAdsIngame, int /*value*/, std::optional<Vec3> /*objAdsPos*/)
  static inline Event<Vec3 /*itemPos*/> updateAdsTokenEvent;
  static inline Event<Vec3 /*itemPos*/> updateEventCurrencyEvent;
  HUB_EVENT(updateLuckySpinToken, UpdateLuckySpinToken, Vec3 /*itemPos*/)
  static inline Event<> updateScoreEvent;
  static inline Event<> activeTextEffectScoreEvent;
  static inline Event<int /*keys*/, std::optional<Vec3> /*startPos*/, int /*direction*/> updateTreasureKeyEvent;
  static inline Event<bool /*active*/> activeCoinEvent;
  HUB_EVENT(objectDestroyedEvent, ObjectDestroyed, Object*)

  // --- Keys and the trigger bus: whoever uses the same key reacts; nothing is remembered ---
  HUB_EVENT(triggerEvent, DoTrigger, std::string /*key*/, bool /*state*/, Object* /*triggerSource, may be none*/)
  static inline Event<int /*keys held*/> keyPickupEvent;
  static inline Event<std::string /*key*/, Vec2 /*position*/> keyActiveEvent;

  // --- Bosses, monsters and what is offered before a boss fight ---
  static inline PerLevel<int> bossStars;  // what a boss gives in a level without star objects; it says so when created
  HUB_EVENT(updateBossHpEvent, UpdateBossHp, int /*max*/, int /*current*/)
  static inline Event<> bossReadyEvent;
  static inline Event<> bossAppearEvent;
  HUB_EVENT(monsterDeadEvent, MonsterDead, Object*)
  HUB_EVENT(monsterTransformEvent, MonsterTransform, Object* /*old*/, Object* /*gold*/)
  HUB_EVENT(activeBoostItemEvent, ActiveBoostItem, std::shared_ptr<SharedRecord> /*item*/)
  static inline Event<std::shared_ptr<SharedRecord> /*item*/> useBoostItemEvent;
  HUB_EVENT(boostItemEvent, BoostItem)

  // --- Boosters and power-ups ---
  static inline Event<BoosterType> useBoosterEvent;
  HUB_EVENT(activeMagnetEvent, ActiveMagnet)
  HUB_EVENT(eatItemEvent, EatItem)
  HUB_EVENT(activeZazErorEvent, ActivateZazEror, bool /*isActive*/, std::string /*firstKey*/, std::string /*secondKey*/)
  HUB_EVENT(eatZazErorObjectEvent, EatZazErorObject, float /*duration*/, std::string /*firstKey*/,
            std::string /*secondKey*/, bool /*hasAds*/)
  HUB_EVENT(eatZazErorObjectRedBlueEvent, EatZazErorObjectRedBlue, float /*duration*/, std::string /*firstKey*/,
            std::string /*secondKey*/, bool /*hasAds*/, Object* /*user*/)
  static inline Event<int /*goldPotion*/> bonusGoldPotionEvent;
  static inline Event<> onGetBooster;
  HUB_EVENT(updateSoldOutBoosterEvent, UpdateSoldOutBooster)

  // --- Level challenges and pre-treasures ---
  static inline Event<> completeChallengeEvent;
  HUB_EVENT(updateChallengeDescriptionEvent, UpdateChallengeDescription, std::string)
  HUB_EVENT(displayChallengeEvent, DisplayChallenge)
  HUB_EVENT(endChallengeEvent, EndChallenge)
  HUB_EVENT(collectPuzzleObjectEvent, CollectPuzzleObject)
  HUB_EVENT(collectPreTreasureChestEvent, CollectPreTreasureChest, int /*chestLevel*/, Vec3 /*itemPos*/)
  HUB_EVENT(collectPreTreasureKeyEvent, CollectPreTreasureKey, int /*skin*/, Vec3 /*itemPos*/)

  // --- Cutscenes, masks, the in-level ad board and the podium ---
  HUB_EVENT(skipCutsceneEvent, SkipCutscene)
  HUB_EVENT(maskSkipCutsceneClosedEvent, MaskSkipCutsceneClosed)
  HUB_EVENT(maskCutsceneClosedEvent, MaskCutsceneClosed, float)
  HUB_EVENT(onDisableNativeAdPubScale, DisableNativeAdPubScale, bool /*disable*/)
  HUB_EVENT(howlsLeaderBoardIngameEvent, HowlsLeaderBoard, Object* /*parent*/)

  // --- Lucky chest ---
  HUB_EVENT(triggerLuckyChestEvent, TriggerLuckyChestGameMode)
  HUB_EVENT(completeLuckyChestEvent, CompleteLuckyChestGameMode)
  HUB_EVENT(luckyChestReadyEvent, LuckyChestReady)
  HUB_EVENT(luckyChestEnterEvent, LuckyChestEnter, Object*)
  HUB_EVENT(luckyChestShowAllEvent, LuckyChestShowAll)
  HUB_EVENT(luckyChestOpenEvent, LuckyChestClaimOne)
  HUB_EVENT(luckyChestClaimAllEvent, LuckyChestClaimAll)

  // --- One level from start to end ---
  static void Init();
  static void LevelReady();
  static void Ready();
  static void Finish(Vec2 startFinishPoint, Vec2 finishPoint);
  static void CompleteLevel(bool isSkip);
  static void SavePreTreasureChestLevelName(int fakeLevelIndex, bool isChest);
  static void FailLevel();
  static void SkipLevel();
  static void Quit(QuitGameReason reason, bool force);
  static void QuitLevel();

  // --- Health, stars and going on after a death ---
  static void UpdateHealth(int heath);
  static void UpdatePoint(int value, Vec3 itemPos, int direction, float delay);
  static void UpdatePointStars(int star);
  static void UpdatePointMonster(int point);
  static void UpdateCoinLeaderBoard(int coin);
  static void UpdateTimePlaying(int time);
  static void UpdateHistoryScore(int level, int point);
  static void SavePoint(Vec2 position);
  static void RestartLevel();
  static void Revive();
  static void AutoReplay();
  static void BuffHeart();
  static void DoRevival();
  static void RestartGame(bool force);
  static void ReplayGame(bool force);

  // --- Changes first, then the event ---
  static void ActiveInput(bool active);
  static void ReleaseInput();  // the hero stops, and no longer runs on where a key was held
  static void UpdateCoin(int value);
  static void UpdateEventCurrency(int value, Vec3 itemPos);
  static void UpdateHeart(int heart, Vec3 itemPos);
  static void UpdateKeyTreasure(int value, Vec3 itemPos, int direction);
  static void PickupKey(const std::string& key);
  static void RemoveKey(const std::string& key);
  static void ActiveKey(const std::string& key, Vec2 position);
  static void BuySkinIngame(const std::string& skin, Vec3 itemPos);
  static void ChangePlayer(PlayerType targetPlayer, Object* playerObject);
  static void CompleteChallenge();
  static void BonusGoldPotion(int goldPotion);
  static void AllowKeepSkin(int skin, int numberOfAds);
  static void SaveBall(int skin);
  static void UseBoostItem(std::shared_ptr<SharedRecord> item);
  static void ActiveCoin(bool active);
  static void UseBooster(BoosterType type);
  static void BossReady();
  static void BossAppear();
  static void UpdateAdsToken(int value, Vec3 itemPos);
};
