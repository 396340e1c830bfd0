/*
 * Shows the time left and the score. The clock starts once Initialized is called with true, and
 * again each time the board is enabled; the score rolls to its new value.
 */
#include "play/display/score_board.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_model.h"

COMPONENT(ScoreUI, Component) { FIELDS(m_textTime, m_textScore); }

void ScoreUI::Created() {
  GameController::updateScoreEvent.Listen(this, &ScoreUI::OnUpdateScore);
  GameController::onRestartLevel.Listen(this, &ScoreUI::StopTime);
}

void ScoreUI::Initialized(bool active) {
  if (!active) return;
  m_init = true;
  StartTime();
}

void ScoreUI::Enabled() {
  if (m_init) StartTime();  // hiding the board has stopped it
}

void ScoreUI::StartTime() {
  // Without the stop two clocks would write the same text.
  m_timeCountDown.Stop();
  m_timeCountDown.Run(this, ICountDownTimeLeaderBoard(MainModel::leaderboardScore->times));
}

Task ScoreUI::ICountDownTimeLeaderBoard(int time) {
  m_textTime->text = "";
  if (!MainModel::gameInfo->HasLeaderBoard()) co_return;
  m_textTime->text = TimeExtension::FormatTime(FormatTimeType::MinSec, time);
  // From 3, the text starts at three seconds and UpdateTimePlaying gets 2, 1 and 0.
  while (time > 0) {
    co_await Seconds(1);
    m_textTime->text = TimeExtension::FormatTime(FormatTimeType::MinSec, --time);
    GameController::UpdateTimePlaying(time);
  }
}

void ScoreUI::OnUpdateScore() {
  m_scoreTextTween.Kill();
  int target = MainModel::leaderboardScore->DisplayScore();
  // Starts from the number on display, so a roll cut short goes on without a jump.
  m_scoreTextTween = TweenValue(this, m_currentScoreDisplay, target, 0.5f, [this](int value) {
    m_currentScoreDisplay = value;
    m_textScore->text = std::to_string(value);
  });
}
