#pragma once
#include "engine/engine.h"

// Holds the device's clock at a moment of the test's choice. Time zone: universal time.
struct HeldWallClock {
  static constexpr double kStart = 1'700'000'000;  // in seconds, as saves keep it

  HeldWallClock() { Set(0); }
  ~HeldWallClock() { WallClock::ResetForTest(); }

  static void Set(double secondsLater) {
    const Ticks epoch = WallClock::FromDay({1970, 1, 1});
    WallClock::SetForTest(epoch + static_cast<Ticks>((kStart + secondsLater) * kTicksPerSecond), 0);
  }
};
