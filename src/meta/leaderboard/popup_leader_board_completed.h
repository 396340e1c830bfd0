#pragma once
#include "core/popups/popup_base.h"
#include "core/popups/popup_type.h"
#include "meta/leaderboard/leader_board_podium.h"
#include "meta/leaderboard/ui_board_score.h"
#include "meta/leaderboard/ui_leader_board.h"

// After a won level: its score, and how far the player has climbed with it.
class PopupLeaderBoardCompleted : public PopupBase {
 public:
  Ref<UIBoardScore> m_uiBoardScore;
  Ref<UILeaderBoard> m_uiLeaderBoard;
  Ref<LeaderBoardPodium> m_podium;
  Ref<Object> m_loading;         // until the server has answered
  Ref<Object> m_score, m_board;  // the left half and the right one
  Ref<Object> m_buttonReplay;

  void Created() override;
  void Started() override;
  void ClaimOnclick();
  void ReplayOnclick();

 protected:
  PopupType Type() const override { return PopupType::LeaderBoardCompleted; }

 private:
  void ShowScoreAlone();
  Task IShowBoard();
  Task IReplay();
  bool m_leaving = false;  // one button counts
};
