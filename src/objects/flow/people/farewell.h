#pragma once
#include "engine/engine.h"

// Somebody jumps for joy on the spot; then `leaving`, which is that one or holds it, is gone with a burst. `parting`
// runs just before.
void SayFarewell(Object* jumping, Object* leaving, const TemplateAsset& burst, std::function<void()> parting = {});
