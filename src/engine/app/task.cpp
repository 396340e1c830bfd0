#include "engine/app/modules.h"

namespace TaskModule {
void Reset() {}
void RunAfterStep() {}
void RunFrame() {}
void RunEndOfFrame() {}
}  // namespace TaskModule
