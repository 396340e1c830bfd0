/*
 * Leaves the sound module's start, stop and advance without effect.
 */
#include "engine/app/modules.h"

namespace SoundModule {
void Start(bool) {}
void Stop() {}
void Advance() {}
}  // namespace SoundModule
