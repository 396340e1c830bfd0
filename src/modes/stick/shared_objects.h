#pragma once
#include "objects/flow/view_zones.h"
#include "objects/movers/keyed_platform.h"
#include "objects/movers/object_island.h"

// Level objects that serve the stick fighter as they serve the ball.
using STObjectElevatorPath = ObjectElevatorPath;
using STObjectIsland = ObjectIsland;
using STObjectTileHidden = ObjectTileHidden;
