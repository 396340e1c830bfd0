/*
 * Parses a text script into lines in order of time and plays them into the app as fed input, frame
 * by frame. Parse drops lines that WhatIsWrong objects to, and Act relies on that: it looks up
 * keys and numbers without checking again. Play walks through the lines with a frame counter as
 * its clock, asks IsThere whether a line can happen yet, and then lets Act feed the input before
 * the frame is stepped. Lifts and key releases that belong to a later frame travel in a list of
 * callbacks.
 */
#include "engine/app/script.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <optional>
#include <sstream>

#include "engine/app/input.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/data/text.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/pointers.h"
#include "engine/ui/widgets.h"

namespace {

constexpr float kFrame = 1.0f / 60;

const std::map<std::string, Key, std::less<>> kKeyNames = {
    {"left", Key::Left},     {"right", Key::Right}, {"up", Key::Up},   {"down", Key::Down}, {"space", Key::Space},
    {"escape", Key::Escape}, {"enter", Key::Enter}, {"tab", Key::Tab}, {"a", Key::A},       {"d", Key::D},
    {"o", Key::O},           {"p", Key::P},         {"s", Key::S},     {"1", Key::One},
};

// Words that each action needs behind it.
const std::map<std::string, std::size_t, std::less<>> kActions = {
    {"hold", 1},   {"release", 1}, {"press", 1}, {"tap", 2},  {"touch", 2}, {"lift", 0},
    {"choose", 1}, {"await", 1},   {"shot", 1},  {"seed", 1}, {"date", 2},
};

// Needs two words, which WhatIsWrong has made sure of. For 08:30 it adds (8 * 60 + 30) * 60 =
// 30600 seconds, in ticks, to the start of the day.
std::optional<Ticks> ParseDate(const ScriptLine& line) {
  CalendarDay day{};
  int hour = 0, minute = 0;
  std::string text = line.words[0] + ' ' + line.words[1];
  if (std::sscanf(text.c_str(), "%d-%d-%d %d:%d", &day.year, &day.month, &day.day, &hour, &minute) != 5) return {};
  return WallClock::FromDay(day) + (hour * 60 + minute) * 60 * kTicksPerSecond;
}

// An empty answer means that the line is fine. The number of words is checked first, because the
// later checks read them by index.
std::string WhatIsWrong(const ScriptLine& line) {
  auto action = kActions.find(line.action);
  if (action == kActions.end()) return "no such action";
  if (line.words.size() != action->second) return "wrong number of words";
  bool namesKey = line.action == "hold" || line.action == "release" || line.action == "press";
  if (namesKey && !kKeyNames.contains(line.words[0])) return "no such key";
  if (line.action == "seed" && !ParseInt(line.words[0])) return "not a number";
  if (line.action == "date") return ParseDate(line) ? "" : "not a date with a time";
  // The date has returned above, so the actions with two words that get here are tap and touch.
  if (action->second == 2 && (!ParseFloat(line.words[0]) || !ParseFloat(line.words[1]))) return "not a position";
  return "";
}

// --- What stands on the screen, by name ---

// "popup-skin/close" is anything called close somewhere below popup-skin.
bool IsCalled(const Object& object, std::string_view path) {
  auto names = Split(path, '/');
  if (object.name != names.back()) return false;
  names.pop_back();
  // Climbs towards the root and strikes off the wanted names from the last to the first. Levels
  // with other names are passed over, so "a/c" also fits a/b/c.
  for (const Object* above = object.Parent(); above && !names.empty(); above = above->Parent())
    if (above->name == names.back()) names.pop_back();
  return names.empty();
}

// The object that Pointers finds at the centre must be this very one, so a control that is covered
// there doesn't count. PlaceOf aims at the same point.
bool CanBeTapped(const Rect& rect) {
  auto* button = rect.object->Get<Button>();
  return rect.ActiveAndOn() && (!button || button->interactable) &&
         Pointers::Under(rect.WorldBounds().center) == rect.object;
}

Rect* FindControl(std::string_view path) {
  auto rects = FindAll<Rect>();
  auto found = std::ranges::find_if(rects, [&](Rect* r) { return IsCalled(*r->object, path) && CanBeTapped(*r); });
  return found == rects.end() ? nullptr : *found;
}

bool IsThere(const ScriptLine& line) {
  if (line.action == "choose") return FindControl(line.words[0]) != nullptr;
  // "await" asks for less than "choose": the part must be on, but may be covered or disabled.
  // Other actions never wait.
  if (line.action != "await") return true;
  auto rects = FindAll<Rect>();
  return std::ranges::any_of(rects,
                             [&](Rect* rect) { return rect->ActiveAndOn() && IsCalled(*rect->object, line.words[0]); });
}

std::string ControlsThere() {
  std::string names;
  for (Rect* rect : FindAll<Rect>())
    if (rect->object->Parent() && CanBeTapped(*rect))
      names += fmt::format(" {}/{}", rect->object->Parent()->name, rect->object->name);
  return names;
}

Vec2 PlaceOf(const Rect& rect) {
  Vec2 place = Camera::Current()->ToViewport(rect.WorldBounds().center);
  // Input counts y from the top and the viewport from the bottom, so 0.9 becomes 0.1.
  return {place.x, 1 - place.y};
}

// Plays one line; what it leaves for the next frame (letting go of a key or finger) goes into `next`.
void Act(App& app, const ScriptLine& line, const std::string& folder, std::vector<std::function<void()>>& next) {
  // These two read the words when called, not before: "lift" has no words, and the first word of
  // "choose" is no key.
  auto key = [&] { return kKeyNames.find(line.words[0])->second; };
  auto place = [&] { return Vec2{*ParseFloat(line.words[0]), *ParseFloat(line.words[1])}; };
  if (line.action == "hold") Input::FeedKey(key(), true);
  if (line.action == "release") Input::FeedKey(key(), false);
  if (line.action == "press") {
    Input::FeedKey(key(), true);
    // The key is captured by value, since this runs in the next frame, when the locals here are
    // gone.
    next.push_back([key = key()] { Input::FeedKey(key, false); });
  }
  // "touch" uses finger 1 and taps use finger 0, so a script can tap while another finger stays
  // down.
  if (line.action == "touch") Input::FeedTouch(1, place(), true);
  if (line.action == "lift") Input::FeedTouch(1, {}, false);
  auto tap = [&next](Vec2 place) {
    Input::FeedTouch(0, place, true);
    next.push_back([place] { Input::FeedTouch(0, place, false); });
  };
  if (line.action == "tap") tap(place());
  if (line.action == "choose") tap(PlaceOf(*FindControl(line.words[0])));
  if (line.action == "seed") Random::Seed(*ParseInt(line.words[0]));
  if (line.action == "date") WallClock::SetForTest(*ParseDate(line), 0);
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
  // Blank lines and comments are counted too, so the number in a message matches the file.
  for (int number = 1; std::getline(lines, content); ++number) {
    std::istringstream words(content.substr(0, content.find('#')));
    std::string time;
    if (!(words >> time)) continue;
    // A time that can't be read becomes -1 and is turned down below together with negative ones.
    ScriptLine line{ParseFloat(time).value_or(-1), "", {}, number};
    words >> line.action;
    for (std::string word; words >> word;) line.words.push_back(word);
    std::string wrong = line.time < 0 ? "no time" : WhatIsWrong(line);
    if (wrong.empty())
      script.m_lines.push_back(std::move(line));
    else
      LogError("{}:{}: {}", name, number, wrong);
  }
  // Stable, so lines with the same time are played in the order of the file.
  std::ranges::stable_sort(script.m_lines, {}, &ScriptLine::time);
  return script;
}

InputScript InputScript::Read(const std::string& file) {
  std::ifstream stream(file);
  // Goes on after the message: the text stays empty, and the script has no lines.
  if (!stream) LogError("{}: can't be read", file);
  std::stringstream text;
  text << stream.rdbuf();
  return Parse(text.str(), file);
}

void InputScript::Play(App& app, float seconds, const std::string& shotFolder, std::function<void()> step) const {
  if (!step) step = [&app] { app.Step(kFrame, false); };
  constexpr int kPatience = 60 * 60;  // frames
  auto line = m_lines.begin();
  std::vector<std::function<void()>> next;
  // Rounds to the nearest frame, as the division may come out just below a whole number and would
  // lose one.
  int frames = static_cast<int>(seconds / kFrame + 0.5f);
  int waited = 0;
  for (int frame = 0; frame < frames && !app.Ended();) {
    // Releases come before this frame's lines, so a key pressed in frame 10 is let go in frame 11
    // and can be pressed again after that. They are also due while a line waits.
    for (auto& act : std::exchange(next, {})) act();
    bool waits = false;
    // A time between two frames is played at the later one: 0.51 comes with frame 31, at about
    // 0.517.
    for (; line != m_lines.end() && line->time <= frame * kFrame; ++line) {
      bool there = IsThere(*line);
      // Counts up only while the control is missing. After 3600 frames the line is given up,
      // logged below and passed over.
      waits = !there && waited++ < kPatience;
      if (waits) break;
      waited = 0;
      if (there)
        Act(app, *line, shotFolder, next);
      else
        LogError("line {}: no {} came; there are{}", line->number, line->words[0], ControlsThere());
    }
    step();
    // A waiting frame is stepped but not counted, so later lines keep their distance and the
    // waiting comes on top of `seconds`.
    if (!waits) ++frame;
  }
}
