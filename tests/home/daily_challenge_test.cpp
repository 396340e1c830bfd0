// The daily challenge's levels and its chest, on the home screen with its own template.
#include "core/main_controller.h"
#include "core/main_model.h"
#include "home/main_scene.h"
#include "support/ads.h"
#include "support/game.h"

struct DailyChallengeTest : GameTest {
  DailyChallengeTest() {
    // Every world gets the same level, so the tests don't depend on which one the challenge picks.
    for (auto& world : progress->config.worlds) world.levelPrefab = "level-hills";
    MainModel::dailyChallengeInfo.emplace(1);
    MainModel::totalCoin = 0;
    AskedAds::Make();
    raised.Watch(MainController::noticeEvent, "notice");
    raised.Watch(MainController::unlockSkinHomeEvent, "skin");
  }
  // A test may have set the clock, which would otherwise stay that way for the tests that follow.
  ~DailyChallengeTest() override { WallClock::ResetForTest(); }

  // That many levels are won, with these stars in all.
  void Open(int level, int stars) {
    auto& challenge = *MainModel::dailyChallengeInfo;
    // The stars are dealt out three at a time from the first level on: 8 stars over 3 levels
    // become 3, 3 and 2. More than three per level can't be placed, so 30 stars need at least 10
    // levels.
    for (int i = 0; i < level; ++i) {
      challenge.UpdateStarCollected(i, std::min(stars, 3));
      challenge.ProgressLevel();
      stars = std::max(stars - 3, 0);
    }
    home = Instantiate(Load<Template>("home").Shared());
    Steps(3);
    MainController::SceneReady(SceneType::Home);
    Show(HomeSceneState::DailyChallenge);
  }
  void Show(HomeSceneState state) {
    home->Find("canvas")->Get<MainScene>()->SetSceneState(state);
    Steps(5);
  }
  Object* Part(const std::string& path) const { return home->Find("canvas/daily-challenge/panel/" + path); }
  Object* Level(int index) const { return Part("levels")->Child(index); }
  void Tap(const Object* button) const { button->Get<Button>()->Tapped(); }
  static int Started() {  // the level on its way, -1 for none
    // Taking the info out leaves null behind, so a start is reported once and a later call sees
    // only a new one.
    const auto info = std::exchange(MainModel::gameInfo, nullptr);
    return info && info->playMode == PlayMode::DailyChallenge && info->world == 1 ? info->level : -1;
  }

  Object* home = nullptr;
  RaiseLog raised;
};

TEST_F(DailyChallengeTest, ShowsItsTwelveLevels) {
  Open(3, 8);
  // Each level becomes one piece of text: its label, "locked" for a grey island, "ball" for the
  // level to play, and a star or a dash for each visible star.
  std::string looks;
  for (Object* level : Part("levels")->Children()) {
    looks += level->Find("text")->Get<TextView>()->text;
    if (level->Find("island")->Get<ImageView>()->grey) looks += " locked";
    if (level->Find("ball")->Active()) looks += " ball";
    for (Object* star : level->Find("stars")->Children())
      if (star->ActiveInHierarchy()) looks += star->Get<ImageView>()->grey ? '-' : '*';
    looks += '/';
  }
  EXPECT_EQ(looks,
            "1***/2***/3**-/4 ball---/5 locked/6 locked/7 locked/8 locked/9 locked/10 locked/11 locked/12 locked/");
  EXPECT_EQ(Part("prize/bar/text")->Get<TextView>()->text, "8/30");
  Show(HomeSceneState::Home);
  Show(HomeSceneState::DailyChallenge);
  // Opening the screen a second time must not add the levels again.
  EXPECT_EQ(Part("levels")->Children().size(), 12u);
}

TEST_F(DailyChallengeTest, StartsOneLevelOnly) {
  Open(3, 9);
  // Index 5 is the sixth level. With three won only the fourth is open, so this tap does nothing.
  Tap(Level(5));
  RunSeconds(0.6f);
  EXPECT_EQ(Started(), -1);
  Tap(Level(1));
  RunSeconds(0.3f);
  // The first tap already has its start under way, and neither another level nor the play button
  // may replace it.
  Tap(Level(2));
  Tap(Part("play"));
  EXPECT_EQ(Started(), -1);
  RunSeconds(0.3f);
  EXPECT_EQ(Started(), 1);
}

