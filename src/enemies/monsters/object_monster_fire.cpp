/*
 * Hands touches of a further burning part to the turret on its parent object, if there is one.
 */
#include "enemies/monsters/object_monster_fire.h"

COMPONENT(ObjectMonsterFire, FireBreather) { FIELDS(m_effectDead); }
COMPONENT(ObjectMonsterFireChild, Component) {}

void ObjectMonsterFireChild::AreaEntered(Collider* other) {
  if (auto* monster = object->Parent()->Get<ObjectMonsterFire>()) monster->AreaEntered(other);
}
