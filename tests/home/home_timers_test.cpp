/*
 * Checks the countdowns and badges of the home buttons against a wall clock that the tests set by
 * hand. Each test prepares the model or the store, sets the clock in seconds from its start, and
 * opens the screen to read the labels. Where a screen stays open, it runs a little over a second
 * so that the label can refresh. Remaining times are the length of an offer less the time since it
 * began.
 */
#include "home/home_timers.h"
#include "core/main_model.h"

#include "core/main_controller.h"
#include "core/popups/popup_type.h"
#include "support/game.h"
#include "support/wall_clock.h"

struct HomeTimersTest : GameTest {
  HomeTimersTest() {
    MainModel::spinQuatity = 1;
    MainModel::eventCurrency = 0;
    MainModel::ramadanRewardChestClaimed.clear();
  }
  ~HomeTimersTest() override {
    RemoteConfig::runningEvent.clear();
    RemoteConfig::levelsShowRamadan = {"6", "8", "12"};
  }

  // A new visit of the home screen.
  void Open() {
    // Replaces the visit before, so tests can open repeatedly without closing.
    if (home) Destroy(home);
    home = Instantiate(Load<Template>("home").Shared());
    Steps(2);
  }
  Object* Part(const std::string& path) const { return home->Find("canvas/home-view/main-panel/" + path); }
  // What a button's label says; "-" for a hidden button.
  std::string Text(const std::string& button) const {
    return Part(button)->Active() ? Part(button + "/label/text")->Get<TextView>()->text : "-";
  }

  const std::string kSpin = "left-button-group/button-lucky-spin";
  const std::string kEventStore = "right-button-group/button-event-store";
  const std::string kRamadan = "right-button-group/button-event-ramadan";
  const std::string kSkinPack = "right-button-group/button-skin-pack";
  HeldWallClock clock;
  Object* home = nullptr;
};

TEST_F(HomeTimersTest, AFreeSpinComesBackTwelveHoursAfterItsUse) {
  Reach(0, 7);  // unlocked
  Open();
  EXPECT_EQ(Text(kSpin), "SPIN");
  MainController::UpdateSpin(-1);
  EXPECT_EQ(Text(kSpin), "12:00:00");
  RunSeconds(1.1f);
  EXPECT_EQ(Text(kSpin), "11:59:59");
  // Five seconds short of twelve hours after the use, which the label shows as 00:00:05.
  clock.Set(12 * 3600 - 5);
  Open();
  EXPECT_EQ(Text(kSpin), "00:00:05");
  RunSeconds(5.2f);
  EXPECT_EQ(Text(kSpin), "SPIN");
  EXPECT_EQ(MainModel::spinQuatity, 1);
  MainController::UpdateSpin(-1);
  // A second use starts a full twelve hours, not what was left of the first wait.
  EXPECT_EQ(Text(kSpin), "12:00:00");  // begun anew
}

TEST_F(HomeTimersTest, TheEventStoreClosesWithItsCurrency) {
  Open();
  EXPECT_EQ(Text(kEventStore), "-");
  RemoteConfig::runningEvent = "lanterns";
  Open();
  EXPECT_EQ(Text(kEventStore), "30d 0h");
  RemoteConfig::runningEvent.clear();
  // Currency in hand keeps the store open after the event has ended, until its thirty days are
  // over.
  MainController::UpdateEventCurrency(40);
  // 28 days less 3 hours have passed, so 30 days leave 2 days and 3 hours.
  clock.Set(28 * 86400 - 3 * 3600);
  Open();  // goes on without the event
  EXPECT_EQ(Text(kEventStore), "2d 3h");
  clock.Set(30 * 86400);
  Open();
  EXPECT_EQ(Text(kEventStore), "-");
  MainModel::SaveAllInfo();
  // Closing the store also takes the unspent 40, and the saved value shows it.
  EXPECT_EQ(Store::GetInt("event-currency"), 0);
  Open();
  EXPECT_EQ(Text(kEventStore), "-");
}

