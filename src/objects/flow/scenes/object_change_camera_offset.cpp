/*
 * Registers the camera offset zone, whose enter and leave handling is inline in its header.
 */
#include "objects/flow/scenes/object_change_camera_offset.h"

COMPONENT(ObjectChangeCameraOffset, Component) { FIELDS(offset); }
