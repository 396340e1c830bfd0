#pragma once
// The board over which the player's row climbs: as it stood before the new score. The server only tells who stands near
// the new rank; made-up players fill the way down to the old one.
#include "meta/leaderboard/rank_info.h"

struct RankClimb {
  std::vector<RankInfo> rows;  // best first
  float seconds = 1;
};

RankClimb PrepareClimb(const NearbyRankInfo& reply, const RankInfo& before);
RankInfo MadeUpPlayer(int rank, int point);
const RankInfo* RowOfRank(const std::vector<RankInfo>& rows, int rank);  // the first one; none without
int IndexOfRank(const std::vector<RankInfo>& rows, int rank);            // 0 without