TEST_F(HomeTimersTest, TheRamadanButtonShowsOnceBehindItsFirstLevel) {
  struct Row {
    std::vector<std::string> levels;
    int level;
    const char* text;
  };
  // The button needs progress beyond the first listed level: 6 is not enough, 7 is. Spaces around
  // the number are accepted, while an empty list or a word gives no button.
  for (const Row& row : {Row{{"6", "8"}, 6, "-"}, Row{{" 6 "}, 7, "14d 0h"}, Row{{}, 7, "-"}, Row{{"soon"}, 7, "-"}}) {
    RemoteConfig::levelsShowRamadan = row.levels;
    Reach(0, row.level);
    Open();
    EXPECT_EQ(Text(kRamadan), row.text);
  }
  RemoteConfig::levelsShowRamadan = {"6"};
  progress->SaveRamadanPoint(0, 3);
  // With 3 points, the chest numbered 3 is the one still unclaimed. The notice stays until that
  // number is added.
  MainModel::ramadanRewardChestClaimed = {"-1", "0", "1", "2"};
  Open();
  EXPECT_FLOAT_EQ(Part(kRamadan + "/progress/fill")->Get<ImageView>()->fill, 0.1f);
  EXPECT_TRUE(Part(kRamadan + "/noti")->Active());
  MainModel::ramadanRewardChestClaimed.emplace_back("3");
  Open();
  EXPECT_FALSE(Part(kRamadan + "/noti")->Active());

  // One day past the fourteen. The end is remembered, so putting the clock back does not reopen
  // the event.
  clock.Set(15 * 86400);
  Open();
  EXPECT_EQ(Text(kRamadan), "-");
  clock.Set(0);
  Open();
  EXPECT_EQ(Text(kRamadan), "-") << "for good, whatever the clock says";
}

TEST_F(HomeTimersTest, TheSkinPackIsOfferedForItsHours) {
  Open();
  EXPECT_EQ(Text(kSkinPack), "-");
  MainModel::skinBundleSaveData.InitSkinBundle();
  // One hour of twelve is gone, which leaves 11:00:00.
  clock.Set(3600);
  Open();
  EXPECT_EQ(Text(kSkinPack), "11:00:00");
  clock.Set(12 * 3600);
  RunSeconds(1.1f);
  EXPECT_EQ(Text(kSkinPack), "-");
  clock.Set(0);
  Open();
  // The clock is back inside the offer, so only the purchase can hide the button. Closing the
  // popup updates it without waiting for a tick.
  MainModel::skinBundleSaveData.completed = true;  // bought in its popup
  MainController::ClosePopup(PopupType::SkinPack);
  EXPECT_EQ(Text(kSkinPack), "-");
}

TEST_F(HomeTimersTest, TheChestPaysOnlyAfterALevelHasBegunToFillIt) {
  const std::string kChest = "right-button-group/button-chest";
  auto noticed = [&] { return Part(kChest + "/noti")->Active(); };
  Open();
  // However late it is, a chest without a stored start time pays nothing.
  clock.Set(1e6);
  EXPECT_FALSE(HomeTimers::HasChestReward());
  RunSeconds(1.1f);
  EXPECT_EQ(Text(kChest), "Chest");
  EXPECT_FALSE(Store::Has("chest-start-time")) << "the home screen begins nothing";

  Store::SetText("chest-start-time", ToText(HeldWallClock::kStart));
  // The chest takes 300 seconds: 300 - 235 = 65, shown as 01:05, and at 301 it is ready.
  clock.Set(235);
  Open();
  EXPECT_FALSE(HomeTimers::HasChestReward());
  EXPECT_EQ(Text(kChest), "01:05");
  clock.Set(301);
  EXPECT_TRUE(HomeTimers::HasChestReward());
  RunSeconds(1.1f);
  EXPECT_EQ(Text(kChest), "Chest");
  EXPECT_TRUE(noticed());
  MainController::claimChestEvent();
  EXPECT_FALSE(HomeTimers::HasChestReward());
  EXPECT_FALSE(noticed());
}

TEST_F(HomeTimersTest, AClockThatWasPutBackHoldsNeitherTheChestNorTheSkinPack) {
  Reach(2, 5);
  clock.Set(365 * 86400.0);
  MainModel::skinBundleSaveData.InitSkinBundle();
  // Once the clock is put back, both starts lie a year ahead. Counting from them would hold the
  // rewards for that year, so the waits have to run from the time after the change.
  Store::SetText("chest-start-time", ToText(HeldWallClock::kStart + 365 * 86400.0));
  clock.Set(0);
  Open();
  clock.Set(301);
  EXPECT_TRUE(HomeTimers::HasChestReward());
  clock.Set(12 * 3600);
  RunSeconds(1.1f);
  EXPECT_EQ(Text(kSkinPack), "-");
}
