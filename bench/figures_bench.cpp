// 100 figures of 12 parts: what a frame pays for moving them, without drawing.
#include <benchmark/benchmark.h>

#include "engine/engine.h"

namespace {

void PlayingFigures(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  for (int i = 0; i < state.range(0); ++i) {
    auto* view = NewObject("ball")->Add<FigureView>();
    view->figure = Load<FigureData>("ball");
    view->Play("4_sad", true);
  }
  for (auto _ : state) app.Step(1 / 60.0f, false);
}
BENCHMARK(PlayingFigures)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
