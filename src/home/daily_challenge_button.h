#pragma once
#include "engine/engine.h"

// The way to today's challenge: an island of its world, and the time left. A new challenge is introduced first.
class DailyChallengeButton : public Component {
 public:
  Ref<Object> m_buttonDailyChallengeMode, m_island;  // the latter holds the picture
  Ref<TextView> m_dailyChallengeTimer;

  void Started() override;
  bool NeedsIntroduction() const { return m_showDailyChallengeIntro; }
  void MakeRoom();  // for the introduction, which ends in the button's place
  void Introduced();

 private:
  void Show();
  void MakeIsland();
  Task ICountDown();

  bool m_showDailyChallengeIntro = false;
};
