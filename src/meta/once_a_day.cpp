/*
 * Compares a stored day with today in local time; a key without a day counts as not today.
 */
#include "meta/once_a_day.h"

#include <cstdio>

#include "engine/engine.h"

namespace {

bool Readable(const std::string& stamp) {
  int month = 0, day = 0, year = 0;
  if (std::sscanf(stamp.c_str(), "%2d/%2d/%4d", &month, &day, &year) != 3 || month < 1 || month > 12) return false;
  // sscanf ignores text behind the year, so the stamp must also come out unchanged when written
  // anew.
  return year > 0 && WallClock::DayStamp(WallClock::FromDay({year, month, day})) == stamp;
}

}  // namespace

void OnceADay::MarkToday(std::string_view key) { Store::SetText(key, WallClock::DayStamp(WallClock::Local())); }

bool OnceADay::WasToday(std::string_view key, bool ifUnreadable) {
  const std::string stamp = Store::GetText(key);
  if (stamp.empty()) return false;
  if (Readable(stamp)) return stamp == WallClock::DayStamp(WallClock::Local());
  // Until a new mark is set, later calls find no day and answer false.
  Store::Delete(key);
  Store::Flush();
  return ifUnreadable;
}
