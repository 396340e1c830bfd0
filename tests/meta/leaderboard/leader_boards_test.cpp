// The leaderboards before and after a level, in their own templates.
#include <unistd.h>

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/player_pref_controller.h"
#include "leaderboard/boards.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "meta/leaderboard/popup_leader_board_completed.h"
#include "meta/leaderboard/popup_leader_board_level.h"
#include "meta/leaderboard/rank_climb.h"
#include "support/ads.h"
#include "support/popups.h"

namespace {

// A row without a name is called after its rank, as P4. The id comes from the rank, too, so the
// player's row and the P row of the same rank share one id.
RankInfo Row(int rank, int point, std::string name = "") {
  RankInfo row{name.empty() ? fmt::format("P{}", rank) : name, "2", fmt::format("id-{}", rank), rank, {}};
  row.criteria.point = point;
  return row;
}

// The server's rows from one rank to another, with the player among them.
NearbyRankInfo Reply(int from, int to, int own) {
  NearbyRankInfo reply;
  for (int rank = from; rank <= to; ++rank) reply.nearby_ranks.push_back(Row(rank, 5000 - rank * 5));
  reply.current_user = Row(own, 5000 - own * 5, "Me");
  // The player is both in current_user and, in place of the P row, at the same rank in the list.
  for (RankInfo& row : reply.nearby_ranks)
    if (row.rank == own) row = *reply.current_user;
  return reply;
}

// "7-66 431-490"
std::string Ranges(const std::vector<RankInfo>& rows) {
  std::string text;
  // The range grows as long as the next rank is one higher, and a gap closes it. A lone row of
  // rank 5 gives "5-5".
  for (std::size_t i = 0; i < rows.size();) {
    std::size_t end = i;
    while (end + 1 < rows.size() && rows[end + 1].rank == rows[end].rank + 1) ++end;
    text += fmt::format("{}{}-{}", i ? " " : "", rows[i].rank, rows[end].rank);
    i = end + 1;
  }
  return text;
}

}  // namespace

TEST(RankClimbTest, MadeUpPlayersFillTheWayToTheOldRank) {
  struct Case {
    int old, oldPoint, now, from, to;
    const char* ranks;
    float seconds;
  };
  // A long way is cut in the middle: from 480 to 12 there are 60 rows around each end, 7-66 and
  // 431-490, and none between. The times fit 200 ranks a second, held between 1 and 3 seconds: 468
  // / 200 = 2.34, while 5 ranks take 1 second and 99,999 take 3.
  for (auto [old, oldPoint, now, from, to, ranks, seconds] : {Case{480, 100, 12, 7, 17, "7-66 431-490", 2.34f},
                                                              {40, 100, 35, 30, 40, "30-44", 1},
                                                              {20, 0, 12, 7, 17, "7-23", 1},
                                                              {3, 100, 1, 1, 9, "1-8", 1},
                                                              {5, 100, 1, 1, 3, "1-9", 1},
                                                              {100000, 0, 1, 1, 6, "1-55 99951-100010", 3}}) {
    RankClimb climb = PrepareClimb(Reply(from, to, now), Row(old, oldPoint, "Me"));
    EXPECT_EQ(Ranges(climb.rows), ranks) << old << " to " << now;
    EXPECT_NEAR(climb.seconds, seconds, 0.001f);
    for (const RankInfo& row : climb.rows) {
      // Rows ahead of the old rank need more points than the player had, or the climb would begin
      // below players with a lower score.
      EXPECT_GE(row.criteria.point, row.rank < old ? oldPoint + 1 : 0);
      // The reply has the player at the new rank, but the climb starts at the old one, so the row
      // at the new rank must bear another name.
      EXPECT_TRUE(row.rank == old || row.name != "Me") << "the player stands there twice";
    }
  }
}

// Map level 5 of world 1 is started, which the boards know as level 15. hasLeaderBoardServer is
// static, so the destructor puts it back for other tests.
struct LeaderBoardsTest : PopupTest {
  LeaderBoardsTest() {
    progress->config.UpdatePlayerAvatars({"avatar-1", "avatar-2"});
    MainModel::m_currentSkin = "1";
    MainModel::InitGameInfo(5, 1, PlayMode::Normal);
    MainModel::hasLeaderBoardServer = true;
  }
  ~LeaderBoardsTest() override { MainModel::hasLeaderBoardServer = false; }

