#pragma once
// What the leaderboard server tells of a level.
#include <optional>
#include <string>
#include <vector>

#include "engine/engine.h"

struct UserDataInfo {
  int level = 0, point = 0, skin = 0, coin = 0;
  RECORD(level, point, skin, coin)
};

struct RankInfo {
  std::string name;
  std::string avatar;  // a skin; "": the first one
  std::string user_id;
  int rank = 0;  // 1 is the best
  UserDataInfo criteria;
  RECORD(name, avatar, user_id, rank, criteria)
};

struct TopRankInfo {
  int level = 0;                         // the global level number
  std::vector<RankInfo> top_users;       // best first
  std::optional<RankInfo> current_user;  // the player's own row; none when the server left it out
  RECORD(level, top_users, current_user)

  void FakeRealtime();  // puts the player's best score in, which the server may not know yet
};

// The answer to a new score: the rows around the player's new rank.
struct NearbyRankInfo {
  int level = 0;
  std::vector<RankInfo> nearby_ranks;
  std::optional<RankInfo> current_user;  // always there in what LeaderBoardManager hands out
  RECORD(level, nearby_ranks, current_user)
};
