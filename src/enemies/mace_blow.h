#pragma once
#include "engine/engine.h"

// Whether that is the solid head of a mace. It strikes the enemy once in each drop and passes through it then; it would
// press it into the ground otherwise.
bool TakeMaceBlow(Component* enemy, const Collision& collision);
