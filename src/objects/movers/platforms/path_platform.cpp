/*
 * Turns the points placed in the level into world positions once, at creation, so they stay put
 * while the platform moves.
 */
#include "objects/movers/platforms/path_platform.h"

COMPONENT(PathPlatform, Component) {
  FIELDS(speed, platformType, localNodes, waitTimes);
  METHODS(MoveForward, MoveBackward, ResetPlatform);
}

void PathPlatform::Created() {
  // Keeps m_worldNode[0] valid for an empty list.
  if (localNodes.empty()) localNodes.emplace_back();
  for (const Vec3& node : localNodes) m_worldNode.push_back(object->ToWorld(node));
}
