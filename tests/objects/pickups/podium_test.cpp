/*
 * Checks when a podium asks for the leaderboard and what it shows of the answer. Each test puts a
 * podium at the origin while the ball waits far off at x = -19, then raises the manager's events
 * by hand. The log gathers the podium's requests, and Names turns its places into one string to
 * compare.
 */
#include "core/main_model.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "objects/level_objects.h"
#include "objects/pickups/object_stage.h"

struct PodiumTest : LevelObjectTest {
  PodiumTest() {
    RemoteConfig::levelShowLeaderBoard = 0;
    log.Watch(MainController::getTopUserEvent, "ask");
    PutBall({-19, 0});
  }
  ~PodiumTest() override { RemoteConfig::levelShowLeaderBoard = 10; }

  ObjectStage* Put() {
    auto* podium = LevelObjectTest::Put("podium", {0, 0})->Get<ObjectStage>();
    Steps(1);
    return podium;
  }
  static std::string Names(const ObjectStage* podium) {
    std::string names;
    for (const ObjectChampions* place : podium->m_champions)
      names += place->m_textName->object->Active() ? place->m_textName->text + place->m_skin->skin + ' ' : "- ";
    return names;
  }

  TopRankInfo list{10, {{"Ann", "12", "", 1, {0, 900}}, {"Bob", "5", "", 2, {0, 800}}}, RankInfo{"Bob"}};
  RaiseLog log;
};

TEST_F(PodiumTest, AsksAgainWhenTheBallComesUntilItHasAList) {
  auto* podium = Put();
  EXPECT_EQ(log.Take(), "ask 10\n");
  EXPECT_EQ(podium->m_skeletonStage->color.a, 0);
  // Both of the first two moves end near the podium, yet a visit adds just one request.
  for (int visit = 0; visit < 2; ++visit) {
    MoveBall({0, 1});
    MoveBall({1, 1});
    MoveBall({-19, 1});
  }
  EXPECT_EQ(log.Take(), "ask 10\nask 10\n");
  LeaderBoardManager::onUpdateTopUserEvent(list);
  RunSeconds(1.1f);
  EXPECT_EQ(podium->m_skeletonStage->color.a, 1);
  // Bob is the player's own entry in the list, so he reads as You and wears skin 1 instead of the
  // listed 5. Nobody is left for the third place.
  EXPECT_EQ(Names(podium), "Ann12 You1 - ");
  MoveBall({0, 1});
  EXPECT_EQ(log.Take(), "");
  LeaderBoardManager::fetchLoginUserEvent(TopRankInfo{10, {{"Eve"}}, {}});
  EXPECT_EQ(Names(podium), "Ann12 You1 - ") << "the first list counts";
}

TEST_F(PodiumTest, StaysHiddenWhereThereIsNoLeaderboard) {
  MainModel::InitGameInfo(0, 0, PlayMode::Normal);
  auto* podium = Put();
  LeaderBoardManager::onUpdateTopUserEvent(list);
  RunSeconds(1.1f);
  EXPECT_EQ(podium->m_skeletonStage->color.a, 0);
  EXPECT_EQ(Names(podium), "- - - ");
}
