/*
 * Checks that game time stands while anything holds it, how real time differs, and how the wall
 * clock counts days. Holds are taken by components, a task and a plain variable, then released in
 * every order.
 */
#include "support/world.h"

namespace {
class Panel : public Component {
 public:
  TimeHold hold;
  // Nothing here lets go again: deactivating or destroying the panel has to release the hold.
  void Enabled() override { hold = TimeHold(this); }
};
COMPONENT(Panel, Component) {}

Task HitStop(float seconds) {
  // Lives as long as the task. The wait is in real seconds, since game seconds would stand still
  // under this very hold.
  TimeHold hold = TimeHold::Now();
  co_await RealSeconds(seconds);
}
}  // namespace

using TimeTest = WorldTest;

TEST_F(TimeTest, TimeRunsExactlyWhenNoHoldIsLeft) {
  // Sorted, so that next_permutation goes through all 24 orders.
  std::vector<int> order{0, 1, 2, 3};
  do {
    Object* paused = NewObject("pause");
    paused->Add<Panel>();
    Object* destroyed = NewObject("destroyed");
    destroyed->Add<Panel>();
    TaskHandle hitStop = RunForever(HitStop(100));
    TimeHold ad = TimeHold::Now();
    // The second release of the same hold must not count against another one.
    std::function<void()> release[] = {[&] { paused->SetActive(false); }, [&] { Destroy(destroyed); },
                                       [&] { hitStop.Stop(); }, [&] { ad.Release(), ad.Release(); }};
    float before = Time::Now();
    for (int next : order) {
      Steps(1);
      EXPECT_EQ(Time::Now(), before);
      EXPECT_EQ(Time::Delta(), 0);
      release[next]();
    }
    Steps(2);  // a destroy takes effect at the end of its frame
    EXPECT_GT(Time::Now(), before);
    Destroy(paused);
  } while (std::next_permutation(order.begin(), order.end()));
}

TEST_F(TimeTest, ALongFrameIsCutForTheGameAlone) {
  float game = Time::Now();
  double real = Time::RealNow();
  Steps(1, 3);
  EXPECT_FLOAT_EQ(Time::Now() - game, kLongestFrame);
  EXPECT_DOUBLE_EQ(Time::RealNow() - real, 3);
}

TEST(WallClock, CountsDaysAndTicksAcrossLeapYears) {
  Ticks leapDay = WallClock::FromDay({2024, 2, 29});
  EXPECT_EQ(leapDay, 638447616000000000);
  EXPECT_EQ(WallClock::DayOf(leapDay + 86400 * kTicksPerSecond), (CalendarDay{2024, 3, 1}));
  // One tick before midnight is still the day before.
  EXPECT_EQ(WallClock::DayStamp(leapDay - 1), "02/28/2024");

  WallClock::SetForTest(leapDay, 7 * 3600 * kTicksPerSecond);
  EXPECT_EQ(WallClock::Local() - WallClock::Utc(), 7 * 3600 * kTicksPerSecond);
  EXPECT_EQ(WallClock::UnixSeconds(), 1709164800);
  WallClock::ResetForTest();
}
