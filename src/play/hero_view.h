#pragma once
#include "engine/engine.h"

// What a ball's movement needs of its look, which sits on the same object.
class HeroView : public Component {
 public:
  virtual bool ZazEror() const = 0;         // the big form is on
  virtual void Hyposis(bool isActive) = 0;  // heart eyes, or back to idle
};
