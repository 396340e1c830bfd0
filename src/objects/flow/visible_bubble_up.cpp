/*
 * Registers a component that lists no fields or methods of its own.
 */
#include "objects/flow/visible_bubble_up.h"

COMPONENT(VisibleBubbleUp, Component) {}
