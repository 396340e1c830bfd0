/*
 * Finds the allowed view centre nearest to a wanted one by trying candidates. If the wanted place
 * doesn't fit, the nearest points, starts and crossings of the lines from TouchingPlaces are each
 * tested with Fits, and the closest that passes wins. If none does, the bounds of the outline
 * decide.
 */
#include "engine/render/confiner.h"

#include "engine/render/polygon.h"

namespace {
bool Fits(Vec2 center, Vec2 halfView, std::span<const Vec2> outline) {
  constexpr float kTolerance = 0.001f;
  // Candidates touch the outline by design; without shrinking the view a little, rounding could
  // refuse them.
  Bounds view{center, halfView - Vec2(kTolerance, kTolerance)};
  return InsideOutline(center, outline) && !AnyCrosses(outline, view);
}

// The centres of all views that touch a side of the outline from within or from without, or one of its corners:
// the border of the allowed places is made of pieces of these lines.
std::vector<Side> TouchingPlaces(Vec2 half, std::span<const Vec2> outline) {
  std::vector<Side> lines;
  const Vec2 corners[] = {{-half.x, -half.y}, {half.x, -half.y}, half, {-half.x, half.y}};
  for (std::size_t i = 0; i < outline.size(); ++i) {
    Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
    for (int c = 0; c < 4; ++c) {
      // Here a corner of the view slides along the side from a to b; the next line has a side of
      // the view slide along the point a.
      lines.push_back({a + corners[c], b + corners[c]});
      lines.push_back({a + corners[c], a + corners[(c + 1) % 4]});
    }
  }
  return lines;
}

Vec2 NearestOn(const Side& line, Vec2 p) {
  Vec2 along = line.to - line.from;
  float length = Dot(along, along);
  // A side of almost no length counts as a point, which avoids dividing by zero.
  return length < 1e-9f ? line.from : line.from + along * Clamp01(Dot(p - line.from, along) / length);
}

bool Meet(const Side& a, const Side& b, Vec2& at) {
  Vec2 alongA = a.to - a.from, alongB = b.to - b.from;
  float turn = Cross(alongA, alongB);
  if (std::abs(turn) < 1e-9f) return false;
  // Both are fractions of the way along their side, so the crossing lies on both only if each is
  // within 0..1.
  float onA = Cross(b.from - a.from, alongB) / turn, onB = Cross(b.from - a.from, alongA) / turn;
  at = a.from + alongA * onA;
  return onA >= 0 && onA <= 1 && onB >= 0 && onB <= 1;
}
}  // namespace

Vec2 Confined(Vec2 wanted, Vec2 halfView, std::span<const Vec2> outline) {
  if (outline.size() < 3 || Fits(wanted, halfView, outline)) return wanted;
  float nearest = 1e30f;
  Vec2 best = wanted;
  auto consider = [&](Vec2 place) {
    float distance = Distance(place, wanted);
    if (distance >= nearest || !Fits(place, halfView, outline)) return;
    nearest = distance;
    best = place;
  };
  std::vector<Side> lines = TouchingPlaces(halfView, outline);
  for (const Side& line : lines) {
    consider(NearestOn(line, wanted));
    consider(line.from);
  }
  // A line that comes no closer than the best place so far can't hold a better crossing; dropping
  // it keeps the pairwise loop short.
  std::erase_if(lines, [&](const Side& line) { return Distance(NearestOn(line, wanted), wanted) >= nearest; });
  for (std::size_t i = 0; i < lines.size(); ++i)
    for (std::size_t j = i + 1; j < lines.size(); ++j)
      if (Vec2 at; Meet(lines[i], lines[j], at)) consider(at);
  if (nearest < 1e30f) return best;

  Bounds around = Bounds::Around(outline);
  // Each axis stands alone: bounds from -10 to 10 and a half view of 4 leave a room of 6, so 9
  // becomes 6.
  auto fit = [](float value, float center, float room) {
    return room <= 0 ? center : std::clamp(value, center - room, center + room);
  };
  return {fit(wanted.x, around.center.x, around.half.x - halfView.x),
          fit(wanted.y, around.center.y, around.half.y - halfView.y)};
}
