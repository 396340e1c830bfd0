/*
 * Shows the score of a finished level and, where there is a leaderboard server, the podium and the
 * ranks around the player. The podium is filled from the list fetched earlier, the board from the
 * server's answer to the score, and each rank the board reports is passed on to the podium. Claim
 * and replay both close the popup.
 */
#include "meta/leaderboard/popup_leader_board_completed.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupLeaderBoardCompleted, PopupBase) {
  FIELDS(m_uiBoardScore, m_uiLeaderBoard, m_podium, m_loading, m_score, m_board, m_buttonReplay);
  METHODS(ClaimOnclick, ReplayOnclick);
}

void PopupLeaderBoardCompleted::Created() {
  UILeaderBoard::onUpdateTopUser.Listen(this, [this](int rank) { m_podium->Reached(rank); });
}

void PopupLeaderBoardCompleted::Started() {
  m_uiBoardScore->Initialized(*MainModel::leaderboardScore);
  // With the setting at 5, the button appears from level 6 on.
  m_buttonReplay->SetActive(RemoteConfig::showReplayLeaderBoardCompleted &&
                            RemoteConfig::levelShowReplayLeaderboard < ConfigLoader::instance->fakeMapLevel());
  if (!MainModel::hasLeaderBoardServer)
    ShowScoreAlone();
  else if (LeaderBoardManager::api)
    Run(IShowBoard(), Until::Destroyed);
}

void PopupLeaderBoardCompleted::ShowScoreAlone() {
  constexpr float kWidth = 680, kToTheMiddle = 446;
  m_board->SetActive(false);
  m_score->Get<Rect>()->SetAnchored({kToTheMiddle, 0});
  Panel()->Get<Rect>()->SetSize({kWidth, Panel()->Get<Rect>()->Size().y});
}

Task PopupLeaderBoardCompleted::IShowBoard() {
  auto& server = *LeaderBoardManager::api;
  // Read before the waits, so that both questions below are about the same level.
  const int level = MainModel::historyLevel->level;
  co_await Frames(3);
  auto before = server.TopUserLevel();
  if (before) m_podium->Show(*before);
  auto reply = server.GetNearbyRank(level);
  // There is no answer while a score is still under way. It is asked for once more after 3 s; if
  // that fails too, the loading sign stays and the score remains usable.
  if (!reply) {
    co_await Seconds(3);
    reply = server.GetNearbyRank(level);
    before = server.TopUserLevel();
  }
  if (!reply || reply->nearby_ranks.empty() || !before || before->top_users.empty() || !before->current_user) co_return;
  m_loading->SetActive(false);
  m_uiLeaderBoard->Initialized(*reply, *before->current_user);
}

void PopupLeaderBoardCompleted::ClaimOnclick() {
  // Both buttons share this flag, so only the first press of either counts.
  if (std::exchange(m_leaving, true)) return;
  CloseOnclick();
  TrackingManager::ClaimLeaderBoadCompleted();
}

void PopupLeaderBoardCompleted::ReplayOnclick() {
  if (std::exchange(m_leaving, true)) return;
  PlayClick(*this);
  Run(IReplay(), Until::Destroyed);
}

Task PopupLeaderBoardCompleted::IReplay() {
  // A copy, so the values stay those of the level just played whatever the calls below do to the
  // shared result.
  const LevelResult played = *MainModel::levelResult;
  MainController::ActiveReady(false);
  MainController::ReplayGame(played.worldLevel, played.mapLevel, played.playMode);
  MainController::ClearAllPrevPopup();
  co_await Seconds(0.45f);
  Close();
}
