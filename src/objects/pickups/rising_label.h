#pragma once
#include "engine/engine.h"

// Shows a pickup's own label, which outlives the pickup under `parent`: it rises to `height`, fades and is gone.
void RaiseLabel(WorldText* label, std::string text, Object* parent, float height);
