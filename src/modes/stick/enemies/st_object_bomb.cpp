/*
 * Explodes when Init is called: shows the effect, strikes whatever its own collider overlaps at
 * that moment, and removes itself 0.2 seconds later.
 */
#include "modes/stick/enemies/st_object_bomb.h"

#include "core/is_hero.h"
#include "core/st_game_controller.h"

COMPONENT(STObjectBomb, Component) { FIELDS(m_effectExplosion, m_contactFilter2D); }

namespace {
constexpr float kBombRemains = 0.2f;
}

void STObjectBomb::Init(int damage, int scale) {
  if (m_effectExplosion) {
    // A sibling of the bomb, not a child, so destroying the bomb does not take the effect along.
    Object* effect = Instantiate(m_effectExplosion.Shared(), object->Position(), object->Parent());
    effect->SetLocalScale(static_cast<float>(scale));
    effect->SetRotation(0);
  }
  HitTargets(MakeBlow(damage, object));
  Destroy(object, kBombRemains);
}

void STObjectBomb::HitTargets(const Blow& blow) const {
  bool fighterHit = false;  // he has several colliders
  for (Collider* reached : Overlapping(*Get<Collider>(), m_contactFilter2D)) {
    if (!IsHero(reached))
      Strike(reached->object, blow);
    else if (!std::exchange(fighterHit, true))
      STGameController::HitPlayer(blow);
  }
}
