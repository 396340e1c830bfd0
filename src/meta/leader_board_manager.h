#pragma once
// The client of the game's own leaderboard server.
#include "engine/engine.h"

class LeaderBoardManager : public Component {
 public:
  static inline Ref<LeaderBoardManager> api;

  void Created() override;

  // These do nothing until the player is logged in to the server.
  void Init();
  void GetTopUser(int level);
  void FetchTopUser(int level);
  void UpdateData(int level, int point);
};
