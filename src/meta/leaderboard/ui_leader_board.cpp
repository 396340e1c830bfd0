/*
 * Plays the player's climb from the old rank to the new one. Initialized keeps copies of the
 * server's answer and the old row; OnDisplay builds the whole way and a few views onto it, with
 * two indexes marking the part they show. From there tasks and tween ends carry it on: IScrollRank
 * has a copy of the player's row lifted, SnapNow moves the content under it while CountUp counts,
 * and IWaitCheckRank lands it and makes room. A player who has fallen gets a still board.
 */
#include "meta/leaderboard/ui_leader_board.h"

#include "core/main_controller.h"
#include "meta/leaderboard/rank_climb.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(UILeaderBoard, Component) {
  FIELDS(m_item, m_content, m_infiniteScroll, m_spacing, m_fireWorkRight, m_fireWorkLeft, m_fireWorkBottom,
         m_audioLeaderBoardCount, m_audioCongrats, m_audioTopCheers1, m_audioTopCheers2);
}

namespace {

constexpr int kRows = 7, kBesidePlayer = 3;
constexpr int kTopRanks = 3;
constexpr float kLifted = 1.3f;
// Two such numbers still add up within an int.
constexpr int kMost = 1'000'000'000;

// Whatever the server says can be counted with.
void Limit(RankInfo& row) {
  row.rank = std::clamp(row.rank, 0, kMost);
  row.criteria.point = std::clamp(row.criteria.point, 0, kMost);
}

}  // namespace

void UILeaderBoard::Created() { MainController::onUpdateRankEvent.Listen(this, &UILeaderBoard::OnUpdateUiRank); }

// --- The board before the climb ---

void UILeaderBoard::Initialized(const NearbyRankInfo& nearbyInfo, const RankInfo& oldRank) {
  m_nearbyRank = nearbyInfo;
  m_oldRankInfo = oldRank;
  for (RankInfo& row : m_nearbyRank.nearby_ranks) Limit(row);
  Limit(m_oldRankInfo);
  Limit(*m_nearbyRank.current_user);
  m_newRankInfo = *m_nearbyRank.current_user;
  OnDisplay();
}

void UILeaderBoard::OnDisplay() {
  const auto& server = m_nearbyRank.nearby_ranks;
  const int before = m_oldRankInfo.rank, now = m_newRankInfo.rank;
  if (before < now) {
    // A worse rank gets no climb. A player at index 10 of 20 rows sees 8 to 12, at the last index
    // 15 to 19, and at index 0 only 0 to 2.
    const int end = std::min(IndexOfRank(server, now) + 2, static_cast<int>(server.size()) - 1);
    return ShowRows(server, std::max(0, std::min(end - 4, IndexOfRank(server, now))), end + 1, now, true);
  }
  // With an unchanged rank nothing is lifted or scrolled, and the points count up in place.
  m_isScaleUser = before > now;
  m_isScroll = m_isScaleUser && before > kTopRanks;
  m_isMove =
      m_oldRankInfo.criteria.point > 0 && !server.empty() && server.back().rank - now >= 6 && before == 5 && now == 1;
  RankClimb climb = PrepareClimb(m_nearbyRank, m_oldRankInfo);
  m_tempRank = std::move(climb.rows);

  const int count = static_cast<int>(m_tempRank.size()), own = IndexOfRank(m_tempRank, before);
  // An old rank at index 22 gives indexes 19 to 25, with the player in the middle of seven. The
  // top three start at the first row, as no scrolling follows.
  m_beginRank = before <= kTopRanks ? 0 : std::max(own - kBesidePlayer, 0);
  m_finishRank = std::min(before <= kTopRanks ? kRows : own + kBesidePlayer + 1, count);
  LogInfo("[DEBUG] - indexBegin = {} - indexEnd = {} - Old Rank = {}", m_beginRank, m_finishRank, before);
  ShowRows(m_tempRank, m_beginRank, m_finishRank, before, before < 5);
  m_infiniteScroll->Init();
  Run(IScrollRank(climb.seconds), Until::Destroyed);
}

