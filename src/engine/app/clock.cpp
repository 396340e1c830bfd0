/*
 * Keeps the time of the game, real time and the calendar. BeginFrame adds a frame to both sums,
 * but while a hold stands the scale is 0 and only real time goes on. A hold is shared by its
 * TimeHold and the list here, so it can end from either side. Calendar times are ticks since the
 * first day of year 1, in UTC or with the local offset added.
 */
#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>
#include <vector>

#include <fmt/format.h>

#include "engine/app/modules.h"
#include "engine/app/time.h"

struct HoldState {
  const Component* holder;
  // Turns false when the hold leaves the list, which is how a TimeHold learns that its holder's
  // end or a Reset has ended it.
  bool holding = true;
};

namespace {

struct {
  double game = 0, real = 0;
  float delta = 0, realDelta = 0;
  int frames = 0, steps = 0;
  float step = 0;  // its length, while one runs
} s_clock;

std::vector<std::shared_ptr<HoldState>> s_holds;

void EndHoldsIf(auto test) {
  std::erase_if(s_holds, [&](auto& hold) {
    if (!test(*hold)) return false;
    hold->holding = false;
    return true;
  });
}

}  // namespace

namespace ClockModule {
void Reset() {
  s_clock = {};
  EndHoldsIf([](auto&) { return true; });
}

void BeginFrame(float realSeconds) {
  ++s_clock.frames;
  s_clock.realDelta = realSeconds;
  s_clock.real += realSeconds;
  // A long frame is cut for the game, while the real values above keep its full length. The scale
  // is read here once, so a hold begun later in the frame leaves this delta as it is.
  s_clock.delta = std::min(realSeconds, kLongestFrame) * Time::Scale();
  s_clock.game += s_clock.delta;
}

void BeginStep(float seconds) {
  ++s_clock.steps;
  s_clock.step = seconds;
}
void EndStep() { s_clock.step = 0; }
int StepCount() { return s_clock.steps; }
double GameSeconds() { return s_clock.game; }

void EndHolds(const Component* holder) {
  // Holds from TimeHold::Now have no holder, so the end of a component leaves them standing.
  EndHoldsIf([&](auto& hold) { return hold.holder == holder; });
}
}  // namespace ClockModule

namespace Time {
float Now() { return float(s_clock.game); }
// A step's length comes first, and EndStep's 0 brings back that of the frame.
float Delta() { return s_clock.step > 0 ? s_clock.step : s_clock.delta; }
double RealNow() { return s_clock.real; }
float RealDelta() { return s_clock.realDelta; }
int FrameCount() { return s_clock.frames; }
float Scale() { return s_holds.empty() ? 1 : 0; }
}  // namespace Time

TimeHold::TimeHold(Component* holder) : m_state(std::make_shared<HoldState>(holder)) { s_holds.push_back(m_state); }
TimeHold TimeHold::Now() { return TimeHold(nullptr); }
TimeHold::TimeHold(TimeHold&&) noexcept = default;
TimeHold& TimeHold::operator=(TimeHold&& other) noexcept {
  std::swap(m_state, other.m_state);  // the new hold stands before the old one ends
  other.Release();
  return *this;
}
TimeHold::~TimeHold() { Release(); }

void TimeHold::Release() {
  // The exchange empties the handle, so a second Release does nothing, and keeps the state alive
  // while the list is searched. A hold already ended is simply not found.
  if (auto mine = std::exchange(m_state, nullptr)) EndHoldsIf([&](auto& hold) { return &hold == mine.get(); });
}
bool TimeHold::Holding() const { return m_state && m_state->holding; }

// --- The wall clock ---

namespace {

struct TestClock {
  Ticks utc, localOffset;
};
std::optional<TestClock> s_testClock;

constexpr Ticks kTicksPerDay = 86400 * kTicksPerSecond;
constexpr std::chrono::sys_days kFirstDay = std::chrono::year(1) / 1 / 1;
// The first day lies 719162 days before 1970, a negative count, so the sign is turned to get the
// ticks from there to the Unix epoch.
constexpr Ticks kUnixEpoch = -Ticks(kFirstDay.time_since_epoch().count()) * kTicksPerDay;

Ticks LocalOffset(Ticks utc) {
  std::time_t seconds = (utc - kUnixEpoch) / kTicksPerSecond;
  std::tm local{};
  localtime_r(&seconds, &local);
  // The offset is in seconds and belongs to that very moment, so it follows summer time; seven
  // hours ahead of UTC gives 25200.
  return local.tm_gmtoff * kTicksPerSecond;
}

}  // namespace

namespace WallClock {
Ticks Utc() {
  if (s_testClock) return s_testClock->utc;
  using Tick = std::chrono::duration<Ticks, std::ratio<1, kTicksPerSecond>>;
  return kUnixEpoch + std::chrono::floor<Tick>(std::chrono::system_clock::now().time_since_epoch()).count();
}

Ticks Local() {
  auto utc = Utc();
  return utc + (s_testClock ? s_testClock->localOffset : LocalOffset(utc));
}

double UnixSeconds() { return double(Utc() - kUnixEpoch) / kTicksPerSecond; }

CalendarDay DayOf(Ticks ticks) {
  // The division drops the time of day, so any tick of a day gives the same date, and 0 gives 1
  // January of year 1. Negative ticks would round the wrong way.
  std::chrono::year_month_day day(kFirstDay + std::chrono::days(ticks / kTicksPerDay));
  return {int(day.year()), int(unsigned(day.month())), int(unsigned(day.day()))};
}

Ticks FromDay(CalendarDay day) {
  using namespace std::chrono;
  // The month must be from 1 to 12. A day past the month's end runs on: 30 February 2023 becomes 2
  // March.
  sys_days date = year(day.year) / day.month / day.day;
  return (date - kFirstDay).count() * kTicksPerDay;
}

std::string DayStamp(Ticks ticks) {
  auto day = DayOf(ticks);
  // The month comes first: 9 March 2024 is "03/09/2024".
  return fmt::format("{:02}/{:02}/{:04}", day.month, day.day, day.year);
}

void SetForTest(Ticks utc, Ticks localOffset) { s_testClock = TestClock{utc, localOffset}; }
void ResetForTest() { s_testClock.reset(); }
}  // namespace WallClock
