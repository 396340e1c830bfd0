/*
 * Registers the two-hero names of shared level objects as components, with no fields or methods
 * added.
 */
#include "modes/redblue/shared_objects.h"

COMPONENT(ObjectHomeChildRedBlue, ObjectHomeChild) {}
COMPONENT(ObjectHiddenTileRedBlue, ObjectTileHidden) {}
COMPONENT(ObjectCloudRedBlue, ObjectCloud) {}
COMPONENT(ObjectCloudTopRedBlue, ObjectCloudTop) {}
COMPONENT(ObjectSpringsRedBlue, ObjectSprings) {}
COMPONENT(MonsterBombRedBlue, MonsterBomb) {}
