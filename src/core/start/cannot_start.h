#pragma once
#include "engine/engine.h"

// Without some things the game can't run: it says which, and ends.
inline void CannotStartWithout(std::string_view thing) {
  LogError("The game can't start without {}", thing);
  App::Quit(1);
}
