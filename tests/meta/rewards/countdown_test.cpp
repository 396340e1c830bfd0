/*
 * Checks a countdown whose start and length are kept as text in the store, so that it runs on by
 * the wall clock. The tests move a held clock, then call Left, which only looks, or Begin, which
 * starts a countdown but leaves a running one alone.
 */
#include "meta/rewards/countdown.h"

#include "support/wall_clock.h"
#include "support/world.h"

struct CountdownTest : WorldTest {
  HeldWallClock clock;
  Countdown spin{"start", "length", 43200};
};

TEST_F(CountdownTest, GoesOnWhileTheGameIsClosed) {
  clock.Set(-500);
  EXPECT_EQ(spin.Left(), 43200);
  clock.Set(0);
  EXPECT_EQ(spin.Begin(), 43200);  // asking alone didn't begin it
  clock.Set(43199);
  EXPECT_EQ(spin.Begin(), 1);
  clock.Set(50000);
  EXPECT_EQ(spin.Left(), -6800);
  spin.Forget();
  EXPECT_EQ(spin.Begin(), 43200);
}

TEST_F(CountdownTest, AClockThatWasPutBackKeepsNobodyWaiting) {
  clock.Set(365 * 86400.0);
  spin.Begin();
  clock.Set(0);
  // The stored start now lies a year ahead, so Begin starts over from the present.
  EXPECT_EQ(spin.Begin(), 43200);
  clock.Set(43200);
  EXPECT_EQ(spin.Left(), 0);
}

TEST_F(CountdownTest, ReadsWhatAnySaveHolds) {
  struct Row {
    const char *start, *length;
    double left;
  };
  // The held clock stands at 1700000000, so a start half a second earlier leaves 299.5 of 300. An
  // unreadable start counts as now, an unreadable length as 43200.
  for (const Row& row : {Row{"1699999999.5", "300", 299.5}, Row{"1699999999,5", "300,25", 299.75}, Row{"", "", 43200},
                         Row{"soon", "300", 300}, Row{"1699999990", "12x", 43190}, Row{"nan", "inf", 43200}}) {
    Store::SetText("start", row.start);
    Store::SetText("length", row.length);
    EXPECT_EQ(spin.Begin(), row.left) << row.start << ' ' << row.length;
    EXPECT_EQ(spin.Left(), row.left) << "read back";
  }
}

TEST_F(CountdownTest, ShowsEachSecondAndEndsOnce) {
  std::string shown;
  auto run = [&] {
    return RunForever(ICountDown(
        spin, [&shown](int seconds) { shown += std::to_string(seconds) + ' '; }, [&shown] { shown += "end"; }));
  };
  spin.length = 3;
  run();
  RunSeconds(5);
  EXPECT_EQ(std::exchange(shown, {}), "3 2 1 end");
  // At 10 the 3 seconds are long over, so the end comes at once, without a number before it.
  clock.Set(10);
  run();
  EXPECT_EQ(shown, "end");
}

TEST_F(CountdownTest, IsWrittenInDaysOrAsAClock) {
  // A million seconds are 11 days and 49600 seconds, of which 13 hours are whole.
  for (auto [seconds, text] : {std::pair{1'000'000, "11d 13h"}, {86400, "1d 0h"}, {86399, "23:59:59"}, {5, "00:00:05"}})
    EXPECT_EQ(DaysOrClock(seconds), text);
}
