#include "meta/leader_board_manager.h"

#include "core/main_controller.h"

COMPONENT(LeaderBoardManager, Component) {}

void LeaderBoardManager::Created() {
  KeepAcrossScenes(object);
  if (api) return;
  api = this;
  MainController::initLeaderBoardEvent.Listen(this, &LeaderBoardManager::Init);
  MainController::getTopUserEvent.Listen(this, &LeaderBoardManager::GetTopUser);
  MainController::fetchTopUserEvent.Listen(this, &LeaderBoardManager::FetchTopUser);
  MainController::updateLeaderBoardEvent.Listen(this, &LeaderBoardManager::UpdateData);
}

// There is no server to log in to yet, so none of these has anything to ask.
void LeaderBoardManager::Init() {}
void LeaderBoardManager::GetTopUser(int) {}
void LeaderBoardManager::FetchTopUser(int) {}
void LeaderBoardManager::UpdateData(int, int) {}
