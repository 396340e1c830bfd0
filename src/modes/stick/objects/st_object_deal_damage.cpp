/*
 * Deals a prepared blow to the hero on entry, with a damage that can be changed at any time.
 */
#include "modes/stick/objects/st_object_deal_damage.h"

#include "core/is_hero.h"
#include "core/st_game_controller.h"

COMPONENT(STObjectDealDamage, Component) { FIELDS(m_damage); }

void STObjectDealDamage::Created() {
  // UpdateDamage may have run earlier and made the blow already; that one is kept.
  if (!m_infor) m_infor = MakeBlow(m_damage, object);
}

void STObjectDealDamage::AreaEntered(Collider* other) {
  if (IsHero(other)) STGameController::HitPlayer(m_infor);
}

void STObjectDealDamage::UpdateDamage(int damage) {
  m_damage = damage;
  if (m_infor)
    m_infor->damage = damage;
  else
    m_infor = MakeBlow(damage, object);
}
