// Every level, drawn without a graphics card while it is played on its recorded way: how long its frames take once the
// player has control, and which take longer than the 16 ms that they are shown. In processor time, so that a busy
// machine doesn't count. No frame should take longer than the 16 ms that it is shown. The first five seconds are
// played, or all of them with BENCH_WHOLE=1.
#include <benchmark/benchmark.h>

#include <ctime>
#include <filesystem>

#include "engine/app/script.h"
#include "engine/engine.h"
#include "play/level/level_trial.h"

namespace {

constexpr float kFrame = 1 / 60.0f, kPlayed = 5;

double Now() {  // ms that this thread has worked
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

void LevelFrames(benchmark::State& state, const std::filesystem::path& way) {
  LeaveNothingToChance();
  App app{AppOptions{.window = false, .assets = ASSETS}};
  if (!LevelTrial::Start(app, "level-" + way.stem().string(), true)) return state.SkipWithError("can't be played");
  std::vector<double> times;
  auto script = InputScript::Read(way.string());
  for (auto _ : state)
    script.Play(app, std::getenv("BENCH_WHOLE") ? script.Length() : kPlayed, ".", [&] {
      double start = Now();
      app.Step(kFrame);
      times.push_back(Now() - start);
    });
  std::string slow;
  for (std::size_t i = 0; i < times.size(); ++i)
    if (times[i] > 16) slow += fmt::format("{:.0f} ms at {:.2f}  ", times[i], static_cast<float>(i) * kFrame);
  state.SetLabel(slow);
  std::ranges::sort(times);
  state.counters["median"] = times[times.size() / 2];
  state.counters["95%"] = times[times.size() * 95 / 100];
  state.counters["worst"] = times.back();
}

// Registered before main, which belongs to the library.
const bool s_registered = [] {
  std::vector<std::filesystem::path> ways;
  for (const auto& file : std::filesystem::directory_iterator(WAYS)) ways.push_back(file.path());
  std::ranges::sort(ways);
  for (const auto& way : ways)
    benchmark::RegisterBenchmark(("Level/" + way.stem().string()).c_str(), LevelFrames, way)
        ->Iterations(1)
        ->Unit(benchmark::kSecond);
  return true;
}();

}  // namespace
