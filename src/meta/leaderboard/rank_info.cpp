/*
 * Brings a top list of the running level up to the player's saved best, keeps its length and
 * numbers the ranks anew from 1.
 */
#include "meta/leaderboard/rank_info.h"

#include "core/main_model.h"
#include "core/save/player_pref_controller.h"

void TopRankInfo::FakeRealtime() {
  const auto& running = MainModel::historyLevel;
  if (!running || level != running->level || top_users.empty() || !current_user) return;
  RankInfo& player = *current_user;
  int& point = player.criteria.point;
  point = std::max(point, PlayerPrefController::GetHistoryLevel(level).first);
  if (point == 0 || point < top_users.back().criteria.point) return;

  const std::size_t length = top_users.size();
  auto isPlayer = [&](const RankInfo& row) { return row.user_id == player.user_id; };
  if (auto row = std::ranges::find_if(top_users, isPlayer); row != top_users.end())
    *row = player;
  else
    top_users.push_back(player);
  // Equal points keep their order, so a newly added player stands behind them: 90, 70, 50 and a
  // new 70 give 90, 70, 70, with the player third and the 50 cut off.
  std::ranges::stable_sort(top_users, std::greater(), [](const RankInfo& row) { return row.criteria.point; });
  top_users.resize(length);

  for (int rank = 1; RankInfo & row : top_users) {
    row.rank = rank++;
    if (isPlayer(row)) player.rank = row.rank;
  }
}
