/*
 * Takes health from a monster that has a health bar, at each contact by area or collision.
 */
#include "objects/hazards/object_weapon.h"

#include "enemies/object_base.h"

COMPONENT(ObjectWeapon, Component) { FIELDS(m_damage); }

void ObjectWeapon::CollisionBegan(const Collision& collision) {
  if (collision.collider) Strike(collision.collider);
}

void ObjectWeapon::Strike(Collider* touched) const {
  if (touched->object->Layer() == LayerNamed("trigger")) return;  // the monster only sees it
  // The touched collider may sit on a part below the monster.
  auto* monster = touched->object->GetInParents<ObjectBase>();
  if (monster && monster->healthProgress) monster->Hurt(m_damage);
}
