#pragma once
#include "engine/engine.h"

// Whether it is the player's: the ball, or the hero of another mode. Asked of a collider, a body or the object itself.
inline bool IsHero(const Object* object) { return object && object->tag == "Player"; }
inline bool IsHero(const Component* part) { return part && IsHero(part->object); }
