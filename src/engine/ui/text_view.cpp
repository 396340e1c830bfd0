/*
 * Draws text within the rectangle of its object, or around a point without extent if there is
 * none. Lines keeps the broken block together with the inputs it was made from, and Draw places
 * its lines from the top down and its runs from left to right.
 */
#include "engine/render/draw.h"
#include "engine/ui/widgets.h"

COMPONENT(TextView, Look) { FIELDS(text, rich, fontSize, wrap, shrinkToFit, align, outline); }

static Bounds BoxOf(const Component* view) {
  auto* rect = view->Get<Rect>();
  return rect ? rect->LocalBounds() : Bounds{};
}

// Lines are broken anew only when something they depend on has changed.
const TextBlock& TextView::Lines() const {
  // Colour, outline and align are left out, because Draw applies them to the finished block.
  Source source{text, rich, fontSize, BoxOf(this).half * 2, wrap, shrinkToFit};
  if (source == m_source) return m_block;
  auto runs = rich.empty() ? PlainText(text) : RichText(rich, fontSize);
  m_block =
      shrinkToFit ? ShrinkToFit(runs, fontSize, source.box, wrap) : BreakLines(runs, fontSize, wrap ? source.box.x : 0);
  m_source = std::move(source);
  return m_block;
}

Bounds TextView::WorldBounds() const {
  auto* rect = Get<Rect>();
  return rect ? rect->WorldBounds() : Bounds{object->Position(), {}};
}

void TextView::Draw(const Painter& painter) {
  const TextBlock& block = Lines();
  Bounds box = BoxOf(this);
  // Y grows upwards. In a box from -50 to 50, a block 40 high with align 0.5 gets its top at -50 +
  // 40 + 60 * 0.5 = 20 and ends at -20.
  float top = box.Min().y + block.size.y + (box.half.y * 2 - block.size.y) * align.y;
  for (auto& line : block.lines) {
    float lineSize = line.size * block.fontSize;
    Vec2 pen{box.Min().x + (box.half.x * 2 - line.width) * align.x, top - Font::Ascent(lineSize)};
    for (auto& run : line.runs) {
      // The view's alpha is left out here because Tint carries it.
      painter.Text(run.text, pen, run.size * block.fontSize, run.color ? *run.color : color.WithAlpha(1), outline);
      pen.x += Font::Width(run.text, run.size * block.fontSize);
    }
    top -= Font::LineHeight(lineSize);
  }
}
