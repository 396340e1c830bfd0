#pragma once
// Keeps a whole view inside a polygon.
#include <span>
#include <vector>

#include "engine/base/math.h"

// The nearest place to `wanted` at which a view of that half size lies inside the outline.
// Where the view doesn't fit, it stands in the middle of the outline's bounds.
Vec2 Confined(Vec2 wanted, Vec2 halfView, std::span<const Vec2> outline);