void UILeaderBoard::ShowRows(const std::vector<RankInfo>& rows, int begin, int end, int playerRank, bool fromTop) {
  for (int i = begin; i < end; ++i) {
    auto* view = Instantiate(m_item.Shared(), m_content)->Get<ItemInfoUser>();
    view->object->name = fmt::format("item-{}", i);
    view->Initialized(rows[i], rows[i].rank == playerRank);
    m_itemInfoUsers.push_back(view);
  }
  if (m_itemInfoUsers.empty()) return;
  const float window = m_infiniteScroll->Get<Rect>()->ActualSize().y + m_spacing;
  // The middle of the first row. With rows 94 high, a spacing of 6 and a window of 494, fromTop
  // gives 200, so that the row touches the upper edge; otherwise seven rows start at 300 and the
  // fourth stands at 0.
  float y = ((fromTop ? window : Distance() * static_cast<float>(end - begin)) - Distance()) / 2;
  for (ItemInfoUser* view : m_itemInfoUsers) {
    view->object->SetLocalPosition({0, y});
    y -= Distance();
  }
}

float UILeaderBoard::Distance() const { return m_itemInfoUsers.front()->Get<Rect>()->ActualSize().y + m_spacing; }

// Beyond the best rank nobody stands, so a row that comes in there is empty.
void UILeaderBoard::OnUpdateUiRank(Object* item, int direction) {
  const bool down = direction == static_cast<int>(RecycleDirection::Down);
  const int change = down ? -1 : 1;
  // Both ends move even where no row exists, to stay in step with the views: 19 and 26 become 18
  // and 25 when a row comes in at the top.
  m_beginRank += change;
  m_finishRank += change;
  const int index = down ? m_beginRank : m_finishRank - 1;
  const bool exists = index >= 0 && index < static_cast<int>(m_tempRank.size());
  auto* view = item->Get<ItemInfoUser>();
  view->Initialized(exists ? m_tempRank[index] : RankInfo(), false);
  if (!exists) view->UiUser(false);
}

// --- The climb ---

ItemInfoUser* UILeaderBoard::PlayerView() const {
  auto own = std::ranges::find_if(m_itemInfoUsers, [](auto& view) { return view->IsPlayer(); });
  return own == m_itemInfoUsers.end() ? nullptr : own->Get();
}

Task UILeaderBoard::IScrollRank(float seconds) {
  co_await Seconds(1);
  if (!PlayerView()) co_return;
  if (m_isScaleUser) ScaleItemUser();
  co_await Seconds(0.5f);
  SnapNow(seconds);
}

void UILeaderBoard::ScaleItemUser() {
  ItemInfoUser* own = PlayerView();
  // The copy hangs on this object and not on m_content, so it stays in place while the rows scroll
  // by.
  m_objectUser = Instantiate(m_item.Shared(), object)->Get<ItemInfoUser>();
  m_objectUser->Initialized(m_oldRankInfo, true);
  m_objectUser->object->SetPosition(Vec2(own->object->Position()));
  ScaleTo(m_objectUser->object, kLifted, 0.25f).Ease(Ease::Linear);
  own->UiUser(false);
}

void UILeaderBoard::SnapNow(float seconds) {
  ItemInfoUser* row = m_objectUser ? m_objectUser.Get() : PlayerView();
  row->Initialized(m_oldRankInfo, true);
  const int before = m_oldRankInfo.rank, now = m_newRankInfo.rank;
  // Counted in rows, since a long way has its middle cut out. From index 22 to 2 it is -20, which
  // lowers the content by 20 rows and brings better ranks in from above. Scrolling ends at rank 3;
  // the lifted row goes the rest by itself.
  const int way = IndexOfRank(m_tempRank, std::max(now, kTopRanks)) - IndexOfRank(m_tempRank, before);
  if (now < before) m_sound = SoundManager::PlaySound(object->id, m_audioLeaderBoardCount, std::abs(way) > 20);
  if (m_isScroll) {
    const float step = now <= kTopRanks && before == 4 ? m_spacing : Distance();
    LocalMoveYTo(m_content, m_content->LocalPosition().y + static_cast<float>(way) * step, seconds);
  }
  // The count outlasts the move by 0.1 seconds, so the rows are at rest when its end starts
  // IWaitCheckRank.
  CountUp(row, seconds + 0.1f);
}

void UILeaderBoard::CountUp(ItemInfoUser* row, float seconds) {
  const int before = m_oldRankInfo.rank, now = m_newRankInfo.rank;
  // From 30 to 1 the number stops at 3 here, and IWaitCheckRank counts the rest.
  const int target = m_isScroll ? std::max(now, kTopRanks) : now;
  TweenValue(row, m_oldRankInfo.criteria.point, m_newRankInfo.criteria.point, seconds,
             [row](int point) { row->UpdateFakePoint(point); });
  TweenValue(row, before, target, seconds, [row](int rank) { row->UpdateFakeRank(rank, true); }).OnComplete([this] {
    m_sound.Release();
    Run(IWaitCheckRank(), Until::Destroyed);
  });
}

