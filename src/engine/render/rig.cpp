#include "engine/app/modules.h"

namespace CameraModule {
void Reset() {}
void MoveRig() {}
}  // namespace CameraModule
