/*
 * Registers the four monsters and gives the flyer its own answer to touches. Both of its triggers
 * ignore anything but a hero, and a flyer already dead; they push through Throw first and then
 * settle who is hurt.
 */
#include "modes/redblue/monsters_red_blue.h"

#include "core/game_controller.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterSquareRedBlue, ObjectMonsterSquare) {
  FIELDS(m_ballForce);
  METHODS(OnTouch);
}
COMPONENT(ObjectMonsterGroundJumpRedBlue, ObjectMonsterGroundJump) {
  FIELDS(m_ballForce);
  METHODS(OnTouch);
}
COMPONENT(ObjectMonsterGroundBoomRedBlue, ObjectMonsterGroundBoom) {
  FIELDS(m_ballForce);
  METHODS(OnTouch);
}
COMPONENT(ObjectMonsterFly2RedBlue, ObjectMonsterFly2) { FIELDS(m_ballForce); }

namespace {
constexpr WalkerKind kBomb{.killed = {.drops = true, .silent = true}, .goldOffset = 2};
}

const WalkerKind& ObjectMonsterGroundBoomRedBlue::Kind() const { return kBomb; }

// --- The flyer ---

void ObjectMonsterFly2RedBlue::OnBodyTriggerEnter2D(Collider* other) {
  auto* hero = other->Get<HeroView>();
  if (!hero || IsDead()) return;
  Throw(hero);
  // A golden flyer dies here without costing health. Otherwise a hero without ZazEror loses one
  // health, and only if m_healthReduce is above zero; the amount itself is not used.
  if (hero->ZazEror() || m_isGold)
    OnKilled();
  else if (m_healthReduce > 0)
    GameController::UpdateHealth(-1);
}

void ObjectMonsterFly2RedBlue::OnTopTriggerEnter2D(Collider* other) {
  auto* hero = other->Get<HeroView>();
  if (!hero || IsDead()) return;
  Throw(hero);
  OnKilled();
}

void ObjectMonsterFly2RedBlue::Throw(HeroView* hero) {
  if (hero->ZazEror())
    KnockOff(hero->object->Position());
  else
    PushAway(hero->Get<Body>(), object->Position(), m_ballForce);
}
