/*
 * Drives a small hopping enemy that does nothing until Init is called. Hops does the moving,
 * stepped from PhysicsStep, while this class settles who gets hurt: the ball through OnTrigger,
 * the child through mace blows.
 */
#include "enemies/bosses/object_boss_viking_child.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/mace_blow.h"
#include "enemies/trigger_controller.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectBossVikingChild, ObjectBase) {
  FIELDS(m_isRight, m_moveSpeed, m_jumpPower, m_layerGround, m_audioJump, m_audioLanding);
  METHODS(OnTrigger);
}

void ObjectBossVikingChild::Init() {
  ExpectHealthBar(*this);
  auto* box = Get<BoxCollider>();
  // Their solid bodies pass through each other, so the ball loses health through OnTrigger and not
  // through this collision.
  if (auto* ball = FindFirst<HeroView>()) IgnorePair(box, ball->Get<Collider>());
  for (auto* other : FindAll<ObjectBossVikingChild>())  // they would block each other for ever
    if (other != this) IgnorePair(box, other->Get<BoxCollider>());
  m_hops.Init(this,
              {.body = Get<Body>(),
               .box = box,
               .ground = m_layerGround,
               .moveSpeed = m_moveSpeed,
               .jumpPower = m_jumpPower,
               .jump = m_audioJump,
               .landing = m_audioLanding,
               .looks = -1},
              m_isRight);
  m_hops.Start();
}

void ObjectBossVikingChild::PhysicsStep() {
  ObjectBase::PhysicsStep();
  m_hops.Step();
}

void ObjectBossVikingChild::OnTrigger(Collider* other) {
  if (!IsDead() && IsHero(other)) GameController::UpdateHealth(-1);
}

void ObjectBossVikingChild::CollisionBegan(const Collision& collision) {
  if (!TakeMaceBlow(this, collision) || IsDead()) return;
  Hurt(1);
  // Only a survivor freezes; after the last blow the hops belong to IDie.
  if (!IsDead()) m_hops.Freeze();
}

void ObjectBossVikingChild::Dead() {
  StopTasks();
  Run(IDead());
}

Task ObjectBossVikingChild::IDead() {
  co_await m_hops.IDie();
  // Has to come before Destroy, which takes the component along with the object.
  if (auto* keys = Get<TriggerController>()) keys->TriggerDead();
  Destroy(object);
}
