#pragma once
#include "engine/engine.h"

// Where the ball wakes the level's bosses, on a trigger that stands by itself: a boss that waits feels nothing.
class BossVisibleRange : public Component {
 public:
  void AreaEntered(Collider* other) override;

 private:
  static inline PerLevel<bool> m_stop;  // the first one entered calls them all
};
