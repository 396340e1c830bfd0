#pragma once
#include "objects/movers/platforms/waypoint_platform.h"

// Travels from point to point and waits at each.
class MovingPlatform : public WaypointPlatform {
 protected:
  void Travel(float step) override;

 private:
  void Arrive();
};
