/*
 * Keeps a countdown in the store as a start time and a length, and reckons what is left from the
 * wall clock. Begin has to run first, as it writes both; ICountDown does so, then counts on its
 * own in steps of one second.
 */
#include "meta/countdown.h"

#include <charconv>
#include <cmath>

#include "core/game_utils.h"

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;

// Older saves may have a comma, as the device wrote numbers then.
double ReadSeconds(const char* key, double fallback) {
  const std::string text = Replaced(Store::GetText(key), ",", ".");
  double seconds = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
  bool readable = error == std::errc() && end == text.data() + text.size() && std::isfinite(seconds);
  return readable ? seconds : fallback;
}

}  // namespace

double Countdown::Left() const {
  const double now = WallClock::UnixSeconds();
  return ReadSeconds(lengthKey, length) - (now - ReadSeconds(startKey, now));
}

double Countdown::Begin() const {
  // Whatever is already stored is written back, so a second Begin goes on with the running
  // countdown instead of restarting it.
  Store::SetText(startKey, ToText(ReadSeconds(startKey, WallClock::UnixSeconds())));
  Store::SetText(lengthKey, ToText(ReadSeconds(lengthKey, length)));
  Store::Flush();
  return Left();
}

void Countdown::Forget() const {
  Store::Delete(startKey);
  Store::Delete(lengthKey);
}

Task ICountDown(Countdown countdown, std::function<void(int)> show, std::function<void()> ended) {
  // With 2.5 s left it shows 2, 1 and 0, and calls ended after three waits.
  for (double left = countdown.Begin(); left > 0; --left) {
    show(static_cast<int>(left));
    co_await Seconds(1);
  }
  ended();
}

std::string DaysOrClock(int seconds) {
  if (seconds < kDay) return TimeExtension::FormatTime(FormatTimeType::HouMinSec, seconds);
  return fmt::format("{}d {}h", seconds / kDay, seconds % kDay / kHour);
}
