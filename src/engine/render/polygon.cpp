/*
 * Tests how points, sides and outlines lie to each other and to a box, and cuts convex outlines to
 * a box. Outlines close by themselves: the index after the last corner wraps to the first.
 */
#include "engine/render/polygon.h"

#include <tuple>

bool InsideOutline(Vec2 p, std::span<const Vec2> outline) {
  bool inside = false;
  for (std::size_t i = 0; i < outline.size(); ++i) {
    Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
    // Flips for each side that a ray going right from p meets. Level sides fail the first test, so
    // the division never meets zero.
    if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) inside = !inside;
  }
  return inside;
}

bool Crosses(const Side& side, const Bounds& box) {
  Vec2 step = side.to - side.from, min = box.Min() - side.from, max = box.Max() - side.from;
  float enter = 0, leave = 1;
  for (auto [along, low, high] : {std::tuple(step.x, min.x, max.x), std::tuple(step.y, min.y, max.y)}) {
    if (std::abs(along) < 1e-9f) {
      // A side parallel to these two borders can't enter later, and lying on one counts as
      // outside.
      if (low >= 0 || high <= 0) return false;
      continue;
    }
    float one = low / along, two = high / along;
    enter = std::max(enter, std::min(one, two));
    leave = std::min(leave, std::max(one, two));
  }
  return enter < leave;
}

bool AnyCrosses(std::span<const Vec2> outline, const Bounds& box) {
  for (std::size_t i = 0; i < outline.size(); ++i)
    if (Crosses({outline[i], outline[(i + 1) % outline.size()]}, box)) return true;
  return false;
}

std::vector<Vec2> CutToBox(std::vector<Vec2> convex, const Bounds& box) {
  Vec2 min = box.Min(), max = box.Max();
  const std::pair<Vec2, float> kept[] = {{{1, 0}, min.x}, {{-1, 0}, -max.x}, {{0, 1}, min.y}, {{0, -1}, -max.y}};
  for (auto [inwards, limit] : kept) {
    std::vector<Vec2> rest;
    for (std::size_t i = 0; i < convex.size(); ++i) {
      Vec2 a = convex[i], b = convex[(i + 1) % convex.size()];
      float depthA = Dot(a, inwards) - limit, depthB = Dot(b, inwards) - limit;
      if (depthA >= 0) rest.push_back(a);
      // Depths 3 and -1 cut at 3/4 of the way. The signs differ here, so the divisor isn't zero.
      if ((depthA >= 0) != (depthB >= 0)) rest.push_back(Lerp(a, b, depthA / (depthA - depthB)));
    }
    convex = std::move(rest);
  }
  return convex;
}
