#pragma once
#include "engine/engine.h"

// A level object pays the player: coins fly to the display, and its label, if it has one, tells how many.
void GiveCoins(Object* giver, int coins, WorldText* label);
