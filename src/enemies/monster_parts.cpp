/*
 * Turns touches on an enemy's child colliders into messages such as OnHit, OnAttack and OnVision,
 * mostly sent to the parent object. Touch holds the shared decision between beating the monster
 * and hurting the hero, and MonsterBody calls it with its own position and force. Several parts
 * also throw the ball back with PushAway.
 */
#include "enemies/monster_parts.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_model.h"
#include "enemies/object_base.h"
#include "play/hero/ball_movement.h"
#include "play/hero/hero_view.h"

COMPONENT(MonsterTop, Component) {}
COMPONENT(MonsterBody, Component) { FIELDS(m_ballForce); }
COMPONENT(MonsterHead, Component) { FIELDS(m_monster); }
COMPONENT(MonsterHead1, Component) { FIELDS(m_ballForce); }
COMPONENT(MonsterVision, Component) {}
COMPONENT(MonsterDamgeable, Component) { FIELDS(m_damage, m_damageable); }
COMPONENT(MonsterJump, Component) {
  FIELDS(m_rigidbody);
  METHODS(OnJump);
}

// Set anew each frame, so that the part stays upright when its parent turns.
void MonsterTop::Frame() { object->SetRotation(0); }

void MonsterTop::CollisionBegan(const Collision& collision) {
  if (!IsHero(collision.object)) return;
  // Sent without a collider, which HeroOf takes as a touch by the ball.
  Send(object->Parent(), "OnHit");
  if (collision.body) PushAway(collision.body, object->Position(), kBallForce);
}

void Touch(ObjectBase* monster, Vec2 from, Collider* other, float ballForce, bool canHurt) {
  auto* ball = IsHero(other) ? other->Get<BallMovement>() : nullptr;
  if (!monster || monster->IsDead() || !ball) return;
  auto* hero = other->Get<HeroView>();
  bool big = hero && hero->ZazEror();
  // A big ball wins from any side, and so does any ball when the monster can't hurt. Otherwise a
  // falling ball hits, and one that isn't falling costs the hero a heart.
  if (big || !canHurt || ball->isFalling()) {
    Send(monster->object, "OnHit", Ref<Component>(other));
  } else {
    Send(monster->object, "OnAttack");
    GameController::UpdateHealth(-1);
  }
  // The big ball isn't thrown back and keeps its way.
  if (!big) PushAway(ball->playerRigidbody, from, ballForce);
}

void MonsterBody::AreaEntered(Collider* other) {
  Touch(object->Parent()->Get<ObjectBase>(), object->Position(), other, m_ballForce);
}

void MonsterHead::AreaEntered(Collider*) {
  if (m_monster) Send(m_monster, "OnHurt");
}

void MonsterHead1::AreaEntered(Collider* other) {
  // Compares the two positions, not the point of contact: a ball at exactly the head's height
  // doesn't count.
  if (!IsHero(other) || other->object->Position().y <= object->Position().y) return;
  Send(object->Parent(), "HeadGetHit");
  if (Body* ball = other->AttachedBody()) PushAway(ball, object->Position(), m_ballForce);
}

void MonsterVision::Frame() { object->SetRotation(0); }

void MonsterVision::Tell(const Collider* other) {
  if (!IsHero(other) || !other->AttachedBody()) return;
  auto data = std::make_shared<MonsterVisionData>();
  // A ball straight above or below counts as on the right.
  data->direction = other->object->Position().x >= object->Position().x ? 1 : -1;
  // Sent as the base type SharedRecord, so a receiver has to cast it back to read the direction.
  Send(object->Parent(), "OnVision", std::shared_ptr<SharedRecord>(data));
}

void MonsterDamgeable::AreaEntered(Collider* other) {
  // Nobody can dodge while a scene holds the controls.
  if (m_damageable && !MainModel::inCutscene && IsHero(other)) GameController::UpdateHealth(-m_damage);
}

void MonsterJump::OnJump(float jumpValue) {
  // Replaces the vertical speed instead of adding to it, so the jump is equally strong from a
  // fall; the horizontal speed stays.
  if (m_rigidbody) m_rigidbody->SetVelocity({m_rigidbody->Velocity().x, jumpValue});
}
