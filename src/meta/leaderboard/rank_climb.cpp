/*
 * Builds the rows that the player's row will pass, from the server's rows near the new rank.
 * PrepareClimb turns these back towards the state before the new score, puts the player's old row
 * in, and lets Filler append made-up players until a few places behind the old rank. A reply with
 * rows must carry current_user, as it is read without a check.
 */
#include "meta/leaderboard/rank_climb.h"

namespace {

constexpr const char* firstNames[] = {"Mila", "Tomo", "Rika", "Jory"};
constexpr const char* lastNames[] = {"Fern", "Pebble", "Brook", "Marlow"};
constexpr int kSkins = 149;
constexpr int kLongestFill = 200;  // a longer way is only shown at its two ends
constexpr int kAtNewEnd = 50, kAboveOld = 49, kBelowOld = 10;

std::string GenerateName() {
  return fmt::format("{} {}", PickRandom(firstNames),
                     PickRandom(lastNames));
}

// The player's new row is left out, and those behind it stand one place better: as before they were passed.
bool TakeOutPlayer(std::vector<RankInfo>& rows, int rank) {
  auto own = std::ranges::find(rows, rank, &RankInfo::rank);
  if (own == rows.end()) return false;
  for (own = rows.erase(own); own != rows.end(); ++own) --own->rank;
  return true;
}

class Filler {
 public:
  Filler(std::vector<RankInfo>& rows, const RankInfo& before) : m_rows(rows), m_before(before) {}

  void Fill(int from, int count) {
    for (int rank = std::max(from, 1); rank < from + count; ++rank) Add(rank);
  }
  void LimitFirst(int point) { m_limit = point; }

 private:
  void Add(int rank) {
    int above = m_rows.empty() ? 0 : m_rows.back().criteria.point;
    // The limit is used up by the first call, even if that call then finds its rank taken.
    if (m_limit) above = std::min(above, *std::exchange(m_limit, {}));
    if (RowOfRank(m_rows, rank)) return;
    if (rank == m_before.rank) return m_rows.push_back(m_before);
    // With 90 points at the old rank 30, made-up players at better ranks get at least 91.
    const int least = rank < m_before.rank ? m_before.criteria.point + 1 : 0;
    m_rows.push_back(MadeUpPlayer(rank, std::max(above - Random::Between(1, 5), least)));
  }

  std::vector<RankInfo>& m_rows;
  const RankInfo& m_before;
  std::optional<int> m_limit;
};

}  // namespace

const RankInfo* RowOfRank(const std::vector<RankInfo>& rows, int rank) {
  auto row = std::ranges::find(rows, rank, &RankInfo::rank);
  return row == rows.end() ? nullptr : &*row;
}

int IndexOfRank(const std::vector<RankInfo>& rows, int rank) {
  const RankInfo* row = RowOfRank(rows, rank);
  return row ? static_cast<int>(row - rows.data()) : 0;
}

RankInfo MadeUpPlayer(int rank, int point) {
  RankInfo player{GenerateName(), std::to_string(Random::Between(1, kSkins + 1)), "", rank, {}};
  player.criteria.point = point;
  return player;
}

RankClimb PrepareClimb(const NearbyRankInfo& reply, const RankInfo& before) {
  RankClimb climb{reply.nearby_ranks};
  if (climb.rows.empty()) return climb;
  const int now = reply.current_user->rank, old = before.rank;
  const bool firstPlay = before.criteria.point == 0;

  int last = climb.rows.back().rank;
  if (old > now) last -= TakeOutPlayer(climb.rows, now);
  if (auto own = std::ranges::find(climb.rows, old, &RankInfo::rank); own != climb.rows.end()) *own = before;

  // With last at 11 and old at 30, gap is 23, and a fill from 12 ends at 34, four places past the
  // old rank. Below 1, the server's rows reach that far already.
  const int gap = old - last + 4;
  if (gap < 1) return climb;
  // Up to 200 ranks take 1 second, 400 take 2, and 600 or more take 3.
  climb.seconds = std::clamp(static_cast<float>(gap) / kLongestFill, 1.0f, 3.0f);
  Filler filler(climb.rows, before);
  if (gap <= kLongestFill) {
    filler.LimitFirst(reply.current_user->criteria.point);
    filler.Fill(firstPlay ? last : last + 1, gap);
  } else {
    // For last 11 and old 500 this gives ranks 12 to 61, then 451 to 510. They are neighbours in
    // rows, so ways must be counted by index, not by rank.
    filler.Fill(last + 1, kAtNewEnd);
    filler.Fill(old - kAboveOld, kAboveOld + 1 + kBelowOld);
  }
  return climb;
}
