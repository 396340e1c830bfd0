#include "enemies/monster_weak_point.h"

#include "enemies/object_base.h"

COMPONENT(MonsterWeakPoint, Component) { METHODS(OnHit); }

void MonsterWeakPoint::OnHit() {
  auto* monster = object->GetInParents<ObjectBase>();
  if (monster && !monster->IsDead() && object->Parent()) Send(object->Parent(), "OnKilled");
}

bool MonsterWeakPoint::HitOn(const Collider* touched) {
  auto* weakPoint = touched->Get<MonsterWeakPoint>();
  // What comes fast may meet the solid body first, just inside of it.
  if (!weakPoint && touched->Get<ObjectBase>()) weakPoint = touched->object->GetInChildren<MonsterWeakPoint>();
  if (weakPoint) weakPoint->OnHit();
  return weakPoint;
}
