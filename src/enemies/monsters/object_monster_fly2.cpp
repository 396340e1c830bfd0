/*
 * Flies on a path, hurts an ordinary ball at its body and is hurt by a ball on its top. Every way
 * of losing health goes through TakeHit, which ends the flight and starts the death when none is
 * left. A gold form gets no flight at all.
 */
#include "enemies/monsters/object_monster_fly2.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterFly2, Monster) {
  FIELDS(m_path, m_moveTime, m_healthReduce, m_ignoreFlip, m_audioHurt, m_deadForce, m_fly2);
  METHODS(OnBodyTriggerEnter2D, OnTopTriggerEnter2D, OnHit, OnKilled, RemoveCollision);
}

namespace {
constexpr MonsterDeath kDeath{.drops = true, .paysFirst = true, .rest = 0.5f};
}

void ObjectMonsterFly2::Created() {
  Monster::Created();
  ignoreHit = true;
}

void ObjectMonsterFly2::Started() {
  Monster::Started();
  if (m_isGold)
    spine->ClearAll();
  else
    m_flight.Start(object, m_path, m_moveTime);
}

void ObjectMonsterFly2::PhysicsStep() {
  Monster::PhysicsStep();
  if (!m_ignoreFlip) m_flight.FaceWay();
}

// --- Touches ---

void ObjectMonsterFly2::OnBodyTriggerEnter2D(Collider* other) {
  auto* hero = IsHero(other) ? other->Get<HeroView>() : nullptr;
  if (!hero || IsDead()) return;
  // The value only decides whether it hurts: 20 costs one heart just as 1 does. The big ball, or a
  // value below 1, gets past this and beats it.
  if (!hero->ZazEror() && m_healthReduce >= 1) {
    GameController::UpdateHealth(-1);
    return PushAway(other->AttachedBody(), object->Position(), kBallForce);
  }
  KnockOff(hero->object->Position());
  TakeHit(currentHp());
}

void ObjectMonsterFly2::KnockOff(Vec2 from) {
  auto* body = Get<Body>();
  // The body has to be dynamic before the push, or the force would not move it.
  body->SetType(BodyType::Dynamic);
  KnockAway(body, from, m_deadForce);
}

void ObjectMonsterFly2::OnTopTriggerEnter2D(Collider* other) {
  if (!IsHero(other) || IsDead()) return;
  auto* hero = other->Get<HeroView>();
  if (hero && !hero->ZazEror()) PushAway(other->AttachedBody(), object->Position(), kBallForce);
  TakeHit(1);
}

void ObjectMonsterFly2::TakeHit(int damage) {
  // OnHit and OnKilled come here without a check of their own, so a dead one is turned away here.
  if (IsDead()) return;
  Hurt(damage);
  if (!IsDead()) return;
  m_flight.End();
  // With its top switched off, the dying flyer can no longer be jumped on.
  if (Object* top = object->Find("top")) top->SetActive(false);
  Die(kDeath);
}

void ObjectMonsterFly2::RemoveCollision() {
  Object* top = object->Find("top");
  auto* collider = top ? top->Get<Collider>() : nullptr;
  if (!collider) return;
  for (auto* hero : FindAll<HeroView>()) IgnorePair(hero->Get<Collider>(), collider);
}
