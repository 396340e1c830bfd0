// Levels as they are played: a whole frame drawn without a graphics card, and making a level.
#include <benchmark/benchmark.h>

#include "core/st_game_controller.h"
#include "engine/app/script.h"
#include "engine/data/store.h"
#include "engine/engine.h"
#include "play/level/level_trial.h"

namespace {

constexpr float kFrame = 1 / 60.0f;

// The clock is advanced in steps of kFrame and nothing is drawn, so a Skip of 8 seconds runs about
// 480 cheap frames.
void Skip(App& app, float seconds) {
  for (float at = 0; at < seconds; at += kFrame) app.Step(kFrame, false);
}

// The hero goes to and fro, so that the view never rests.
void HoldArrow(int frame) {
  // Keys are fed only when the direction changes: frame 0 presses Right and releases Left, frame
  // 40 does the reverse, frame 80 turns back again. The frames between feed nothing.
  if (frame % 40 != 0) return;
  bool right = frame / 40 % 2 == 0;
  Input::FeedKey(Key::Right, right);
  Input::FeedKey(Key::Left, !right);
}

void DrawnFrame(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  // The progress is stored before the boot scene is put in place, so that the game starts up with
  // these values.
  Store::SetInt("map-level", 2);
  Store::SetText("world-point-0", "2");
  ReplaceScene(Load<Template>("boot").Shared());
  // Start-up runs outside the timed loop; otherwise its loading would count as frames of play.
  Skip(app, 8);
  int frame = 0;
  for (auto _ : state) {
    HoldArrow(frame++);
    app.Step(kFrame);
  }
}
BENCHMARK(DrawnFrame)->Unit(benchmark::kMillisecond)->MinTime(2);

// The stick fighter among ten monsters.
void FrameOfTenMonsters(benchmark::State& state) {
  LeaveNothingToChance();
  App app{AppOptions{.window = false, .assets = ASSETS}};
  if (!LevelTrial::Start(app, "level-stick-1")) return state.SkipWithError("no such level");
  const char* kinds[] = {"stick-skeleton", "stick-staffens", "stick-scout", "stick-plinky", "stick-ground-boom"};
  for (int i = 0; i < 10; ++i) {
    // The kinds at places 2 and 3 of the list, stick-scout and stick-plinky, start at height 4 and
    // the others at 0.9. The ten stand one unit apart, from x = -4 to x = 5.
    float height = i % 5 == 2 || i % 5 == 3 ? 4.0f : 0.9f;
    Instantiate(Load<Template>(kinds[i % 5]).Shared(), {-4.0f + static_cast<float>(i), height, 0});
  }
  int frame = 0;
  for (auto _ : state) {
    HoldArrow(frame++);
    // Health is refilled before each step, so damage can't add up from frame to frame and end the
    // fight while it is measured.
    STGameModel::m_hp = STGameConstant::PLAYER_MAX_HEALTH;
    app.Step(kFrame);
  }
}
BENCHMARK(FrameOfTenMonsters)->Unit(benchmark::kMillisecond)->MinTime(4);

void LevelMade(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  // Loaded once ahead of the loop, so the timing covers making the objects and not reading the
  // template.
  auto level = Load<Template>("level-w1-3");
  for (auto _ : state) {
    Object* made = Instantiate(level.Shared());
    // Removing the copy, and the frame that follows, stay out of the timing. Each round begins
    // with the previous copy destroyed, so levels don't pile up.
    state.PauseTiming();
    Destroy(made);
    app.Step(kFrame, false);
    state.ResumeTiming();
  }
}
BENCHMARK(LevelMade)->Unit(benchmark::kMillisecond);

}  // namespace