  // What stands in the rows, from the top; hidden and cut-off ones are left out.
  static std::vector<std::string> Rows(Object* window) {
    // Keyed by height with the greatest first, which reads the rows from the top. Two rows at one
    // height run together into one text, so an overlap spoils the comparison. The search begins at
    // the window's parent and so takes in rows beside the scrolling list, too. A row counts if its
    // centre lies within the window.
    std::map<float, std::string, std::greater<>> rows;
    const float half = window->Get<Rect>()->ActualSize().y / 2;
    for (auto* row : window->Parent()->GetAllInChildren<ItemInfoUser>()) {
      const float y = window->ToLocal(row->object->Position()).y;
      if (!row->m_boardRank->visible || std::abs(y) > half) continue;
      rows[std::round(y)] += fmt::format("{} {} {}", row->Rank(), row->m_textName->text, row->m_textScore->text);
    }
    std::vector<std::string> texts;
    for (auto& [y, text] : rows) texts.push_back(text);
    return texts;
  }
};

TEST_F(LeaderBoardsTest, TheClimbEndsAtTheServersBoard) {
  RaiseLog top;
  top.Watch(UILeaderBoard::onUpdateTopUser, "top");
  struct Case {
    int old, now, from, to;
  };
  for (auto [old, now, from, to] : {Case{480, 12, 7, 17},
                                    {40, 38, 33, 43},
                                    {40, 35, 30, 40},
                                    {9, 2, 1, 7},
                                    {5, 1, 1, 9},
                                    {5, 3, 1, 8},
                                    {4, 3, 1, 8},
                                    {4, 1, 1, 8},
                                    {3, 1, 1, 8},
                                    {2, 2, 1, 8},
                                    {7, 9, 4, 14}}) {
    SCOPED_TRACE(fmt::format("{} to {}", old, now));
    Object* popup = Instantiate(Load<Template>("popup-leader-board-completed").Shared(), canvas);
    auto* board = popup->GetInChildren<UILeaderBoard>();
    Object* window = board->m_infiniteScroll->object;
    const NearbyRankInfo reply = Reply(from, to, now);
    board->Initialized(reply, Row(old, 100, "Me"));
    RunSeconds(0.1f);
    // At first the player stands at the old rank with the old 100 points; after a fall, as from 7
    // to 9, that row is not shown at all. The count of 1 or 0 is compared with the bool.
    EXPECT_EQ(std::ranges::count(Rows(window), fmt::format("{} You 100", old)), old >= now);
    RunSeconds(9);

    const auto rows = Rows(window);
    EXPECT_EQ(rows.size(), 5u);
    int last = 0;
    for (const std::string& text : rows) {
      const int rank = *ParseInt(text.substr(0, text.find(' ')));
      EXPECT_TRUE(!last || rank == last + 1) << text;
      last = rank;
      const RankInfo* row = RowOfRank(reply.nearby_ranks, rank);
      // A rank outside the reply belongs to a made-up player, so there are no name and points to
      // compare.
      if (!row) continue;
      EXPECT_EQ(text, fmt::format("{} {} {}", rank, rank == now ? "You" : row->name, row->criteria.point));
    }
    EXPECT_EQ(std::ranges::count(rows, fmt::format("{} You {}", now, 5000 - now * 5)), 1);
    // The event is expected once, and just for a new rank on the podium: 9 to 2 raises it, 480 to
    // 12 does not.
    EXPECT_EQ(top.Take(), now <= 3 ? fmt::format("top {}\n", now) : "");
    Destroy(popup);
    Steps(1);
  }
}

TEST_F(LeaderBoardsTest, WhatLeavesASidewaysListComesInAgainAtItsOtherEnd) {
  auto* list = Make(R"({
    "components": [{"class": "UI_InfiniteScroll", "m_content": "content", "_isHorizontal": true, "_threshold": 0}],
    "children": [{"name": "content", "children": [{"name": "former"}]}]
  })")
                   ->Get<UI_InfiniteScroll>();
  std::vector<Object*> items;
  for (float x : {-100, 0, 100}) items.emplace_back(NewObject("item"))->SetLocalPosition(Vec2(x, 0));
  list->SetNewItems(items);
  // Three items, 100 apart, make a span of 300, by which an item is moved when it leaves. With the
  // content at -60 the first item, at -100, lies 160 left of the centre and goes to 200; with the
  // content at 60 it lies 260 to the right and returns to -100.
  for (auto [moved, place] : {std::pair{-60, 200}, {60, -100}}) {
    list->m_content->SetLocalPosition(Vec2(static_cast<float>(moved), 0));
    Steps(1);
    EXPECT_EQ(items.front()->LocalPosition().x, static_cast<float>(place));
  }
  // The child named "former" is gone, else there would be four.
  EXPECT_EQ(std::ssize(list->m_content->Children()), 3);
}

