/*
 * Registers the stick fighter's variants of shared level objects, adding no behaviour.
 */
#include "modes/stick/objects/shared_objects.h"

COMPONENT(STObjectElevatorPath, ObjectElevatorPath) {}
COMPONENT(STObjectIsland, ObjectIsland) {}
COMPONENT(STObjectTileHidden, ObjectTileHidden) {}
