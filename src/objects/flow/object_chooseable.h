#pragma once
#include "engine/engine.h"

// The base of what the player can choose by standing at it.
class ObjectChooseable : public Component {
 public:
  Image icon;  // for the button that chooses; may be none
};
