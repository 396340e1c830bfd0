/*
 * Tells whether a saved date is today's and writes today's, both through WallClock::DayStamp, so
 * that a plain comparison of texts is enough.
 */
#include "meta/rewards/day_stamp.h"

#include "engine/engine.h"

namespace {

bool IsDay(const std::string& text) {
  const auto pieces = Split(text, '/');
  if (pieces.size() != 3) return false;
  const int month = ParseInt(pieces[0]).value_or(0), day = ParseInt(pieces[1]).value_or(0);
  const int year = ParseInt(pieces[2]).value_or(0);
  if (month < 1 || month > 12 || day < 1 || day > 31 || year < 1 || year > 9999) return false;
  // The round trip lets only DayStamp's own spelling pass: 1/5/2024 is within the ranges but comes
  // back as 01/05/2024 and is refused.
  return WallClock::DayStamp(WallClock::FromDay({year, month, day})) == text;
}

}  // namespace

bool StampedToday(const std::string& key, bool unreadable) {
  const std::string stamp = Store::GetText(key);
  if (stamp.empty()) return false;
  if (IsDay(stamp)) return stamp == WallClock::DayStamp(WallClock::Local());
  Store::Delete(key);
  Store::Flush();
  return unreadable;
}

void StampToday(const std::string& key) {
  Store::SetText(key, WallClock::DayStamp(WallClock::Local()));
  Store::Flush();
}
