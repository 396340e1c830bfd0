#pragma once
#include "engine/engine.h"

// Where hazards and bullets kill a monster outright.
class MonsterWeakPoint : public Component {
 public:
  void OnHit();

  static void HitOn(const Collider* touched);  // harmless when there is none on it
};
