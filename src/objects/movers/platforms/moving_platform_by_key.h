#pragma once
#include "objects/movers/platforms/waypoint_platform.h"

// Goes to the point whose key is fired, and on through the points without a key that follow it.
class MovingPlatformByKey : public WaypointPlatform {
 public:
  std::vector<std::string> keys{""};  // of each point; "": only passed through

  void Created() override;
  void OnTrigger(std::string key, bool state, Object* source);

 protected:
  void Travel(float step) override;
};
