#pragma once
#include "core/types.h"
#include "engine/engine.h"

// Starts two services that need a play scene: the store's update check with the first home screen, and the
// leaderboards 2 s after the first scene of either kind.
class Loader : public Component {
 public:
  void Created() override;
  void OnSceneReady(SceneType sceneType);
  void OnInitLeaderBoard(SceneType sceneType);

 private:
  Task IDelayInitLeaderBoard();
};
