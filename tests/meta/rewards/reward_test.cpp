/*
 * Checks how a reward of each kind is added to the player's possessions, and how a day written to
 * the store is compared with the present one. The first test pays one kind after another into the
 * static model and compares all the amounts each time. The second sets the wall clock and a stored
 * text, asks whether that text means today, and looks at whether it was kept.
 */
#include "meta/rewards/reward.h"
#include "core/main_model.h"

#include "core/main_controller.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/day_stamp.h"
#include "support/game.h"
#include "support/wall_clock.h"

using RewardTest = GameTest;

TEST_F(RewardTest, EachKindReachesThePlayer) {
  auto owned = [] {
    return fmt::format("{} {} {} {} {} {}", MainModel::totalCoin, MainModel::totalHeart, MainModel::totalAdsToken,
                       PlayerPrefController::GetBoosterAmount(BoosterType::Magnet),
                       PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion),
                       int(MainModel::IsSkinUnlock("5")));
  };
  MainModel::totalCoin = MainModel::totalHeart = MainModel::totalAdsToken = 0;
  MainModel::unlockSkins = {"1"};
  RaiseLog presented;
  presented.Watch(MainController::bonusSkinEvent, "skin");
  EXPECT_EQ(owned(), "0 0 0 0 0 0");
  // The amounts add up from row to row, so a kind that went to the wrong place would show in two
  // columns.
  for (const auto& [reward, after] : {std::pair{Reward{RewardType::Coin, 500}, "500 0 0 0 0 0"},
                                      {{RewardType::Heart, 2}, "500 2 0 0 0 0"},
                                      {{RewardType::AdsToken, 3}, "500 2 3 0 0 0"},
                                      {{RewardType::Magnet, 4}, "500 2 3 4 0 0"},
                                      {{RewardType::GoldPotion, 5}, "500 2 3 4 5 0"},
                                      {{RewardType::Skin, 1, "5"}, "500 2 3 4 5 1"}}) {
    PayReward(reward);
    EXPECT_EQ(owned(), after);
  }
  // A skin is given silently by default. Only the presented way raises the event, here even for a
  // skin already owned.
  EXPECT_EQ(presented.Take(), "");
  PayReward({RewardType::Skin, 1, "5"}, SkinGift::Presented);
  EXPECT_EQ(presented.Take(), "skin 5\n");
}

TEST_F(RewardTest, ADayEndsAtMidnight) {
  struct Row {
    const char* stored;
    CalendarDay today;
    bool wasToday, kept;
  };
  // The second argument is the answer for a text that can't be read, which is then removed; an
  // empty one means no. Month and day need two digits, so "1/1/2026" is unreadable. 30 February
  // would roll over to 2 March, the day set in that row, yet it is dropped and not taken for a
  // date.
  for (const Row& row : {Row{"", {2026, 1, 1}, false, false},
                         {"01/01/2026", {2026, 1, 1}, true, true},
                         {"12/31/2025", {2026, 1, 1}, false, true},
                         {"01/01/2025", {2026, 1, 1}, false, true},
                         {"1/1/2026", {2026, 1, 1}, true, false},
                         {"13/45/2026", {2026, 1, 1}, true, false},
                         {"02/30/2026", {2026, 3, 2}, true, false},
                         {"soon", {2026, 1, 1}, true, false}}) {
    WallClock::SetForTest(WallClock::FromDay(row.today), 0);
    Store::SetText("day", row.stored);
    EXPECT_EQ(StampedToday("day", true), row.wasToday) << row.stored;
    EXPECT_EQ(!Store::GetText("day").empty(), row.kept) << row.stored;
  }
  StampToday("day");
  // Asked with false this time, so the yes must come from the stamp itself.
  EXPECT_TRUE(StampedToday("day", false));
  WallClock::ResetForTest();
}
