#pragma once
#include "engine/engine.h"

void MeasureLevel(const Object& level);
// Far outside all that the running level holds, from where nobody comes back.
bool IsLost(Vec2 place);
