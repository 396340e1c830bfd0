#pragma once
// The root of the Game scene: starts the level, keeps the display in step with the hub, and leaves the level.
#include <string>
#include <vector>

#include "core/sound_manager.h"
#include "core/types.h"
#include "engine/engine.h"
#include "play/display/boss_bar.h"
#include "play/display/level_music.h"
#include "play/display/pickup_flights.h"
#include "play/display/treasure_key_row.h"

class IdleChestManager;
class QuestListUI;

class GamePlayScene : public Component {
 public:
  static inline Ref<GamePlayScene> Instance;

  // --- Widgets ---
  Ref<ImageView> m_avatar, m_bossTarget;
  Ref<Slider> m_bossPoint;  // its parent is the bar's panel
  Ref<Object> m_progresHp;  // a child for each point of health
  Ref<Rect> m_safeAreaRect;
  Ref<Object> m_pointObject;  // its child "points" holds the star slots
  Ref<TextView> m_textHeart, m_levelCoinText, m_adsTokenText, m_dailyChallengeLevelLabel;
  Ref<TextView> m_eventCurrencyText;      // its parent is only seen while something flies there
  Ref<CanvasGroup> m_objectTreasureKeys;  // with the slots "keys" and the flying "key-temp"
  Ref<IdleChestManager> m_buttonIdleChest;
  Ref<Object> m_buttonPause, m_boardScore, m_bonusModeSkipButton, m_completeChallengeIcon;
  Ref<Object> m_liveNormalPanel, m_liveStickPanel;  // how much the hero stands: one of them is shown
  Ref<ImageView> m_healthBar;                       // of the stick fighter
  Ref<QuestListUI> m_questListUI;
  std::vector<Ref<Object>> m_hiddenCutSceneUI;
  Ref<Rect> m_coinCompleteHolder;                                       // as far as a shower of coins spreads
  std::vector<Image> m_spriteStars, m_spriteRamadanStar, m_spriteKeys;  // filled, empty
  Image m_challengeMetSprite;
  std::vector<Image> m_preTreasureKeySprites;  // by the chest's level, from 1
  Sound m_musicNormal, m_musicBoss, m_musicWinBoss, m_musicZazEror;
  Sound m_audioCollectCoin, m_audioRainCoin;

  float SafeAreaBottomPadding() const { return std::abs(m_safeAreaRect->Size().y); }
  bool IsBossLevel() const { return m_isBossLevel; }
  void ActivateStarAndCoinDisplay(bool toActive);
  void DoEffectStarAndCoinAppear();
  void FillStar(int index);
  void ShowHearts(int hearts);
  void ShowAdsTokens();

  // --- Buttons ---
  void ShowPanelPauseOnclick();
  void AvatarOnClick();
  void OnClickSkip();

  void Created() override;
  void Started() override;
  void AppQuit() override;

 private:
  // --- Set-up ---
  void GiveFirstHearts();
  void InitUI(int maxPoint);
  void InitChallenge(const struct LevelChallenge& challenge);
  void OnReady();
  void OnSceneReady(SceneType sceneType);
  bool ShowsIdleChest() const;
  bool IsOpeningChest(const Object* widget) const;  // cutscenes let it finish
  Object* LevelCoin() const { return m_levelCoinText->object->Parent(); }

  // --- During play ---
  void OnUpdateHealth(int point);
  void OnUpdateStickHP(int last, int current);
  void OnUpdateLevelCoin();
  void OnUpdateHeart(int value, std::optional<Vec3> position);
  void OnChangeSkin(std::string oldSkin, std::string skin);
  void ActivateUI(bool toActive);
  void OnCutScene(bool isFull, float duration, bool finish);

  // --- Leaving ---
  void OnFinish(Vec2 startPoint, Vec2 finishPoint);
  void OnShowHome(QuitGameReason reason, bool force);
  void SceneOut(QuitGameReason reason);

  LevelMusic m_music{this};
  BossBar m_bossBar{this};
  PickupFlights m_flights{this};
  TreasureKeyRow m_treasureKeys{this};
  int m_currentCoinDisplay = 0;
  bool m_isBossLevel = false, m_canShowScoreUI = false, m_hasLevelProgress = false, m_stickMode = false;
  bool m_won = false;   // the hero is on its way through the door
  bool m_stop = false;  // the level is being left
  Ref<Object> m_challengeEvaluator;
  Tween m_coinTextTween, m_stickHPTweener;
};
