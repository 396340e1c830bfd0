#pragma once
// An input script plays the game by itself: for tests, for screenshots, for looking at a fault again.
// A line is a time in game-loop seconds, then what happens; "#" begins a comment:
//
//   0.5  hold right        keys: left right up down space s d escape enter …
//   2.0  release right
//   2.1  press space       down for one frame
//   3.0  tap 0.5 0.9       a short touch; 0..1 from the top left
//   3.2  touch 0.1 0.9     a finger that stays …
//   4.0  lift              … until it is lifted
//   4.5  shot landing      writes landing.png
//   5.0  choose shop/buy   taps what is called "buy" somewhere below "shop"
//   5.5  await popup-skin  only waits for a part of the interface
//   6.0  seed 7            of the random numbers; 1 at the start
//   6.0  date 2024-06-04 08:30     the clock stands still at that moment
//
// "choose" and "await" wait for up to a minute, and the script's time stands still until then.
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/app.h"

void LeaveNothingToChance();  // the same random numbers and date in every run; call it before the App is made

struct ScriptLine {
  float time = 0;
  std::string action;
  std::vector<std::string> words;
  int number = 0;  // in the file
};

class InputScript {
 public:
  static InputScript Parse(std::string_view text, std::string_view name);  // damaged lines are logged and left out
  static InputScript Read(const std::string& file);

  // Runs the app for that long at 60 frames a second; screenshots go to the folder. `step` is one frame, undrawn if not
  // given.
  void Play(App& app, float seconds, const std::string& shotFolder = ".", std::function<void()> step = {}) const;
  const std::vector<ScriptLine>& Lines() const { return m_lines; }  // in order of time
  float Length() const { return m_lines.empty() ? 0 : m_lines.back().time; }

 private:
  std::vector<ScriptLine> m_lines;
};
