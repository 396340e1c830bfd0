#include "engine/app/modules.h"
#include "engine/physics/link.h"

namespace PhysicsModule {
void Reset() {}
void WritePoses() {}
void Solve(float) {}
void DeliverContacts() {}
void DeliverForcedExits() {}
bool SolvedPerFrame() { return false; }
}  // namespace PhysicsModule

namespace PhysicsLink {
void Moved(Object*) {}
void Reparented(Object*) {}
void LayerChanged(Object*) {}
void Doomed(Component*) {}
}  // namespace PhysicsLink
