/*
 * Handles the hits on a bubble monster, which all end in TakeHit, whether from a touch, OnKilled
 * or Transform. A surviving monster flinches; a dying one stops acting, swaps the bubble for the
 * burst and goes on to Die.
 */
#include "enemies/monsters/bubble_monster.h"

#include "play/hero/hero_view.h"

COMPONENT(BubbleMonster, Monster) {
  FIELDS(m_ballForce, m_bubble);
  METHODS(OnHit, OnKilled);
}

namespace {
constexpr MonsterDeath kDeath{.paysFirst = true, .rest = 0.5f};
}

void BubbleMonster::Created() {
  Monster::Created();
  ignoreHit = true;  // it flinches in its own way
}

void BubbleMonster::OnHit(Collider* other) {
  if (IsDead()) return;
  auto* hero = HeroOf(other);
  if (hero && hero->ZazEror()) {
    OnKilled();
    // Comes after OnKilled, which has made the body Dynamic by then; other body types don't answer
    // to a force.
    return KnockAway(Get<Body>(), hero->object->Position(), kKnockForce);
  }
  if (hero) PushAway(hero->Get<Body>(), object->Position(), m_ballForce);
  TakeHit(1);
}

void BubbleMonster::TakeHit(int damage) {
  if (IsDead()) return;
  Hurt(damage);
  if (!IsDead()) return Flinch();
  StopActing();
  if (m_bubble) m_bubble->SetActive(false);
  if (Object* burst = Burst()) burst->SetActive(true);
  Get<Body>()->SetType(BodyType::Dynamic);
  Die(kDeath);
}

bool BubbleMonster::Transform() {
  OnKilled();
  // It bursts instead of taking a gold form, so no transformation is reported.
  return false;
}
