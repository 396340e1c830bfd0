#pragma once
// Breaks text into lines of evenly styled runs.
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

struct TextRun {
  std::string text;
  float size = 1;              // as a factor of the view's font size
  std::optional<Color> color;  // none: the view's own
  bool operator==(const TextRun&) const = default;
};

struct TextLine {
  std::vector<TextRun> runs;
  float width = 0, size = 0;  // size: of its biggest run
};

struct TextBlock {
  std::vector<TextLine> lines;
  float fontSize = 0;
  Vec2 size;
};

std::vector<TextRun> PlainText(std::string text);
// Understands <size=60>, <size=150%>, <color=#ffcc00>, their ends and <br>. Anything else stays as it is written.
std::vector<TextRun> RichText(std::string_view text, float fontSize);

TextBlock BreakLines(const std::vector<TextRun>& runs, float fontSize, float widthOfWrap);  // 0: no wrapping
TextBlock ShrinkToFit(const std::vector<TextRun>& runs, float fontSize, Vec2 box, bool wrap);
