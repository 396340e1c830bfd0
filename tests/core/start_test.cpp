// The game's own scenes from the start on, as a player sees them.
#include <chrono>
#include <thread>

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/start/game_scene_manager.h"
#include "play/level/level_trial.h"
#include "support/world.h"

struct StartTest : WorldTest {
  StartTest() {
    // A static field, so the destructor sets it back to true for the tests that follow.
    RemoteConfig::forcePlayBegin = false;
    Object* listener = NewObject("listener");
    // The subscription hangs on a component of this object, which has to outlive the boot scene
    // and those after it for their names to be noted.
    KeepAcrossScenes(listener);
    MainController::readySceneEvent.Listen(listener->Add<Rect>(),
                                           [this](SceneType type) { (scenes += EnumName(type)) += ' '; });
    ReplaceScene(Load<Template>("boot").Shared());
  }
  ~StartTest() override { RemoteConfig::forcePlayBegin = true; }

  std::string scenes;  // that got ready
};

TEST_F(StartTest, LeadsHomeAfterFiveSeconds) {
  int errors = LogCount(LogLevel::Error);
  // Stops just short of the five seconds to show that nothing is ready early; the two seconds
  // after it leave room for home to load.
  RunSeconds(4.8f);
  EXPECT_EQ(scenes, "");
  RunSeconds(2);
  EXPECT_EQ(scenes, "Home ");
  EXPECT_EQ(RemoteConfig::dailyChallengeConfig.worlds, (std::vector{3, 2, 1, 0}));
  EXPECT_EQ(LogCount(LogLevel::Error), errors);
}

TEST_F(StartTest, ANoticeComesDownFromTheTopForAMoment) {
  RunSeconds(7);
  Object* notice = FindObject("notice")->Find("content");
  MainController::ShowNotice("Not enough coins");
  RunSeconds(1);
  Bounds screen = Canvas::Root()->Get<Rect>()->WorldBounds(), shown = notice->Get<Rect>()->WorldBounds();
  EXPECT_LT(shown.Max().y, screen.Max().y);
  // half.y is half the screen's height, so half of that is a quarter: on a screen 800 high the
  // notice's lower edge must lie within 200 of the top.
  EXPECT_GT(shown.Min().y, screen.Max().y - screen.half.y / 2);
  RunSeconds(3);
  EXPECT_FALSE(notice->Active());
}

TEST_F(StartTest, ALevelThatCannotOpenLeadsHomeAgain) {
  RunSeconds(7);
  // A scene name that leads nowhere makes the opening fail; the second "Home " in the log is the
  // way back.
  GameSceneManager::Instance->m_game = "no-such-scene";
  MainController::PlayGame(0, 0, PlayMode::Normal, false, false);
  RunSeconds(5);
  EXPECT_EQ(scenes, "Home Home ");
  EXPECT_FALSE(app.Ended());
}

TEST_F(StartTest, ALevelWithALeaderBoardStartsFromThere) {
  RunSeconds(7);
  MainModel::hasLeaderBoardServer = true;
  // With the threshold at 0 and a server at hand, PlayGame brings up the leader board's popup, and
  // the Game scene gets ready only after its play button is clicked.
  RemoteConfig::levelShowLeaderBoard = 0;
  MainController::PlayGame(0, 1, PlayMode::Normal, true, false);
  RunSeconds(5);
  // The popup already stands, so the static fields can be put back before the button is clicked.
  RemoteConfig::levelShowLeaderBoard = 10;
  MainModel::hasLeaderBoardServer = false;
  EXPECT_EQ(scenes, "Home ");
  FindObject("popup-leader-board-level")->Find("panel/play")->Get<Button>()->Click();
  RunSeconds(5);
  EXPECT_EQ(scenes, "Home Game ");
}

// Its first contacts bring it in: whatever shows before that is another world's.
TEST_F(StartTest, TheBarsOpenOnTheLevelsOwnScenery) {
  std::string shown;
  Object* listener = NewObject("listener");
  KeepAcrossScenes(listener);
  MainController::sceneTransitionEvent.Listen(listener->Add<Rect>(), [&](bool isOpen, auto) {
    if (!isOpen) return;
    // Notes every background present at the moment of opening; one left over from another world
    // would add its name and fail the comparison.
    for (auto* group : FindAll<SortingGroup>())
      if (group->object->name.starts_with("background")) (shown += group->object->name) += ' ';
  });
  auto scenery = LoadLater<Template>("background-winter");  // from its bundle, which takes real time
  // Steps pass faster than real time, so each round also sleeps a millisecond to let the loading
  // get on. The handle is held until the test ends, which keeps the scenery loaded for the level.
  while (!scenery.Ready()) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  // Transitions during the wait above may have left names here, and only the level's own opening
  // counts.
  shown.clear();
  ASSERT_TRUE(LevelTrial::Start(app, "level-w3-10_bonus"));
  RunSeconds(1);
  EXPECT_EQ(shown, "background-winter ");
}

// For who builds levels: the second one, a bonus, is no row of a map.
class LevelTrialTest : public StartTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(, LevelTrialTest, testing::Values("level-w1-3", "level-extra-1"));

TEST_P(LevelTrialTest, OpensTheLevelAtOnce) {
  EXPECT_TRUE(LevelTrial::Start(app, GetParam()));
  // Far below the five seconds that the way through boot takes; the log without "Home " shows that
  // home was skipped.
  EXPECT_LT(Time::Now(), 2);
  RunSeconds(1);
  EXPECT_EQ(scenes, "Game ");
  EXPECT_NE(FindObject(GetParam()), nullptr);
}
