#pragma once
#include <deque>

#include "core/main_controller.h"
#include "core/types.h"
#include "engine/engine.h"

// Announces newly unlocked modes, one after the other: the mode's icon flies in, rests, and goes into the button where
// the mode is found.
class ModeIntroduction : public Component {
 public:
  float m_moveInTime = 2, m_moveOutTime = 2, m_idleTime = 2;
  Ref<Object> m_panel;  // its picture is the mask, its children are the icons
  Ref<Object> m_ramadan, m_redBlue, m_stickFight, m_premiumMode, m_dailyChallengeMode;
  Ref<Object> m_buttonModeSelection, m_buttonDailyChallenge;
  Vec2 m_iconStartPos;

  void Started() override;
  void OnActive(PlayMode mode, bool toShow, MainController::Callback callback);

 private:
  struct Introduction {
    PlayMode mode;
    MainController::Callback callback;  // at its end
  };

  void DisableAllIcons();
  void ShowChallengeWorld();            // on the icon of the daily challenge
  Object* IconOf(PlayMode mode) const;  // none: nothing to show
  Task IShow(PlayMode mode, MainController::Callback callback);
  Task IFly(Ref<Object> icon, Ref<Object> target);

  std::deque<Introduction> m_toShowModes;  // the first one is being shown
  bool m_showing = false;
};
