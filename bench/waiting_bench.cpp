// 1,000 running tasks and 1,000 tweens: what a frame pays for them.
#include <benchmark/benchmark.h>

#include "engine/engine.h"

namespace {

// Wakes in each frame, unlike Sleep, which has something to do only once a second.
Task Poll() {
  for (;;) co_await NextFrame();
}
Task Sleep() {
  for (;;) co_await Seconds(1);
}

void RunningTasksAndTweens(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  for (int i = 0; i < state.range(0); ++i) {
    // Odd numbers poll and even ones sleep, so 1000 gives 500 of each. Tasks and tweens are
    // endless, which keeps the load the same however long the loop runs.
    RunForever(i % 2 ? Poll() : Sleep());
    MoveTo(NewObject("mover"), Vec2{10, 5}, 1).Loops(kEndless, Loop::Yoyo);
  }
  for (auto _ : state) app.Step(1 / 60.0f, false);
}
BENCHMARK(RunningTasksAndTweens)->Arg(0)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
