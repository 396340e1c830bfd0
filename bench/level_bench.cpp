// The third level as it is played: a whole frame drawn without a graphics card, and making the level.
#include <benchmark/benchmark.h>

#include "engine/data/store.h"
#include "engine/engine.h"

namespace {

constexpr float kFrame = 1 / 60.0f;

void Skip(App& app, float seconds) {
  for (float at = 0; at < seconds; at += kFrame) app.Step(kFrame, false);
}

// The ball rolls to and fro, so that the view never rests.
void DrawnFrame(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  Store::SetInt("map-level", 2);
  Store::SetText("world-point-0", "2");
  ReplaceScene(Load<Template>("boot").Shared());
  Skip(app, 8);
  int frame = 0;
  for (auto _ : state) {
    if (frame % 40 == 0) {
      bool right = frame / 40 % 2 == 0;
      Input::FeedKey(Key::Right, right);
      Input::FeedKey(Key::Left, !right);
    }
    ++frame;
    app.Step(kFrame);
  }
}
BENCHMARK(DrawnFrame)->Unit(benchmark::kMillisecond)->MinTime(2);

void LevelMade(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  auto level = Load<Template>("level-w1-3");
  for (auto _ : state) {
    Object* made = Instantiate(level.Shared());
    state.PauseTiming();
    Destroy(made);
    app.Step(kFrame, false);
    state.ResumeTiming();
  }
}
BENCHMARK(LevelMade)->Unit(benchmark::kMillisecond);

}  // namespace
