#pragma once
#include "engine/engine.h"

// The base of what trails the ball after it was picked up.
class ObjectFollowable : public Component {
 public:
  static inline int followableObjectsCollectedCount = 0;  // in the running level
  int index = 0;                                          // place in the ball's queue, from 1; the ball writes it
};
