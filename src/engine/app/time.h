#pragma once
// Clocks, and the holds that stop game time.
#include <compare>
#include <cstdint>
#include <memory>
#include <string>

class Component;

constexpr float kPhysicsStep = 0.02f;
constexpr float kLongestFrame = 0.1f;   // the rest of a longer frame is dropped
constexpr double kTimeRounding = 1e-5;  // waits end a little early rather than a frame late

namespace Time {
float Now();       // game seconds since the start
float Delta();     // of this frame; the step's length inside PhysicsStep and contact hooks; 0 while time is held
double RealNow();  // real seconds since the start
float RealDelta();
int FrameCount();
float Scale();  // 0 while a hold exists, else 1
}  // namespace Time

// Game time stands still while at least one hold exists.
// A hold made for a component also ends when that component is disabled or destroyed.
class TimeHold {
 public:
  TimeHold() = default;  // holds nothing yet
  explicit TimeHold(Component* holder);
  static TimeHold Now();  // for a task: ends with the task's locals
  TimeHold(TimeHold&&) noexcept;
  TimeHold& operator=(TimeHold&&) noexcept;
  ~TimeHold();
  void Release();  // harmless when it holds nothing
  bool Holding() const;

 private:
  std::shared_ptr<struct HoldState> m_state;
};

// A date is a count of 100 ns since 0001-01-01.
using Ticks = std::int64_t;
constexpr Ticks kTicksPerSecond = 10'000'000;

struct CalendarDay {
  int year, month, day;
  friend auto operator<=>(const CalendarDay&, const CalendarDay&) = default;
};

namespace WallClock {
Ticks Local();
Ticks Utc();
double UnixSeconds();
CalendarDay DayOf(Ticks ticks);
Ticks FromDay(CalendarDay day);
std::string DayStamp(Ticks ticks);  // "MM/dd/yyyy"
void SetForTest(Ticks utc, Ticks localOffset);
void ResetForTest();
}  // namespace WallClock
