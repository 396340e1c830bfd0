/*
 * Registers ObjectFollowable as a component, with no fields or methods listed.
 */
#include "play/hero/object_followable.h"

COMPONENT(ObjectFollowable, Component) {}
