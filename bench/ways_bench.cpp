// Every level, drawn without a graphics card while it is played on its recorded way: how long its frames take once the
// player has control. None should take longer than the 16 ms that it is shown; those that do are named. In processor
// time, each frame as in the quickest of three equal plays, as a busy machine slows it too. The first five seconds are
// played, or all of them with BENCH_WHOLE=1.
#include <benchmark/benchmark.h>

#include <sys/wait.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "core/main_model.h"
#include "engine/app/script.h"
#include "engine/engine.h"
#include "play/level/level_trial.h"

namespace {

constexpr float kFrame = 1 / 60.0f, kPlayed = 5;
constexpr int kPlays = 3;

double Now() {  // ms that this thread has worked
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

std::vector<double> Play(const std::filesystem::path& way) {
  LeaveNothingToChance();
  App app{AppOptions{.window = false, .assets = ASSETS}};
  std::vector<double> times;
  if (!LevelTrial::Start(app, "level-" + way.stem().string(), true)) return times;
  auto script = InputScript::Read(way.string());
  script.Play(app, std::getenv("BENCH_WHOLE") ? script.Length() : kPlayed, ".", [&] {
    double start = Now();
    app.Step(kFrame);
    if (MainModel::currentSceneType == SceneType::Game) times.push_back(Now() - start);  // home loads behind a curtain
  });
  return times;
}

// A process of its own has loaded nothing yet.
std::vector<double> PlayAfresh(const std::filesystem::path& way) {
  int ends[2];
  if (pipe(ends) != 0) return {};
  if (fork() == 0) {
    std::ofstream out(fmt::format("/dev/fd/{}", ends[1]));
    for (double time : Play(way)) out << time << '\n';
    out.close();
    _exit(0);
  }
  close(ends[1]);
  std::ifstream in(fmt::format("/dev/fd/{}", ends[0]));
  std::vector<double> times{std::istream_iterator<double>(in), {}};
  close(ends[0]);
  wait(nullptr);
  return times;
}

void LevelFrames(benchmark::State& state, const std::filesystem::path& way) {
  std::vector<double> times;
  for (auto _ : state)
    for (int play = 0; play < kPlays; ++play) {
      std::vector<double> again = PlayAfresh(way);
      if (again.empty()) return state.SkipWithError("can't be played");
      if (times.empty()) times = again;
      for (std::size_t i = 0; i < std::min(times.size(), again.size()); ++i) times[i] = std::min(times[i], again[i]);
    }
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
