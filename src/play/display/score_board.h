#pragma once
#include "engine/engine.h"

// The running score for the level's leaderboard, and the time bonus that shrinks with every second.
class ScoreUI : public Component {
 public:
  Ref<TextView> m_textTime, m_textScore;

  void Initialized(bool active);  // the level takes part in the leaderboard
  void StopTime() { m_timeCountDown.Stop(); }

  void Created() override;
  void Enabled() override;

 private:
  void StartTime();
  void OnUpdateScore();
  Task ICountDownTimeLeaderBoard(int time);

  bool m_init = false;
  TaskSlot m_timeCountDown;
  int m_currentScoreDisplay = 0;
  Tween m_scoreTextTween;
};
