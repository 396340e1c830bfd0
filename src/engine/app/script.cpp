#include "engine/app/script.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <sstream>

#include "engine/app/input.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/data/text.h"

namespace {

constexpr float kFrame = 1.0f / 60;

const std::map<std::string, Key, std::less<>> kKeys = {
    {"left", Key::Left},     {"right", Key::Right}, {"up", Key::Up},   {"down", Key::Down}, {"space", Key::Space},
    {"escape", Key::Escape}, {"enter", Key::Enter}, {"tab", Key::Tab}, {"a", Key::A},       {"d", Key::D},
    {"o", Key::O},           {"p", Key::P},         {"s", Key::S},     {"1", Key::One},
};

// Words that each action needs behind it.
const std::map<std::string, std::size_t, std::less<>> kActions = {
    {"hold", 1}, {"release", 1}, {"press", 1}, {"tap", 2}, {"touch", 2}, {"lift", 0}, {"shot", 1},
};

std::string WhatIsWrong(const ScriptLine& line) {
  auto action = kActions.find(line.action);
  if (action == kActions.end()) return "no such action";
  if (line.words.size() != action->second) return "wrong number of words";
  bool namesKey = line.action == "hold" || line.action == "release" || line.action == "press";
  if (namesKey && !kKeys.contains(line.words[0])) return "no such key";
  if (action->second == 2 && (!ParseFloat(line.words[0]) || !ParseFloat(line.words[1]))) return "not a position";
  return "";
}

// Plays one line; what it leaves for the next frame (letting go of a key or finger) goes into `next`.
void Act(App& app, const ScriptLine& line, const std::string& folder, std::vector<std::function<void()>>& next) {
  auto key = [&] { return kKeys.find(line.words[0])->second; };
  auto place = [&] { return Vec2{*ParseFloat(line.words[0]), *ParseFloat(line.words[1])}; };
  if (line.action == "hold") Input::FeedKey(key(), true);
  if (line.action == "release") Input::FeedKey(key(), false);
  if (line.action == "press") {
    Input::FeedKey(key(), true);
    next.push_back([key = key()] { Input::FeedKey(key, false); });
  }
  if (line.action == "touch") Input::FeedTouch(1, place(), true);
  if (line.action == "lift") Input::FeedTouch(1, {}, false);
  if (line.action == "tap") {
    Input::FeedTouch(0, place(), true);
    next.push_back([place = place()] { Input::FeedTouch(0, place, false); });
  }
  if (line.action == "shot") app.Screenshot((std::filesystem::path(folder) / (line.words[0] + ".png")).string());
}

}  // namespace

void LeaveNothingToChance() {
  Random::Seed(1);
  WallClock::SetForTest(WallClock::FromDay({2024, 6, 3}) + 12 * 3600 * kTicksPerSecond, 0);
}

InputScript InputScript::Parse(std::string_view text, std::string_view name) {
  InputScript script;
  std::istringstream lines{std::string(text)};
  std::string content;
  for (int number = 1; std::getline(lines, content); ++number) {
    std::istringstream words(content.substr(0, content.find('#')));
    std::string time;
    if (!(words >> time)) continue;
    ScriptLine line{ParseFloat(time).value_or(-1), "", {}, number};
    words >> line.action;
    for (std::string word; words >> word;) line.words.push_back(word);
    std::string wrong = line.time < 0 ? "no time" : WhatIsWrong(line);
    if (wrong.empty())
      script.m_lines.push_back(std::move(line));
    else
      LogError("{}:{}: {}", name, number, wrong);
  }
  std::ranges::stable_sort(script.m_lines, {}, &ScriptLine::time);
  return script;
}

InputScript InputScript::Read(const std::string& file) {
  std::ifstream stream(file);
  if (!stream) LogError("{}: can't be read", file);
  std::stringstream text;
  text << stream.rdbuf();
  return Parse(text.str(), file);
}

void InputScript::Play(App& app, float seconds, const std::string& shotFolder) const {
  auto line = m_lines.begin();
  std::vector<std::function<void()>> next;
  int frames = static_cast<int>(seconds / kFrame + 0.5f);
  for (int frame = 0; frame < frames && !app.Ended(); ++frame) {
    for (auto& act : std::exchange(next, {})) act();
    for (; line != m_lines.end() && line->time <= frame * kFrame; ++line) Act(app, *line, shotFolder, next);
    app.Step(kFrame, false);
  }
}
