#pragma once
#include "enemies/object_base.h"

// A monster that stood hidden in the level steps out of a portal: half of the time opens the portal, in the other half
// the monster grows. It wakes whole, and the portal goes.
Task EnterThroughPortal(Ref<ObjectBase> monster, Ref<Object> portal, Vec2 portalSize, float time, float closing);
