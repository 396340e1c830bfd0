#pragma once
#include "objects/flow/doors/object_home.h"
#include "objects/flow/scenes/view_zones.h"
#include "objects/hazards/object_springs.h"
#include "objects/movers/object_cloud.h"

// Level objects that serve two heroes as they serve one.
using ObjectHomeChildRedBlue = ObjectHomeChild;
using ObjectHiddenTileRedBlue = ObjectTileHidden;
using ObjectCloudRedBlue = ObjectCloud;
using ObjectCloudTopRedBlue = ObjectCloudTop;
using ObjectSpringsRedBlue = ObjectSprings;
