#include "engine/app/modules.h"

namespace TweenModule {
void Reset() {}
void Advance() {}
}  // namespace TweenModule
