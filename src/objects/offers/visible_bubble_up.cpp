/*
 * Registers the component under its name, with no fields to fill.
 */
#include "objects/offers/visible_bubble_up.h"

COMPONENT(VisibleBubbleUp, Component) {}
