/*
 * Defines the interface module's Reset and PlaceCanvas, both with empty bodies.
 */
#include "engine/app/modules.h"

namespace InterfaceModule {
void Reset() {}
void PlaceCanvas() {}
}  // namespace InterfaceModule
