/*
 * Checks the daily reward popup: the seven gifts, their doubling by a video, and the five chests
 * for days of visiting. A test sets the day on the wall clock, opens the popup anew, clicks, and
 * compares the player's possessions. These live in the static model and add up from row to row,
 * while each Open destroys the popup before it, so nothing taken from an older popup may be used
 * after it.
 */
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/save/data_key.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/popup_daily_reward.h"
#include "support/ads.h"
#include "support/game.h"

struct DailyRewardTest : GameTest {
  DailyRewardTest() {
    // The clock must stand before a popup opens. Day 0 is 29 December 2025, so day 3 is already in
    // the next year and the rows also cross a change of year.
    Day(0);
    MainModel::totalCoin = MainModel::totalHeart = MainModel::eventCurrency = 0;
    MainModel::dailyRewardChestClaimed.clear();
    MainModel::dailyRewardSkinChoosen = "-1";
    MainModel::unlockSkins = {"1"};
    // The gifts include currency for a running event, the last number in Owned.
    RemoteConfig::runningEvent = "lanterns";
  }
  ~DailyRewardTest() override {
    RemoteConfig::runningEvent = "";
    WallClock::ResetForTest();
  }

  static void Day(int number, int hour = 12) {
    WallClock::SetForTest(WallClock::FromDay({2025, 12, 29}) + (number * 24 + hour) * 3600 * kTicksPerSecond, 0);
  }
  PopupDailyReward* Open() {
    if (popup) Destroy(popup->object);
    popup = Instantiate(Load<Template>("popup-daily-reward").Shared(), canvas)->Get<PopupDailyReward>();
    Steps(2);
    return popup;
  }
  static std::string Owned() {
    return fmt::format("{} {} {} {}", MainModel::totalCoin, MainModel::totalHeart,
                       PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion), MainModel::eventCurrency);
  }
  // Of each day: taken, for today or still locked.
  std::string Days() const {
    std::string days;
    // A check mark wins over a lock: 'x' is taken, '.' is locked and 'o' is the gift for today.
    for (Object* cell : popup->m_days)
      days += cell->Find("check")->Active() ? 'x' : cell->Find("lock")->Active() ? '.' : 'o';
    return days;
  }

  AskedAds* ads = AskedAds::Make();
  Object* canvas = NewObject("canvas")->Add<Canvas>()->object;
  Ref<PopupDailyReward> popup;
};

TEST_F(DailyRewardTest, EachDayGivesItsGiftAndOnceMoreForAVideo) {
  struct Row {
    const char *before, *after, *owned, *doubled;
  };
  int day = 0;
  // Each row goes on from the one before: day 1 gives 500 coins and 5 of the event's currency, and
  // the video the same again. The eighth day starts a new round with the first gift.
  for (const Row& row : {Row{"o......", "x......", "500 0 0 5", "1000 0 0 10"},
                         {"xo.....", "xx.....", "1000 0 1 10", "1000 0 2 10"},
                         {"xxo....", "xxx....", "1500 0 2 20", "2000 0 2 30"},
                         {"xxxo...", "xxxx...", "2500 0 2 45", "3000 0 2 60"},
                         {"xxxxo..", "xxxxx..", "3000 1 2 60", "3000 2 2 60"},
                         {"xxxxxo.", "xxxxxx.", "3500 2 2 80", "4000 2 2 100"},
                         {"xxxxxxo", "xxxxxxx", "5000 3 2 120", "6000 4 2 140"},
                         {"o......", "x......", "6500 4 2 145", "7000 4 2 150"}}) {
    Day(day++);
    Open();
    EXPECT_EQ(Days(), row.before);
    Open();  // just looking changes nothing
    EXPECT_EQ(Days(), row.before);
    popup->ClaimOnclick();
    // A second click on the same day must give nothing.
    popup->ClaimOnclick();
    EXPECT_EQ(Days(), row.after);
    EXPECT_EQ(Owned(), row.owned);
    popup->ClaimX2Onclick();
    EXPECT_EQ(ads->Take(), "WATCH_AD_DAILY_REWARD_X2");
    ads->Pay();
    // Claiming the double again after the video has paid must give nothing more.
    MainController::ClaimX2DailyReward();
    EXPECT_EQ(Owned(), row.doubled);
    EXPECT_FALSE(PopupDailyReward::hasDailyReward());
  }
}

