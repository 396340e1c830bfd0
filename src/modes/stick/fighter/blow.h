#pragma once
#include <memory>

#include "core/running_level.h"

// Who deals blows has one of these for all its targets. Who is struck may keep it, but never changes it.
using Blow = std::shared_ptr<DamageDealerInfo>;

inline Blow MakeBlow(int damage, Object* attacker) {
  auto blow = std::make_shared<DamageDealerInfo>();
  blow->damage = damage;
  blow->attackerTransform = attacker;
  return blow;
}

// Reaches whatever can be struck there; the fighter is hurt by STGameController::HitPlayer alone.
inline void Strike(Object* target, const Blow& blow) {
  Send(target, "OnHit", std::static_pointer_cast<SharedRecord>(blow));
}
