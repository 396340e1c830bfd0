#pragma once
// The root of the Game scene: starts the level, keeps the display in step with the hub, and leaves the level.
#include <string>
#include <vector>

#include "core/sound_manager.h"
#include "core/types.h"
#include "engine/engine.h"
#include "play/display/pickup_flights.h"

class ObjectBoss;

class GamePlayScene : public Component {
 public:
  static inline Ref<GamePlayScene> Instance;

  // --- Widgets ---
  Ref<ImageView> m_avatar, m_bossTarget;
  Ref<Slider> m_bossPoint;  // its parent is the bar's panel
  Ref<Object> m_progresHp;  // a child for each point of health
  Ref<Rect> m_safeAreaRect;
  Ref<Object> m_pointObject;  // its child "points" holds the star slots
  Ref<TextView> m_textHeart, m_levelCoinText, m_adsTokenText, m_eventCurrencyText, m_dailyChallengeLevelLabel;
  Ref<Object> m_buttonIdleChest, m_buttonPause, m_boardScore, m_bonusModeSkipButton, m_completeChallengeIcon;
  Ref<Object> m_liveNormalPanel, m_liveStickPanel;
  Ref<ImageView> m_healthBar;  // of the stick fighter
  std::vector<Ref<Object>> m_hiddenCutSceneUI;
  std::vector<Image> m_spriteStars, m_spriteRamadanStar;  // filled, empty
  Sound m_musicNormal, m_musicBoss, m_musicWinBoss, m_musicZazEror;

  float SafeAreaBottomPadding() const { return std::abs(m_safeAreaRect->Size().y); }
  bool IsBossLevel() const { return m_isBossLevel; }
  void ActivateStarAndCoinDisplay(bool toActive);
  void DoEffectStarAndCoinAppear();
  void FillStar(int index);
  void ShowHearts(int hearts);

  // --- Buttons ---
  void ShowPanelPauseOnclick();
  void AvatarOnClick();
  void OnClickSkip();

  void Created() override;
  void Started() override;

 private:
  // --- Set-up ---
  void GiveFirstHearts();
  void InitUI(int maxPoint);
  void InitChallenge(const struct LevelChallenge& challenge);
  void OnReady();
  void OnSceneReady(SceneType sceneType);
  bool ShowsIdleChest() const;
  Object* LevelCoin() const { return m_liveNormalPanel->Find("level-coin"); }

  // --- During play ---
  void OnUpdateHealth(int point);
  void OnUpdateStickHP(int last, int current);
  void OnUpdateLevelCoin();
  void OnUpdateHeart(int value, std::optional<Vec3> position);
  void OnBossAppear();
  void OnUpdateBossHealth(int max, int current);
  void OnPlayerActiveZazEror(bool isActive, std::string firstKey, std::string secondKey);
  void OnChangeSkin(std::string oldSkin, std::string skin);
  void ActivateUI(bool toActive);
  void OnCutScene(bool isFull, float duration, bool finish);
  void PlayMusic(const Sound& music, bool loop = true);
  Task IWinMusic();

  // --- Leaving ---
  void OnFinish(Vec2 startPoint, Vec2 finishPoint);
  void OnShowHome(QuitGameReason reason, bool force);
  void SceneOut(QuitGameReason reason);

  PickupFlights m_flights{this};
  int m_maxPoint = 0, m_currentCoinDisplay = 0;
  bool m_isBossLevel = false, m_canShowScoreUI = false, m_hasLevelProgress = false, m_stickMode = false;
  bool m_stop = false;  // the level is being left
  std::vector<Ref<ObjectBoss>> m_bosses;
  Ref<Object> m_challengeEvaluator;
  Tween m_coinTextTween, m_stickHPTweener;
  TaskSlot m_winMusic;
};
