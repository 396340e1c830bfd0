#pragma once
#include "engine/engine.h"

// The base of everything that trails behind the ball after it was picked up.
class ObjectFollowable : public Component {
 public:
  int index = 0;  // place in the ball's queue, from 1; the ball keeps it
  bool collected = false;

  static inline PerLevel<int> followableObjectsCollectedCount;  // by those that count themselves
  static inline Event<Object* /*collected*/> followableObjectCollectEvent;
};
