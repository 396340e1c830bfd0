/*
 * Registers the base without data fields; index is set during play.
 */
#include "objects/flow/object_followable.h"

COMPONENT(ObjectFollowable, Component) {}