TEST_F(DailyChallengeTest, WhoGoesBackInTimePlaysNothing) {
  Open(3, 9);
  Tap(Level(1));
  RunSeconds(0.2f);
  // The start takes more than 0.3 s, so going back after 0.2 s still calls it off.
  Tap(Part("back"));
  RunSeconds(1);
  EXPECT_EQ(Started(), -1);
  EXPECT_TRUE(home->Find("canvas")->Get<MainScene>()->Ready());
  Show(HomeSceneState::DailyChallenge);
  Tap(Part("play"));
  // Play starts the first level not yet won, index 3, and does so without the delay of a level's
  // own button.
  EXPECT_EQ(Started(), 3);
}

TEST_F(DailyChallengeTest, TheChestOpensForThirtyStarsInTwelveLevels) {
  struct Row {
    int levels, stars;
    EventState state;
    const char* raised;
  };
  // In turn: one star short, the event still running, the reward already taken, and a chest that
  // opens and gives the skin.
  for (const Row& row : {Row{12, 29, EventState::Reward, "notice Collect 30 stars to claim this reward!\n"},
                         Row{10, 30, EventState::Running, ""},
                         Row{12, 30, EventState::None, "notice Event ended!\n See you tomorrow!\n"},
                         Row{12, 36, EventState::Reward, "skin 5\n"}}) {
    MainModel::dailyChallengeInfo.emplace(1);
    Open(row.levels, row.stars);
    // Set after opening the screen, so the row's state is the one the tap meets.
    MainModel::dailyChallengeInfo->m_eventState = row.state;
    Tap(Part("prize"));
    RunSeconds(1);
    EXPECT_EQ(raised.Take(), row.raised) << row.levels << ' ' << row.stars;
    // The last row alone keeps its home screen, since the taps after the loop try the opened chest
    // again.
    if (row.state != EventState::Reward || row.stars < 30) {
      Destroy(home);
      Steps(1);
    }
  }
  EXPECT_TRUE(MainModel::IsSkinUnlock("5"));
  Tap(Part("prize"));
  EXPECT_EQ(raised.Take(), "notice Reward collected!\n See you tomorrow!\n");
}

TEST_F(DailyChallengeTest, TheChestPaysCoinsToWhoOwnsItsSkins) {
  // The skin from the chest is owned beforehand, so coins are paid and no skin is announced.
  MainModel::BuySkin("5");
  Open(12, 36);
  Tap(Part("prize"));
  RunSeconds(1);
  EXPECT_EQ(MainModel::totalCoin, 5000);
  EXPECT_EQ(raised.Take(), "");
}

TEST_F(DailyChallengeTest, CountsItsTimeDownToTheEnd) {
  const Ticks start = MainModel::dailyChallengeInfo->m_startTime;
  // The event lasts 20 hours from its start, so the clock is set to that end minus the seconds
  // left. 3723 s are 1 hour, 2 minutes and 3 seconds, shown without leading zeros.
  auto setLeft = [start](int seconds) { WallClock::SetForTest(start + (20 * 3600 - seconds) * kTicksPerSecond, 0); };
  setLeft(3723);
  Open(0, 0);
  EXPECT_EQ(Part("timer/text")->Get<TextView>()->text, "1:2:3");
  setLeft(0);
  // A little over a second passes, so that the text is refreshed after the clock has moved.
  RunSeconds(1.1f);
  EXPECT_EQ(Part("timer/text")->Get<TextView>()->text, "Finished");
  EXPECT_TRUE(MainModel::dailyChallengeInfo->EventEnded());
  // A time before the start counts as ended too, so setting the clock back wins no extra time.
  WallClock::SetForTest(start - 365 * 86400 * kTicksPerSecond, 0);
  EXPECT_TRUE(MainModel::dailyChallengeInfo->DailyChallengeEnded()) << "the clock was put back";
}

TEST_F(DailyChallengeTest, ALevelBehindTheTwelfthHasNoStars) {
  // Levels count from 0, so index 12 is the thirteenth and its stars must be ignored.
  MainModel::dailyChallengeInfo->UpdateStarCollected(12, 3);
  EXPECT_EQ(MainModel::dailyChallengeInfo->TotalStars(), 0);
}
