#pragma once
// What the leaderboard server tells of a level.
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
  int level = 0;                    // the global level number
  std::vector<RankInfo> top_users;  // best first
  RankInfo current_user;
  RECORD(level, top_users, current_user)
};