TEST_F(DailyRewardTest, NoThanksStandsOnlyBesideTheOffer) {
  for (bool quick : {false, true}) {
    // The bool serves as the day number, 0 and then 1, so that the second round has a fresh gift
    // to claim.
    Day(quick);
    Open()->ClaimOnclick();
    if (!quick) RunSeconds(3);
    EXPECT_EQ(popup->m_buttonNothanks->Active(), !quick);
    popup->ClaimX2Onclick();
    ads->Pay();
    // Time enough for the delayed button to appear, which it must not do once the offer has been
    // taken.
    RunSeconds(3);
    EXPECT_FALSE(popup->m_buttonNothanks->Active());
    EXPECT_TRUE(popup->m_textTomorrow->Active());
  }
}

TEST_F(DailyRewardTest, ANewDayBeginsAtMidnight) {
  // It is 23:00, and the first gift is due although the date is day 2, since the round goes by
  // gifts taken.
  Day(2, 23);
  Open()->ClaimOnclick();
  popup->ClaimX2Onclick();
  Day(3, 0);
  ads->Pay();  // the video ends after midnight; the new day's gift stays
  EXPECT_TRUE(PopupDailyReward::hasDailyReward());
  EXPECT_EQ(Days(), "xo.....");
  // The video doubled the first gift, 500 + 500 and 5 + 5, and not the second one, which was
  // already due.
  EXPECT_EQ(Owned(), "1000 0 0 10");
}

TEST_F(DailyRewardTest, ChestsOpenAfterSomeDaysAndBeginAnew) {
  struct Row {
    int day, chest;  // the chest that opens then
    const char* owned;
  };
  // Together the rows visit each day from 0 to 9. No daily gift is claimed, so the possessions
  // come from the chests alone: 200 coins, 2 hearts, a potion, 1000 coins and a skin.
  for (auto [day, chest, owned] :
       {Row{1, 0, "200 0 0 0"}, {3, 1, "200 2 0 0"}, {5, 2, "200 2 1 0"}, {7, 3, "1200 2 1 0"}, {9, 4, "1200 2 1 0"}}) {
    Day(day - 1);
    Open();
    popup->m_chests[chest]->OnClick();  // shows what is inside
    EXPECT_TRUE(popup->m_chests[chest]->m_rewardPreview->Active());
    popup->PointerDown();
    EXPECT_FALSE(popup->m_chests[chest]->m_rewardPreview->Active());
    Day(day);
    Open();
    // Looking twice on one day doesn't count as two days, or the next chest would already be open
    // at its preview.
    Open();
    popup->m_chests[chest]->OnClick();
    Open();  // closed before the lid was up: the chest waits
    popup->m_chests[chest]->OnClick();
    // Clicks while the lid rises, and one after it, must not pay again.
    popup->m_chests[chest]->OnClick();
    RunSeconds(1);
    popup->m_chests[chest]->OnClick();
    RunSeconds(1);
    EXPECT_EQ(Owned(), owned);
  }
  EXPECT_TRUE(MainModel::IsSkinUnlock("5"));
  // With the last chest emptied the round begins again: the chests are shut and the bar is empty.
  for (auto& chest : popup->m_chests) EXPECT_FALSE(chest->Opened());
  EXPECT_EQ(popup->m_processImage->fill, 0);
  EXPECT_EQ(popup->m_chests[4]->m_rewardType, RewardType::GoldPotion);  // every premium skin is owned
}

TEST_F(DailyRewardTest, ThePromisedSkinStaysUnlessItIsGotElsewhere) {
  MainModel::LoadConfig(R"({"premium_skins": [{"skin": "5"}, {"skin": "6"}, {"skin": "8"}]})");
  // Copied, because the next Open destroys the popup that holds it.
  const std::string promised = Open()->m_chests[4]->m_skin;
  for (int visit = 0; visit < 10; ++visit) EXPECT_EQ(Open()->m_chests[4]->m_skin, promised);
  MainModel::BuySkin(promised);
  EXPECT_FALSE(MainModel::IsSkinUnlock(Open()->m_chests[4]->m_skin));
}
