/*
 * Registers the abstract HeroView as a component, with no fields listed.
 */
#include "play/hero_view.h"

COMPONENT(HeroView, Component) {}