// --- Into the new place ---

Task UILeaderBoard::IWaitCheckRank() {
  // MakeRoom is about to move rows one by one, which recycling would disturb.
  m_infiniteScroll->DisableScroll(true);
  const int now = m_newRankInfo.rank;
  if (!m_isScaleUser) {
    co_await Seconds(0.5f);
    SoundManager::PlaySound(object->id, m_audioCongrats);
    if (now <= kTopRanks) onUpdateTopUser(now);
    co_return;
  }
  Object* lifted = m_objectUser->object;
  // If no view shows the new rank, the row lands at the height it has now. ToLocal is needed
  // because the views have another parent.
  float y = lifted->LocalPosition().y;
  for (ItemInfoUser* view : m_itemInfoUsers)
    if (view->Rank() == now) y = object->ToLocal(view->object->Position()).y;
  LocalMoveYTo(lifted, y, 0.5f).OnComplete([this] { Land(); });
  TweenValue(m_objectUser, m_objectUser->Rank(), now, 0.5f,
             [row = m_objectUser](int rank) { row->UpdateFakeRank(rank, true); });
  co_await Seconds(0.5f);
  m_isMove ? ShowFollowers() : PushDown();
  TrackingManager::Impression("IMPRESSION_LEADERBOARD_COMPLETE");
  co_await IFireWork();
}

void UILeaderBoard::Land() {
  if (m_newRankInfo.rank <= kTopRanks) onUpdateTopUser(m_newRankInfo.rank);
  ScaleTo(m_objectUser->object, 1, 0.15f).Ease(Ease::Linear).Delay(0.5f).OnComplete([this] {
    SoundManager::PlaySound(object->id, m_audioCongrats);
  });
}

void UILeaderBoard::PushDown() {
  for (ItemInfoUser* view : m_itemInfoUsers)
    if (view->Rank() >= m_newRankInfo.rank) MakeRoom(view);
}

void UILeaderBoard::MakeRoom(ItemInfoUser* view) {
  const int rank = view->Rank() + 1;
  // On a climb to 10, the view that showed 10 takes the server's row 11. That is the same player,
  // whom TakeOutPlayer had put one place better.
  if (const RankInfo* next = RowOfRank(m_nearbyRank.nearby_ranks, rank))
    view->Initialized(*next, false);
  else if (view->IsPlayer())  // the gap that the lifted row has left
    view->Initialized(MadeUpPlayer(rank, std::max(m_oldRankInfo.criteria.point - 1, 0)), false);
  else
    view->UpdateFakeRank(rank, false);
  LocalMoveYTo(view->object, view->object->LocalPosition().y - Distance(), 0.35f);
}

// The rows already stand where those behind the first place belong, so they only change their players.
void UILeaderBoard::ShowFollowers() {
  auto next = m_nearbyRank.nearby_ranks.begin();
  const auto end = m_nearbyRank.nearby_ranks.end();
  int left = 5;
  for (ItemInfoUser* view : m_itemInfoUsers) {
    // The search only goes forward, so no server row is shown twice. The views are not in screen
    // order: of those for ranks 2 to 8, the last two have come in at the top. The first five get
    // the ranks 2 to 6, and the view at the player's landing place is hidden.
    next = std::find_if(next, end, [this](const RankInfo& row) { return row.rank > m_newRankInfo.rank; });
    const bool shown = view->Rank() >= m_newRankInfo.rank && left > 0 && next != end;
    if (!shown) {
      view->UiUser(false);
      continue;
    }
    view->Initialized(*next++, false);
    --left;
  }
}

Task UILeaderBoard::IFireWork() {
  if (m_newRankInfo.rank > kTopRanks) co_return;
  co_await Seconds(1);
  SoundManager::PlaySound(object->id, m_audioTopCheers1);
  for (Object* firework : m_fireWorkBottom) firework->SetActive(true);
  co_await Seconds(0.5f);
  SoundManager::PlaySound(object->id, m_audioTopCheers2);
  m_fireWorkLeft->SetActive(true);
  m_fireWorkRight->SetActive(true);
}
