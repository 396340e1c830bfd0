#pragma once
#include "engine/engine.h"

// What hazards and bullets do to whom they touch: the ball loses health, a monster is hit at its weak point.
// False when it was neither.
bool Strike(const Collider* touched, int damage);
