#pragma once
// Questions about polygons, whatever their winding.
#include <span>
#include <vector>

#include "engine/base/math.h"

struct Side {
  Vec2 from, to;
};

bool InsideOutline(Vec2 point, std::span<const Vec2> outline);
bool Crosses(const Side& side, const Bounds& box);  // touching isn't crossing
bool AnyCrosses(std::span<const Vec2> outline, const Bounds& box);
std::vector<Vec2> CutToBox(std::vector<Vec2> convex, const Bounds& box);