TEST_F(LeaderBoardsTest, TheLevelsBestAreListedWithThePlayer) {
  PlayerPrefController::SetHistoryLevel(15, {1234, 2});
  Object* popup = Instantiate(Load<Template>("popup-leader-board-level").Shared(), canvas);
  Object *panel = popup->Find("panel"), *content = panel->Find("list/content");
  RunSeconds(1);
  EXPECT_EQ(panel->Find("ribbon/title")->Get<TextView>()->text, "Level 15");
  EXPECT_EQ(panel->Find("score")->Get<TextView>()->text, "SCORE: 1234");
  EXPECT_TRUE(panel->Find("loading")->Active());

  struct Case {
    int own;  // 0: the server left the player out
    std::size_t views;
    const char *fourth, *last;
  };
  // Ten rows and one with dots make 11 views; a player outside the top ten adds a twelfth, named
  // item-user. In the first case the player's row is called P4 and still shows "You", so the name
  // is not what marks it. The rounds share one popup, so the sizes also show that each list
  // replaces the one before.
  for (auto [own, views, fourth, last] :
       {Case{4, 11, "You", "item-10"}, {57, 12, "P4", "item-user"}, {0, 11, "P4", "item-10"}}) {
    TopRankInfo list{15, {}, {}};
    for (int rank = 1; rank <= 10; ++rank) list.top_users.push_back(Row(rank, 100 - rank));
    if (own) list.current_user = Row(own, 50, own == 4 ? "P4" : "Me");
    LeaderBoardManager::onUpdateTopUserEvent(list);
    RunSeconds(1.5f);
    const auto items = content->Children();
    ASSERT_EQ(items.size(), views);
    EXPECT_EQ(items.back()->name, last);
    EXPECT_EQ(items[3]->Get<ItemInfoUser>()->m_textName->text, fourth);
    EXPECT_EQ(items[3]->Get<ItemInfoUser>()->m_textRank->text, "4");
    EXPECT_TRUE(items[1]->Get<ItemInfoUser>()->m_iconRank->visible);
    EXPECT_FALSE(items[1]->Get<ItemInfoUser>()->m_textRank->visible);
    EXPECT_EQ(items[10]->Get<ItemInfoUser>()->m_textRank->text, "...");
    EXPECT_EQ(items[10]->Get<CanvasGroup>()->alpha, 1);
    EXPECT_FALSE(panel->Find("loading")->Active());
  }
}

TEST_F(LeaderBoardsTest, WhoeverIsPassedStepsDownOnThePodium) {
  auto* podium = Instantiate(Load<Template>("leader-board-podium").Shared(), canvas)->Get<LeaderBoardPodium>();
  // A place counts as taken when its avatar is fully opaque; an empty or half faded one reads as a
  // dash.
  auto names = [&] {
    std::string all;
    for (int i = 0; i < 3; ++i)
      all += (podium->m_skeletonAvatars[i]->color.a == 1 ? podium->m_textNameTops[i]->text : "-") + " ";
    return all;
  };
  TopRankInfo list{15, {Row(1, 90), Row(2, 80), Row(3, 70, "Me")}, Row(3, 70, "Me")};
  podium->Show(list);
  RunSeconds(1);
  EXPECT_EQ(names(), "P1 P2 You ");
  // The player rises from third to first, so P1 and P2 each go down one place.
  podium->Reached(1);
  RunSeconds(5);
  EXPECT_EQ(names(), "You P1 P2 ");

  list.top_users.pop_back();  // a free place is taken at once
  podium->Show(list);
  RunSeconds(1);
  EXPECT_EQ(names(), "P1 P2 - ");
  podium->Reached(3);
  RunSeconds(0.3f);
  EXPECT_EQ(names(), "P1 P2 You ");
  // The places go from 1 to 3, so these ranks lie just outside on either side; the calls merely
  // have to return.
  for (int nowhere : {0, 4}) podium->Reached(nowhere);
}

TEST_F(LeaderBoardsTest, TheScoreIsCountedAndTheStarsLightUp) {
  *MainModel::leaderboardScore = {12, 3, 2, 95};
  Object* panel = Instantiate(Load<Template>("popup-leader-board-completed").Shared(), canvas)->Find("panel/score");
  auto texts = [&] {
    std::string all;
    for (const char* part : {"coins", "monsters", "star-points", "time-label", "time", "total"})
      all += panel->Find(part)->Get<TextView>()->text + " ";
    for (const char* star : {"star-1", "star-2", "star-3"})
      all += panel->Find(star)->Get<ImageView>()->grey ? '-' : '*';
    return all;
  };
  RunSeconds(0.5f);
  EXPECT_EQ(texts(), "0 0 0 01:35 0 0 ---");
  RunSeconds(4);
  // 12 coins and 3 monsters give 5 points each, 60 and 15; 2 stars give 500 each and the 95
  // seconds give 95, together 1170. The time label runs down from 01:35 while its points go up.
  // The two stars light up after the counting.
  EXPECT_EQ(texts(), "60 15 1000 00:00 95 1170 ---");
  RunSeconds(3);
  EXPECT_EQ(texts(), "60 15 1000 00:00 95 1170 **-");
  EXPECT_TRUE(panel->Parent()->Find("board/loading")->ActiveInHierarchy());
}

