#pragma once
#include "engine/engine.h"

// The pull of a small planet on the ball, and what the ball's controls do there.
struct TinyPlanetData : SharedRecord {
  Vec3 planetPosition;  // its centre, set when the planet starts
  float suckIntensity = 0;
  float ballMovementIntensity = 0;
  float ballJumpIntensity = 0;
  RECORD(planetPosition, suckIntensity, ballMovementIntensity, ballJumpIntensity)
};
