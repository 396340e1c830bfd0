#include "engine/app/modules.h"

namespace AnimationModule {
void Reset() {}
void Advance() {}
}  // namespace AnimationModule
