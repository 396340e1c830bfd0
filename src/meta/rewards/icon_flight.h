#pragma once
#include <functional>

#include "engine/engine.h"

// An icon flies in a bow to the place where it is counted, swells, fades and is gone. Continues the icon's sequence.
struct IconFlight {
  Ref<Object> target;
  Vec2 bend;  // the first stretch of the way
  float arrivalScale;
  std::function<void()> arrived, counted;  // as it arrives; when it has faded

  void Append(Sequence& sequence, Object* icon) const;
};
