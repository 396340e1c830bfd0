#pragma once
#include "engine/engine.h"

// A point on the bent way between two places, at a share of 0 to 1. The bend's sign says to which side.
inline Vec2 OnArc(Vec2 from, Vec2 to, float bend, float share) {
  Vec2 center = (from + to) / 2 - Vec2{bend, bend};
  return center + Slerp(from - center, to - center, Clamp01(share));
}
