#include "meta/leader_board_manager.h"

#include "core/config/config_loader.h"
#include "core/remote/remote_config.h"

COMPONENT(LeaderBoardManager, Component) {}

void LeaderBoardManager::Created() {
  KeepAcrossScenes(object);
  if (!api) api = this;
}

bool LeaderBoardManager::CanShowLeaderBoard(int level, int world) const {
  return ConfigLoader::instance->GetFakeLevelIndex(level, world) > 0;
}

bool LeaderBoardManager::IsLeaderBoard() const {
  return ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowLeaderBoard;
}

// There is no server to log in to yet, so none of these has anything to ask.
void LeaderBoardManager::Init() {}
void LeaderBoardManager::GetTopUser(int) {}
void LeaderBoardManager::FetchTopUser(int) {}
void LeaderBoardManager::UpdateData(int, int) {}
