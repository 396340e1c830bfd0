#include "meta/rewards/countdown.h"

#include <charconv>
#include <cmath>

#include "core/game_utils.h"

namespace {
constexpr int kHour = 3600, kDay = 24 * kHour;

// A start in the future comes from a clock that was put back since. It would make the player wait for all that time.
double StartOf(const Countdown& countdown) {
  const double now = WallClock::UnixSeconds();
  return std::min(SavedSeconds(countdown.startKey).value_or(now), now);
}
}  // namespace

std::optional<double> SavedSeconds(const char* key) {
  const std::string text = Replaced(Store::GetText(key), ",", ".");  // older saves wrote numbers in the device's way
  double seconds = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(seconds)) return {};
  return seconds;
}

double Countdown::Left() const {
  return SavedSeconds(lengthKey).value_or(length) - (WallClock::UnixSeconds() - StartOf(*this));
}

double Countdown::Begin() const {
  Store::SetText(startKey, ToText(StartOf(*this)));
  Store::SetText(lengthKey, ToText(SavedSeconds(lengthKey).value_or(length)));
  Store::Flush();
  return Left();
}

void Countdown::Forget() const {
  Store::Delete(startKey);
  Store::Delete(lengthKey);
}

Task ICountDown(Countdown countdown, std::function<void(int)> show, std::function<void()> ended) {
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
