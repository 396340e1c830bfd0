#pragma once
// What the middle of the home screen shows: the way into the next level, or how the last one ended.
#include <memory>

#include "core/sound_manager.h"
#include "engine/engine.h"

class BallUi;
class CoinShower;
class HomeMusic;
class MainScene;
struct LevelResult;

class LevelResultView : public Component {
 public:
  enum class ButtonLayoutMode { None, Win, Fallback };  // Fallback: a win that couldn't be presented

  Ref<TextView> m_textLevel, m_textLevelButtonPlay, m_textLevelButtonNext;
  Ref<Object> m_buttonPlay, m_buttonSelectLevel;   // while there is no result to show
  Ref<Object> m_worlds, m_objComplete, m_objFail;  // above them: one of the three
  Ref<Object> m_stage;                             // the ball, while there is a result
  Ref<BallUi> m_ball;
  Ref<Object> m_buttonSkip, m_buttonGoOn;  // of a lost level: one of them shows
  Ref<Object> m_stars;                     // an image for each star of a won one
  Ref<TextView> m_textCoin;
  Ref<Object> m_effectWin;
  Ref<CoinShower> m_coins;
  Sound m_audioVictory, m_audioGameOver;

  void Created() override;
  void OnUpdateLevelResult(std::shared_ptr<LevelResult> result);
  void OnResetUi();

  // The result of this visit, also when others have left or begun a level since. None without one.
  const std::shared_ptr<LevelResult>& Result() const { return m_levelResult; }
  bool Waits() const { return m_waits; }  // it is still to be presented
  void ShowEffectWin();                   // once
  void ShowLevelFail();
  void Forget() { m_waits = false; }
  void FallBack();  // gives the buttons of the next level, unless the win was presented
  bool ShowsWin() const { return m_objComplete->Active(); }
  bool WinPresented() const { return m_onWinButtonLayout == ButtonLayoutMode::Win; }

  void RetryOnclick();
  void SkipLevelOnclick();
  void X2LevelRewardOnclick();
  void X2FreeLevelRewardOnclick();

 private:
  void ShowDetails();
  void ShowNextLevel(bool show);
  void ShowWinPart(const char* name, bool show);
  void ShowRewardButtons();
  Task IShowEffect();
  Task IShowNoThanks();

  std::shared_ptr<LevelResult> m_levelResult;
  bool m_waits = false;
  ButtonLayoutMode m_onWinButtonLayout = ButtonLayoutMode::None;
  TaskSlot m_showNoThanksRoutine;
};
