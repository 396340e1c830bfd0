/*
 * Flies along a path until a weapon hits it, then lets physics throw it down. Dead ends the flight
 * and makes the body dynamic; from then on AreaEntered looks only for the ground, where Land plays
 * the last clip and OnDead removes the object.
 */
#include "enemies/monsters/object_monster_fly1.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterFly1, Component) {
  FIELDS(m_path, m_moveTime, m_healthReduce, m_body, m_spine, m_effectDead, m_effectBlood, m_rigidbody, m_audioHit,
         m_audioHurt);
}

namespace {
constexpr float kHitHeard = 5, kDeathHeard = 10;
constexpr float kBloodTime = 1;
constexpr float kFallGravity = 5, kFallMass = 2;
constexpr Vec2 kThrow{1000, 1500};
}  // namespace

void ObjectMonsterFly1::AreaEntered(Collider* other) {
  const Tag& tag = other->object->tag;
  if (m_dead) {
    if (tag == "ground") Land();
  } else if (IsHero(other)) {
    if (other->Get<HeroView>()) GameController::UpdateHealth(-1);
  } else if (tag == "weapon") {
    SoundManager::PlaySound3D(object->id, m_audioHit, kHitHeard, false, object->Position());
    InitEffectBlood();
    // It is thrown away from the weapon: at x = 3 with the weapon at 5 it goes left, and with
    // equal x to the right.
    Dead(object->Position().x < other->object->Position().x ? -1 : 1);
  }
}

void ObjectMonsterFly1::InitEffectBlood() {
  if (m_effectBlood) Destroy(Instantiate(m_effectBlood.Shared(), object->Position(), object->Parent()), kBloodTime);
}

void ObjectMonsterFly1::Dead(int direction) {
  if (std::exchange(m_dead, true)) return;
  SoundManager::PlaySound3D(object->id, m_audioHurt, kDeathHeard, false, object->Position());
  // The path must let go before physics takes over, or both would move the object.
  m_flight.End();
  m_body->SetActive(false);
  m_rigidbody->SetType(BodyType::Dynamic);
  m_rigidbody->SetGravityScale(kFallGravity);
  m_rigidbody->SetMass(kFallMass);
  m_rigidbody->AddForce({kThrow.x * static_cast<float>(direction), kThrow.y});
}

void ObjectMonsterFly1::Land() {
  // It may touch several pieces of ground, but the clip and the removal must start only once.
  if (std::exchange(m_landed, true)) return;
  // Without simulation it stays where it came down while the clip plays.
  m_rigidbody->SetSimulated(false);
  m_spine->Play("dead", false).OnComplete([this] { OnDead(); });
}

void ObjectMonsterFly1::OnDead() {
  if (m_effectDead) Instantiate(m_effectDead.Shared(), m_body->Position(), object->Parent());
  Destroy(object);
}
