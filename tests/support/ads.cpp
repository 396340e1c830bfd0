/*
 * Registers AskedAds with the engine as a kind of IAdsServicce.
 */
#include "support/ads.h"

COMPONENT(AskedAds, IAdsServicce) {}
