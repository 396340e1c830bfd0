#pragma once
#include "objects/flow/scenes/view_zones.h"
#include "objects/movers/platforms/keyed_platform.h"
#include "objects/movers/platforms/object_island.h"

// Level objects that serve the stick fighter as they serve the ball.
class STObjectElevatorPath : public ObjectElevatorPath {};
class STObjectIsland : public ObjectIsland {};
class STObjectTileHidden : public ObjectTileHidden {};
