/*
 * Turns touches on hazard parts into damage. A part passes whatever enters its area to the hazard
 * it belongs to, whose Hurt calls HurtByTouch with its own two damage values, so the parts hold no
 * numbers themselves. The strip's halves also follow the fighter's immunity with their push.
 */
#include "modes/stick/objects/stick_hazards.h"

#include "core/is_hero.h"
#include "core/st_game_controller.h"
#include "modes/stick/enemies/st_object_monster.h"

COMPONENT(STObjectFlax, SpikeStrip) { FIELDS(m_playerDamage, m_monsterDamage); }
COMPONENT(STObjectFlaxFall, ObjectFlaxFall) { FIELDS(m_playerDamage, m_monsterDamage); }
COMPONENT(STObjectMace, ObjectMace) {
  FIELDS(m_playerDamage, m_monsterDamage);
  METHODS(MoveByTrigger);
}
COMPONENT(STObjectSaw, RunningSaw) { FIELDS(m_playerDamage, m_monsterDamage); }
COMPONENT(STObjectFlaxChild, Component) {}
COMPONENT(STObjectFlaxFallChild, SpikeTip) {}
COMPONENT(STObjectMaceChild, Component) { FIELDS(m_parent); }
COMPONENT(STObjectSawChild, Component) { FIELDS(m_object); }

bool HurtByTouch(const Collider* touched, Object* part, int playerDamage, int monsterDamage) {
  if (IsHero(touched)) {
    STGameController::HitPlayer(MakeBlow(playerDamage, part));
    return true;
  }
  // The result matters to the falling tip: false lets it pass by, while a hit on the fighter or a
  // monster counts as a meeting.
  if (!touched->Get<STObjectMonster>()) return false;
  Strike(touched->object, MakeBlow(monsterDamage, part));
  return true;
}

void STObjectFlaxChild::Created() {
  if (object->Parent()) m_flax = object->Parent()->Get<STObjectFlax>();
  m_areaEffector = Get<AreaPush>();
  STGameController::updatePlayerImmunityEvent.Listen(this, &STObjectFlaxChild::OnPlayerImmunity);
}

void STObjectFlaxChild::OnPlayerImmunity(bool active) {
  if (!m_areaEffector) return;
  // Changes the player's bit and keeps the other layers. With pushed layers 0110 and player 0010,
  // immunity leaves 0100 and its end gives 0110 again.
  const auto player = Layers({"player"}).bits;
  auto& pushed = m_areaEffector->layers.bits;
  pushed = active ? pushed & ~player : pushed | player;
}

void STObjectFlaxChild::AreaEntered(Collider* other) {
  if (m_flax) m_flax->Hurt(other, object);
}

bool STObjectFlaxFallChild::Meets(Collider* other) {
  const std::string& tag = other->object->tag;
  // The level's surfaces come first, so they stop the tip without asking the hazard.
  if (tag == "ground" || tag == "one-way" || tag == "elevator") return true;
  auto* spike = m_flax->Get<STObjectFlaxFall>();
  return spike && spike->Hurt(other, object);
}

void STObjectMaceChild::AreaEntered(Collider* other) {
  if (m_parent) m_parent->Hurt(other, object);
}

void STObjectSawChild::AreaEntered(Collider* other) {
  if (m_object) m_object->Hurt(other, object);
}
