// The home screen with its own template.
#include "home/home_widgets.h"
#include "core/main_model.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "support/game.h"

struct HomeWidgetsTest : GameTest {
  ~HomeWidgetsTest() override {
    // The pretended network and these flags are global and would stop the game in later tests.
    PretendNetwork({});
    RemoteConfig::showNoInternet = false;
    MainModel::readyToCheckInternet = false;
  }

  void Open(int coins) {
    MainModel::totalCoin = coins;
    home = Instantiate(Load<Template>("home").Shared());
    Steps(2);
  }
  Object* Part(const char* path) const { return home->Find(std::string("canvas/") + path); }
  std::string Text(const char* path) const { return Part(path)->Get<TextView>()->text; }

  Object* home = nullptr;
};

TEST_F(HomeWidgetsTest, TheCoinBarCountsFromNothingToTheTotal) {
  Open(12345);
  RunSeconds(0.3f);
  EXPECT_NE(Text("wallet/coins/text"), GameUtils::CoinToString(12345));
  // This compares texts, not numbers. A count that begins with a digit from 1 to 9 sorts after
  // "0", which shows that counting has started.
  EXPECT_GT(Text("wallet/coins/text"), "0");
  RunSeconds(1);
  EXPECT_EQ(Text("wallet/coins/text"), GameUtils::CoinToString(12345));
}

TEST_F(HomeWidgetsTest, CoinsArriveInStepsUpToTheNewTotal) {
  struct Row {
    int coins;
    std::string steps;
  };
  Open(1000);
  RaiseLog raised;
  raised.Watch(MainController::updateCoinFakeEvent, "");
  // The coins arrive in at most ten steps here, and the last step lands on the total. Seven coins
  // come as 4 and 3, a hundred as ten tens, and none raise no step though the badge still reads
  // +0.
  for (const Row& row : {Row{0, ""}, Row{3, " 1003\n"}, Row{7, " 1004\n 1007\n"},
                         Row{100, " 1010\n 1020\n 1030\n 1040\n 1050\n 1060\n 1070\n 1080\n 1090\n 1100\n"}}) {
    // The total is put back for each row, so that the steps start from 1000 again.
    MainModel::totalCoin = 1000;
    MainController::BonusCoin(row.coins);
    EXPECT_EQ(Text("rewards/badges/coin/text-coin-value"), fmt::format("+{}", row.coins));
    RunSeconds(4);
    EXPECT_EQ(raised.Take(), row.steps);
    EXPECT_FALSE(Part("rewards/badges/coin")->Active());
    EXPECT_TRUE(Part("rewards/flying")->Children().empty());
  }
}

TEST_F(HomeWidgetsTest, HeartsAreCountedOneByOne) {
  Open(0);
  MainModel::totalHeart = 2;
  RaiseLog raised;
  raised.Watch(MainController::updateHeartEvent, "");
  MainController::BonusHeart(3);
  RunSeconds(3);
  EXPECT_EQ(raised.Take(), " 3\n 4\n 5\n");
  EXPECT_EQ(Text("wallet/hearts/text"), "5");
}

TEST_F(HomeWidgetsTest, EverySkinOfAVisitIsPresented) {
  Open(0);
  Object* ball = Part("rewards/skin/ball");
  // The size is taken before the first showing. The second skin must appear at the same size, so
  // nothing of the first animation may remain.
  const Vec2 size = ball->LocalScale();
  for (const char* skin : {"2", "3"}) {
    MainController::bonusSkinEvent(skin);
    RunSeconds(2);
    EXPECT_TRUE(ball->ActiveInHierarchy());
    EXPECT_TRUE(Part("rewards/skin/light")->ActiveInHierarchy());
    EXPECT_EQ(ball->Get<FigureView>()->skin, skin);
    EXPECT_EQ(ball->LocalScale(), size);
    EXPECT_NEAR(ball->Get<Rect>()->Anchored().y, 0, 1);
    RunSeconds(2);
    EXPECT_FALSE(Part("rewards/skin")->Active());
  }
}

TEST_F(HomeWidgetsTest, AMissingConnectionStopsTheGameUntilItIsBack) {
  RemoteConfig::showNoInternet = true;
  PretendNetwork(false);
  Open(0);
  EXPECT_EQ(Time::Scale(), 1);  // a scene transition still runs
  // Being offline stops nothing until this flag is set.
  MainModel::readyToCheckInternet = true;
  RunSeconds(5.1f);
  EXPECT_TRUE(Part("connection/cover")->Active());
  EXPECT_EQ(Time::Scale(), 0);
  PretendNetwork(true);
  {
    TimeHold pause = TimeHold::Now();
    // The time scale is 0 here, yet the check still notices the connection, so it cannot depend on
    // scaled time.
    RunSeconds(5.1f);
    EXPECT_FALSE(Part("connection/cover")->Active());
    // The pause holds time as well. The connection gives up only its own hold, and time runs again
    // once the pause leaves its scope.
    EXPECT_EQ(Time::Scale(), 0);
  }
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(HomeWidgetsTest, TheBallShowsAMoodNowAndThenUnlessToldOtherwise) {
  Open(0);
  auto* ball = Part("home-view")->GetInChildren<BallUi>();
  auto* figure = ball->Get<FigureView>();
  EXPECT_EQ(figure->ClipOn(0), "1_idle_inhome");
  RunSeconds(5.1f);
  EXPECT_NE(figure->ClipOn(0), "1_idle_inhome");
  RunSeconds(4.8f);
  EXPECT_EQ(figure->ClipOn(0), "1_idle_inhome");
  ball->SetAnimation("4_sad");
  // Longer than the wait before the first mood, so a mood still due would have replaced the sad
  // one.
  RunSeconds(6);
  EXPECT_EQ(figure->ClipOn(0), "4_sad");
}

TEST_F(HomeWidgetsTest, TheLoadingCoverShowsOneLookAndGoesByItself) {
  Object* loading = Make(R"({
    "components": [{"class": "CircleLoading", "m_fader": "fader"}],
    "children": [{"name": "fader", "active": false, "children": [{"name": "a"}, {"name": "b"}]}]
  })");
  Object* fader = loading->Find("fader");
  auto shown = [fader] {
    std::string names;
    for (Object* look : fader->Children())
      if (look->ActiveInHierarchy()) names += look->name;
    return names;
  };
  struct Row {
    int index;
    const char* look;
  };
  // Index 7 matches neither look, so the cover comes up with none shown.
  for (const Row& row : {Row{0, "a"}, Row{1, "b"}, Row{7, ""}}) {
    MainController::ActiveLoading(true, row.index);
    EXPECT_EQ(shown(), row.look);
    RunSeconds(3);
  }
  // Nine seconds have passed since the first call but only three since the last, so each call
  // starts the wait afresh. It ends within 5.1 seconds.
  EXPECT_TRUE(fader->Active());
  RunSeconds(2.1f);
  EXPECT_FALSE(fader->Active());
}