TEST_F(LeaderBoardsTest, WithoutAServerThereIsOnlyTheScore) {
  AskedAds* ads = AskedAds::Make();
  // With this off, PlayGame goes straight on to the ad instead of showing the level's board first.
  MainModel::hasLeaderBoardServer = false;
  Reach(1, 5);
  MainController::PlayGame(1, 5, PlayMode::Normal, true, false);
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_PLAY") << "the level begins at once";
  Object* panel = Instantiate(Load<Template>("popup-leader-board-completed").Shared(), canvas)->Find("panel");
  Steps(1);
  EXPECT_FALSE(panel->Find("board")->Active());
  const Bounds frame = panel->Get<Rect>()->WorldBounds(),
               total = panel->Find("score/total")->Get<Rect>()->WorldBounds();
  EXPECT_LT(frame.Min().x, total.Min().x);
  EXPECT_GT(frame.Max().x, total.Max().x);
}

TEST_F(LeaderBoardsTest, ReplayIsOfferedLateAndBeginsOnce) {
  AskedAds* ads = AskedAds::Make();
  Reach(2, 1);  // global level 23
  auto open = [&] {
    auto* popup = Instantiate(Load<Template>("popup-leader-board-completed").Shared(), canvas);
    Steps(1);
    return popup->Find("panel/score/buttons/replay");
  };
  EXPECT_FALSE(open()->Active());
  RemoteConfig::showReplayLeaderBoardCompleted = true;
  Object* replay = open();
  ASSERT_TRUE(replay->Active());
  // The open popup has already used the setting. It is static and would last beyond the test, so
  // it is put back here.
  RemoteConfig::showReplayLeaderBoardCompleted = false;
  // The replay has to take the level just finished, map level 5 of world 1 or number 15, and not
  // the one reached, 23.
  MainModel::levelResult->worldLevel = 1;
  MainModel::levelResult->mapLevel = 5;
  RaiseLog closed;
  closed.Watch(MainController::closePopupEvent, "closed");
  replay->Get<Button>()->Click();
  // The second click must neither ask for another ad nor close the popup again.
  replay->Get<Button>()->Click();
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_REPLAY_LB");
  EXPECT_EQ(MainModel::gameInfo->FakeLevel(), 15);
  RunSeconds(1);
  EXPECT_EQ(closed.Take(), "closed LeaderBoardCompleted\n");
}

TEST_F(LeaderBoardsTest, TheServersListComesBeforeTheLevelAndItsAnswerAfterIt) {
  Boards boards("");
  boards.Invite(30);
  LocalServer server([&](const LocalRequest& request) { return boards.Answer(request); });
  auto* client = NewObject("client")->Add<LeaderBoardManager>();
  LeaderBoardManager::api = client;
  client->BASE_URL = server.url;
  MainModel::hasLeaderBoardServer = true;
  auto waitFor = [&](auto done) {
    // Up to 3000 rounds of one step and 2 ms of sleep give the server at least 6 seconds of real
    // time.
    for (int i = 0; i < 3000 && !done(); ++i) Steps(1), usleep(2000);
    return done();
  };
  Reach(1, 5);
  MainController::PlayGame(1, 5, PlayMode::Normal, true, false);  // before the player is logged in
  client->Init();
  ASSERT_TRUE(waitFor([&] { return popups->GetInChildren<PopupLeaderBoardLevel>() != nullptr; }));
  auto* before = popups->GetInChildren<PopupLeaderBoardLevel>();
  Object* content = before->m_scrollRect->content;
  // Ten rows, the dots and the player make 12. With 30 invited players and no score yet, the
  // player comes last at rank 31.
  ASSERT_TRUE(waitFor([&] { return content->Children().size() == 12; }));
  auto* own = content->Child(11)->Get<ItemInfoUser>();
  EXPECT_TRUE(own->IsPlayer());
  EXPECT_EQ(own->Rank(), 31);
  Tap(before, "panel/close");
  RunSeconds(0.5f);

  MainController::UpdateLeaderBoard(15, 9000);
  ASSERT_TRUE(waitFor([&] { return client->GetNearbyRank(15).has_value(); }));
  MainController::OpenPopup(PopupType::LeaderBoardCompleted, false);
  ASSERT_TRUE(waitFor([&] { return popups->GetInChildren<PopupLeaderBoardCompleted>() != nullptr; }));
  auto* after = popups->GetInChildren<PopupLeaderBoardCompleted>();
  RunSeconds(12);
  ASSERT_FALSE(after->m_loading->Active());
  const auto rows = Rows(after->m_uiLeaderBoard->m_infiniteScroll->object);
  ASSERT_EQ(rows.size(), 5u);
  EXPECT_EQ(rows.front(), "1 You 9000");
}
