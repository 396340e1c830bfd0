#pragma once
#include "engine/engine.h"

// The light of lamps and glowing things.

void SetLightRadius(PointLight* light, float radius);    // it is full up to half of that
void Flare(PointLight* light, float peak, float after);  // for a moment
