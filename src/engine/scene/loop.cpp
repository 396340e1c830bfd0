/*
 * Gives the scene steps of SceneModule empty bodies, so calling them changes nothing.
 */
#include "engine/app/modules.h"

namespace SceneModule {
void Reset() {}
void RunStarted() {}
void RunPhysicsStep() {}
void RunFrame() {}
void RunLateFrame() {}
void RunDestroys() {}
}  // namespace SceneModule
