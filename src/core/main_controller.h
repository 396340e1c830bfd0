#pragma once
// The hub of the home screen, the popups and the player's wallet, and the way from a level button into the level.
#include <functional>
#include <memory>
#include <string>

#include "core/hub.h"

struct LevelResult;
enum class PlayMode;
enum class PopupType;
enum class SceneType;

class MainController {
 public:
  using Callback = std::function<void()>;

  // --- Scenes and transitions ---
  HUB_EVENT(openSceneEvent, OpenScene, SceneType)
  HUB_EVENT(readySceneEvent, SceneReady, SceneType)
  HUB_EVENT(sceneTransitionEvent, DoSceneTrasition, bool /*isOpen*/, Callback)

  // --- Popups ---
  HUB_EVENT(openPopupEvent, OpenPopup, PopupType, bool /*playAnim*/)
  HUB_EVENT(closePopupEvent, ClosePopup, PopupType)
  HUB_EVENT(clearAllPrevPopupEvent, ClearAllPrevPopup)
  HUB_EVENT(finishPopupEvent, FinishPopup)

  // --- Wallet and rewards: totals for "update", amounts for "bonus" ---
  HUB_EVENT(updateCoinEvent, SimulateUpdateCoin, int /*coin*/)
  HUB_EVENT(updateCoinFakeEvent, UpdateFakeCoin, int /*finalCoin*/)
  HUB_EVENT(updateHeartEvent, SimulateUpdateHeart, int /*heart*/)
  static inline Event<int /*heart*/> bonusHeartEvent;
  static inline Event<int /*coin*/> bonusCoinEvent;
  static inline Event<int /*token*/> bonusAdsTokenEvent;
  static inline Event<int /*magnet*/> bonusMagnetEvent;
  static inline Event<int /*goldPotion*/> bonusGoldPotionEvent;
  static inline Event<int /*change*/> updateEventCurrencyEvent;
  static inline Event<> updateSpinEvent;
  HUB_EVENT(doLuckySpinEvent, DoLuckySpin)
  static inline Event<> updateKeyTreasureEvent;
  HUB_EVENT(notifyRewardsEvent, NotifyRewards)
  static inline Event<std::string /*skinID*/> useAdsTokenEvent;
  static inline Event<> claimChestEvent;
  HUB_EVENT(claimX2DailyRewardEvent, ClaimX2DailyReward)
  static inline Event<> resetUiEvent;

  // --- Skins ---
  static inline Event<std::string /*skin*/> updateStoreSkinEvent;
  static inline Event<std::string /*oldSkin*/, std::string /*newSkin*/> changeSkinEvent;
  static inline Event<std::string /*skin*/> bonusSkinEvent;
  HUB_EVENT(unlockSkinHomeEvent, OnUnlockSkinHome, std::string /*skin*/)

  // --- Home screen and mode views ---
  HUB_EVENT(activeReadyEvent, ActiveReady, bool /*ready*/)
  static inline Event<std::shared_ptr<LevelResult> /*none after leaving without one*/> updateLevelResultEvent;
  HUB_EVENT(noticeEvent, ShowNotice, std::string /*message*/)
  static inline Event<bool /*active*/, int /*childIndex*/> activeLoadingEvent;
  HUB_EVENT(worldChangeEvent, ChangeWorld, bool /*init*/)
  HUB_EVENT(mainPanelToggleEvent, ToggleMainPanel, bool /*active*/)
  HUB_EVENT(showWorldLevelsEvent, ShowWorldLevels, int /*worldIndex*/, int /*pageIndex*/)
  HUB_EVENT(showSurvivalViewEvent, ShowSurvivalView)
  HUB_EVENT(showRamadanViewEvent, ShowRamadanView)
  HUB_EVENT(showRedBlueViewEvent, ShowRedBlueView)
  HUB_EVENT(showStickFightViewEvent, ShowStickFightView)
  HUB_EVENT(showPremiumViewEvent, ShowPremiumView)
  HUB_EVENT(showWorldTargetEvent, ShowWorldTarget, int /*level*/, int /*worldIndex*/)
  HUB_EVENT(showLevelResultInLevelSelectionEvent, ShowResultInLevelSelection, std::shared_ptr<LevelResult>)
  HUB_EVENT(activeHandOnButtonEvent, ActiveHandOnButton, PopupType, bool /*toActive*/)
  HUB_EVENT(activateEventModeView, ActivateEventModeView, PlayMode, bool /*toShow*/)
  static inline Event<PlayMode, bool /*toShow*/, Callback> introduceNewModeEvent;
  HUB_EVENT(activateButtonPremiumLevelEvent, ActivateButtonPremiumLevel, bool /*toActive*/)

  // --- Leaderboard and ad breaks ---
  HUB_EVENT(initLeaderBoardEvent, InitLeaderBoard)
  HUB_EVENT(getTopUserEvent, GetTopUser, int /*fakeLevelIndex*/)
  HUB_EVENT(fetchTopUserEvent, FetchTopUser, int /*fakeLevelIndex*/)
  HUB_EVENT(updateLeaderBoardEvent, UpdateLeaderBoard, int /*fakeLevelIndex*/, int /*best score*/)
  HUB_EVENT(onUpdateRankEvent, UpdateRank, Object* /*item*/, int /*direction*/)
  HUB_EVENT(openAdBreakEvent, OpenAdBreak)
  HUB_EVENT(closeAdBreakEvent, CloseAdBreak)
  HUB_EVENT(scheduleAdBreakEvent, ScheduleAdBreak, float /*showDuration*/, Callback)

  // --- Into a level ---
  static void PlayGame(int world, int level, PlayMode playMode, bool showLeaderboard, bool isRetry);
  static void TransitionSceneGame(bool isRetry);
  static void ReplayGame(int world, int level, PlayMode playMode);
  static void SkipLevel();
  static void LoadConfig(const std::string& storeConfig);

  // --- Raisers with a rule of their own ---
  static void ActiveLoading(bool active, int childIndex);
  static void IntroduceNewMode(PlayMode mode, bool toShow, Callback callback);
  static void UpdateUI();

  // --- Wallet and skins: the model first, then the event ---
  static void UpdateCoin(int coin);
  static void BonusCoin(int coin);
  static void UpdateHeart(int heart);
  static void BonusHeart(int heart);
  static void BonusMagnet(int magnet);
  static void BonusGoldPotion(int goldPotion);
  static void BonusAdsToken(int token);
  static void UseAdsToken(const std::string& skinID);
  static void UpdateEventCurrency(int value);
  static void UpdateSpin(int quantity);
  static void BuyLuckySpinGold(int price);
  static void UpdateKeyTreasure(int key);
  static void ClaimChestReward(int ratio);
  static void X2LevelReward(int levelCoin);
  static void BuyCoinSkin(int coin, const std::string& skin);
  static void BonusSkin(const std::string& skin);
  static void SelectSkin(const std::string& skin);
  static void TrySkin(const std::string& skin, bool tracking);
  static void TryKeepableSkin(const std::string& skin);
};
