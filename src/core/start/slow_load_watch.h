#pragma once
// Reports a wait that takes long: after every 10 s of real time, five times at most. It ends with its scope and never
// ends the wait itself.
#include <functional>

#include "engine/engine.h"

class SlowLoadWatch {
 public:
  explicit SlowLoadWatch(std::function<void()> report) { m_source.Run(IReport(std::move(report))); }

 private:
  static Task IReport(std::function<void()> report) {
    for (int i = 0; i < 5; ++i) {
      co_await RealSeconds(10);
      report();
    }
  }
  CancelSource m_source;
};
