#include "engine/app/modules.h"

namespace ClockModule {
void Reset() {}
void BeginFrame(float) {}
void BeginStep() {}
void EndStep() {}
}  // namespace ClockModule
