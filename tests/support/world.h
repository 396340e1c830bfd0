#pragma once
// A running engine without window or sound card, anew for each test:
//
//   TEST_F(WorldTest, ACoinPays) {
//     Object* coin = Make(R"({"name": "coin", "components": [{"class": "Coin"}]})");
//     RunSeconds(1);
//   }
#include <gtest/gtest.h>

#include <map>
#include <string>

#include "engine/engine.h"
#include "engine/scene/template.h"

class WorldTest : public testing::Test {
 protected:
  WorldTest() { Random::Seed(1); }  // a test that fails does so each time

  // One physics step to each frame, unless another length is given.
  void Steps(int frames, float seconds = kPhysicsStep) {
    for (int i = 0; i < frames; ++i) app.Step(seconds, false);
  }
  void RunSeconds(float seconds) { Steps(static_cast<int>(std::lround(seconds / kPhysicsStep))); }

  static Object* Make(std::string_view json, Object* parent = nullptr) {
    return Instantiate(Template::Parse(json, "test"), parent);
  }

  // A block of ground below that point, which is the middle of its top.
  static Object* Ground(Vec2 top, Vec2 size = {400, 2}, Object* parent = nullptr) {
    Object* ground = Make(R"({"name": "ground", "layer": "ground", "components": [{"class": "BoxCollider"}]})", parent);
    ground->SetPosition(top - Vec2{0, size.y / 2});
    ground->Get<BoxCollider>()->SetSize(size);
    return ground;
  }
  // A figure of one bare part that has these clips, with their lengths: {{"idle", 1}, {"hit", 0.4f}}.
  static Figure FigureWith(const std::map<std::string, float>& clips) {
    Json json = Json::parse(R"({"parts": {"body": {}}, "clips": {}})");
    for (const auto& [name, length] : clips) json["clips"][name]["length"] = length;
    return Figure("figure", std::make_shared<FigureData>(json, "figure.json"));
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
