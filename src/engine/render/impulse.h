#pragma once
#include "engine/base/math.h"

// The running camera shakes of all sources together.
namespace Impulses {
void Advance();
Vec2 Offset();  // of the view, in units
}  // namespace Impulses
