/*
 * Shows the player's best in the current level and, once a list of top players is there, the
 * podium and the scrolled rows. Started fills in the player's part and takes a list that is
 * already known; later ones come through the event that Created listens to. Both ways end in
 * OnUpdateTopUser, which keeps the list for IShow and ShowRows to read.
 */
#include "meta/leaderboard/popup_leader_board_level.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/save/player_pref_controller.h"
#include "meta/leaderboard/item_info_user.h"
#include "meta/leaderboard/leader_board_manager.h"

COMPONENT(UIBoardLevel, Component) { FIELDS(m_textLevel, m_textScore, m_stars); }
COMPONENT(PopupLeaderBoardLevel, PopupBase) {
  FIELDS(m_uiBoardLevel, m_podium, m_scrollRect, m_item, m_loading);
  METHODS(BackToSelectOnclick, PlayOnclick);
}

namespace {
constexpr float RANGE_DURATION = 0.1f, kLongestWait = 0.5f;
}

void UIBoardLevel::Initialized(int level) {
  auto [score, stars] = PlayerPrefController::GetHistoryLevel(level);
  m_textLevel->text = fmt::format("Level {}", level);
  m_textScore->text = fmt::format("SCORE: {}", score);
  GameExtension::ShowStars(m_stars, stars);
}

void PopupLeaderBoardLevel::Created() {
  LeaderBoardManager::onUpdateTopUserEvent.Listen(this, &PopupLeaderBoardLevel::OnUpdateTopUser);
}

void PopupLeaderBoardLevel::Started() {
  const int level = MainModel::historyLevel->level;
  m_uiBoardLevel->Initialized(level);
  // The list may have come while this popup was still on its way.
  auto known = LeaderBoardManager::api ? LeaderBoardManager::api->TopUserLevel() : std::nullopt;
  // A known list of another level is passed over, and the loading sign then stays until the event
  // brings one.
  if (known && known->level == level) OnUpdateTopUser(*known);
}

void PopupLeaderBoardLevel::OnUpdateTopUser(TopRankInfo list) {
  m_configTopUser = std::move(list);
  m_show.Run(this, IShow());
}

Task PopupLeaderBoardLevel::IShow() {
  co_await Seconds(0.2f);
  // An empty list leaves the loading sign on.
  if (m_configTopUser.top_users.empty()) co_return;
  m_loading->SetActive(false);
  m_podium->Show(m_configTopUser);
  ShowRows();
}

void PopupLeaderBoardLevel::ShowRows() {
  Object* content = m_scrollRect->content;
  for (Object* old : content->Children()) Destroy(old);
  int views = 0;
  auto add = [&](std::string name) {
    auto* item = Instantiate(m_item.Shared(), content)->Get<ItemInfoUser>();
    item->object->name = std::move(name);
    // The name was built before views goes up: the first row is item-0 without delay, the fourth
    // is item-3 after 0.3 seconds, and from the sixth on the delay stays at 0.5.
    item->FadeShowUser(std::min(static_cast<float>(views++) * RANGE_DURATION, kLongestWait));
    return item;
  };

  const auto& player = m_configTopUser.current_user;
  bool listed = false;
  for (const RankInfo& row : m_configTopUser.top_users) {
    const bool isPlayer = player && row.rank == player->rank;
    listed |= isPlayer;
    add(fmt::format("item-{}", views))->Initialized(row, isPlayer);
  }
  add(fmt::format("item-{}", views))->NullInitialized();
  // A player at rank 57 below a list of ten comes twelfth, behind the ten and the row from
  // NullInitialized.
  if (player && !listed) add("item-user")->Initialized(*player, true);

  content->Get<Layout>()->Rebuild();
  m_scrollRect->SetNormalized({0, 1});
}

void PopupLeaderBoardLevel::BackToSelectOnclick() {
  CloseOnclick();
  MainController::ActiveReady(true);
}

void PopupLeaderBoardLevel::PlayOnclick() {
  CloseOnclick();
  MainController::TransitionSceneGame(false);
}
