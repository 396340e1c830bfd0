#pragma once
#include "objects/flow/object_home.h"
#include "objects/flow/view_zones.h"
#include "objects/movers/object_cloud.h"
#include "objects/movers/object_springs.h"

// Level objects that serve two heroes as they serve one.
using ObjectHomeChildRedBlue = ObjectHomeChild;
using ObjectHiddenTileRedBlue = ObjectTileHidden;
using ObjectCloudRedBlue = ObjectCloud;
using ObjectCloudTopRedBlue = ObjectCloudTop;
using ObjectSpringsRedBlue = ObjectSprings;
