#pragma once
#include "engine/engine.h"

// Where hazards and bullets kill a monster outright.
class MonsterWeakPoint : public Component {
 public:
  void OnHit();

  static bool HitOn(const Collider* touched);  // false when there is none on it
};
