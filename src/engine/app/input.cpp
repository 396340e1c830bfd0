#include "engine/app/modules.h"

namespace InputModule {
void Reset() {}
void BeginFrame() {}
void DeliverPointers() {}
}  // namespace InputModule
