#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/engine.h"

std::optional<double> SavedSeconds(const char* key);  // none when absent or unreadable

// Time that passes while the game is closed, too: the save keeps when it began and how long it takes.
struct Countdown {
  const char *startKey, *lengthKey;  // of seconds as text
  double length;                     // seconds, where the save has none

  double Left() const;   // seconds; 0 or less when it is over. One that hasn't begun has all its time left.
  double Begin() const;  // the same, and from now on it runs
  void Forget() const;   // the next Begin starts it anew
};

// Begins the countdown and shows the whole seconds left, one by one in game time; `ended` comes last.
Task ICountDown(Countdown countdown, std::function<void(int seconds)> show, std::function<void()> ended);

std::string DaysOrClock(int seconds);  // "11d 13h", below a day "23:59:59"
