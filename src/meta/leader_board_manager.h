#pragma once
// The client of the game's own leaderboard server.
#include "engine/engine.h"
#include "meta/rank_info.h"

class LeaderBoardManager : public Component {
 public:
  static inline Ref<LeaderBoardManager> api;
  static inline bool ready = false;                       // logged in to the server
  static inline Event<TopRankInfo> onUpdateTopUserEvent;  // the list that GetTopUser asked for
  static inline Event<TopRankInfo> fetchLoginUserEvent;   // the one of FetchTopUser

  void Created() override;

  // These do nothing until the player is logged in to the server.
  void Init();
  void GetTopUser(int level);
  void FetchTopUser(int level);
  void UpdateData(int level, int point);
};
