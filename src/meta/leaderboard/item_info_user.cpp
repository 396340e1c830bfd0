/*
 * Draws one leaderboard row from a RankInfo and the player's own state. Initialized copies the
 * row, then goes through UpdateFakeRank, which stores the rank and redraws everything. A rank or
 * score set by itself is only stored, and shows at the next redraw.
 */
#include "meta/leaderboard/item_info_user.h"

#include "core/config/config_loader.h"
#include "core/level_types.h"
#include "core/main_model.h"

COMPONENT(ItemInfoUser, Component) {
  FIELDS(m_iconRank, m_avatarRank, m_boardRank, m_boardPlayer, m_textRank, m_textName, m_textScore, m_spriteRanks);
}

namespace {
constexpr int kStandIns = 15;  // the first so many skins all have a picture

Image AvatarOf(const std::string& skin) {
  return ConfigLoader::instance->config.GetPlayerAvatar(skin, PlayMode::Normal, false);
}
}  // namespace

std::string KnownSkin(const std::string& skin) {
  const auto number = ParseInt(skin);
  if (!number || *number < 1) return "1";
  // The modulo keeps the substitute within 1 to 15, and the same for the same skin: without a
  // picture, "17" becomes 17 % 15 + 1 = "3".
  return AvatarOf(skin) ? skin : std::to_string(*number % kStandIns + 1);
}

void ItemInfoUser::Initialized(const RankInfo& row, bool isPlayer) {
  m_config = row;
  m_point = row.criteria.point;
  UpdateFakeRank(row.rank, isPlayer);
}

void ItemInfoUser::UpdateFakeRank(int rank, bool isPlayer) {
  m_isPlayer = isPlayer;
  // This has to precede the drawing: it turns every view on, and OnDiplay then hides the medal or
  // the number, and the player's board on other rows.
  UpdateInfoRank(rank);
  OnDiplay();
}

void ItemInfoUser::UpdateInfoRank(int rank) {
  m_rank = rank;
  UiUser(true);
}

void ItemInfoUser::OnDiplay() {
  // With three sprites, ranks 1 to 3 get a medal, 4 shows its number, and 0 shows "-".
  const bool hasMedal = m_rank >= 1 && m_rank <= static_cast<int>(m_spriteRanks.size());
  m_iconRank->visible = hasMedal;
  if (hasMedal) m_iconRank->image = m_spriteRanks[m_rank - 1];
  m_textRank->visible = !hasMedal;
  m_textRank->text = m_rank > 0 ? std::to_string(m_rank) : "-";
  m_boardPlayer->visible = m_isPlayer;
  m_textName->text = m_isPlayer ? "You" : m_config.name;
  m_textScore->text = std::to_string(m_point);
  m_avatarRank->image = AvatarOf(KnownSkin(m_isPlayer ? MainModel::currentSkin() : m_config.avatar));
}

void ItemInfoUser::NullInitialized() {
  UiUser(false);
  m_textRank->visible = true;
  m_textRank->text = "...";
}

void ItemInfoUser::UiUser(bool show) {
  for (auto* picture : {&m_iconRank, &m_avatarRank, &m_boardRank, &m_boardPlayer}) (*picture)->visible = show;
  for (auto* text : {&m_textRank, &m_textName, &m_textScore}) (*text)->visible = show;
}

void ItemInfoUser::FadeShowUser(float wait) {
  auto* all = Get<CanvasGroup>();
  all->alpha = 0;
  FadeTo(all, 1, 0.2f).Ease(Ease::Linear).Delay(wait);
}
