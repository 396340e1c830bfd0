#pragma once
#include "engine/engine.h"

// Somebody jumps for joy on the spot and is gone with a burst. `parting` runs just before.
void SayFarewell(Object* leaving, const TemplateAsset& burst, std::function<void()> parting = {});
