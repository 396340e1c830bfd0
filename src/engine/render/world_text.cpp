/*
 * Draws a text of one or more lines centred on local zero and gives its box in the world, both
 * from the same line split and font measures.
 */
#include "engine/data/text.h"
#include "engine/render/draw.h"
#include "engine/render/shapes.h"
#include "engine/scene/registry.h"

COMPONENT(WorldText, Look) { FIELDS(text, height, outline); }

Bounds WorldText::WorldBounds() const {
  float widest = 0;
  auto lines = Split(text, '\n');
  for (const std::string& line : lines) widest = std::max(widest, Font::Width(line, height));
  Vec2 size(widest, Font::LineHeight(height) * static_cast<float>(lines.size()));
  return Affine::Of(object)({{}, size / 2});
}

void WorldText::Draw(const Painter& painter) {
  auto lines = Split(text, '\n');
  // Puts y on the first baseline: with three lines and a step of 10 the block's top is at 15, and
  // y lies one ascent below.
  float step = Font::LineHeight(height), y = step * static_cast<float>(lines.size()) / 2 - Font::Ascent(height);
  for (const std::string& line : lines) {
    painter.Text(line, {-Font::Width(line, height) / 2, y}, height, {}, outline);
    y -= step;
  }
}
