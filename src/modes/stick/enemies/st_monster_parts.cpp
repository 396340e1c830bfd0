/*
 * Passes what child triggers feel on to the parent object: the hero's coming and going as messages
 * by name, blows as a strike on the parent.
 */
#include "modes/stick/enemies/st_monster_parts.h"

#include "core/is_hero.h"

COMPONENT(STMonsterActiveRange, Component) {}
COMPONENT(STMonsterBody, Component) { METHODS(OnHit); }

void STMonsterActiveRange::AreaEntered(Collider* other) {
  if (IsHero(other)) Send(object->Parent(), "PlayerInRange", Ref<Component>(other));
}

void STMonsterActiveRange::AreaLeft(Collider* other) {
  if (IsHero(other)) Send(object->Parent(), "PlayerOutRange", Ref<Component>(other));
}

void STMonsterBody::OnHit(Blow attackerInfor) { Strike(object->Parent(), attackerInfor); }
