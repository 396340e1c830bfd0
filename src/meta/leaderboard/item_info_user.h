#pragma once
#include "engine/engine.h"
#include "meta/leaderboard/rank_info.h"

// One row of a leaderboard: medal or number, face, name and score.
class ItemInfoUser : public Component {
 public:
  Ref<ImageView> m_iconRank, m_avatarRank, m_boardRank;
  Ref<ImageView> m_boardPlayer;  // over the other board, on the player's own row
  Ref<TextView> m_textRank, m_textName, m_textScore;
  std::vector<Image> m_spriteRanks;  // gold, silver, bronze

  void Initialized(const RankInfo& row, bool isPlayer);
  void UpdateFakeRank(int rank, bool isPlayer);         // the rest stays
  void UpdateInfoRank(int rank);                        // seen with the next drawing
  void UpdateFakePoint(int point) { m_point = point; }  // seen with the next rank
  void NullInitialized();                               // "...": there are more
  void UiUser(bool show);
  void FadeShowUser(float wait);

  bool IsPlayer() const { return m_isPlayer; }
  int Rank() const { return m_rank; }

 private:
  void OnDiplay();

  RankInfo m_config;
  bool m_isPlayer = false;
  int m_rank = 0, m_point = 0;
};

// That skin, or another one for a player whose skin we have no picture of.
std::string KnownSkin(const std::string& skin);
