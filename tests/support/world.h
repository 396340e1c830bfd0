#pragma once
// A running engine without window or sound card, anew for each test:
//
//   TEST_F(WorldTest, ACoinPays) {
//     Object* coin = Make(R"({"name": "coin", "components": [{"class": "Coin"}]})");
//     RunSeconds(1);
//   }
#include <gtest/gtest.h>

#include <string>

#include "engine/engine.h"
#include "engine/scene/template.h"

class WorldTest : public testing::Test {
 protected:
  // One physics step to each frame, unless another length is given.
  void Steps(int frames, float seconds = kPhysicsStep) {
    for (int i = 0; i < frames; ++i) app.Step(seconds, false);
  }
  void RunSeconds(float seconds) { Steps(static_cast<int>(std::lround(seconds / kPhysicsStep))); }

  static Object* Make(std::string_view json, Object* parent = nullptr) {
    return Instantiate(Template::Parse(json, "test"), parent);
  }

  std::string TakeLog() { return std::exchange(m_log.lines, {}); }  // what came since the last call

 private:
  struct Log {
    Log() {
      SetLogListener([this](LogLevel, std::string_view line) { (lines += line) += '\n'; });
    }
    ~Log() { SetLogListener({}); }
    std::string lines;
  } m_log;

 protected:
  App app{AppOptions{.window = false, .assets = ASSETS}};
};
