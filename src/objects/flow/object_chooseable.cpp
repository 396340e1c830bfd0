/*
 * Registers the component with the icon as its one data field.
 */
#include "objects/flow/object_chooseable.h"

COMPONENT(ObjectChooseable, Component) { FIELDS(icon); }
