/*
 * Does nothing: every hook is empty and SolvedPerFrame always answers false.
 */
#include "engine/app/modules.h"

namespace PhysicsModule {
void Reset() {}
void WritePoses() {}
void Solve(float) {}
void DeliverContacts() {}
void DeliverForcedExits() {}
bool SolvedPerFrame() { return false; }
}  // namespace PhysicsModule
