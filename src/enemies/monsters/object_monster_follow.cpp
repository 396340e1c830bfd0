/*
 * Rays to the left and right look for the player layer in each physics step, and a hit pushes the
 * body that way. Contact with a hero starts a repeating task that takes health, and the end of the
 * contact stops it. Death pays the coins and destroys the object.
 */
#include "enemies/monsters/object_monster_follow.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "play/effects/coin_effect.h"

COMPONENT(ObjectMonsterFollow, ObjectBase) {
  FIELDS(m_force, m_timeWaitToHit, m_coin, m_playerLayer, m_collider, m_audioHurt);
  METHODS(OnDead, Reset);
}

void ObjectMonsterFollow::Created() {
  ObjectBase::Created();
  ExpectHealthBar(*this);
  m_parent = object->Parent();
  m_scale = object->LocalScale();
}

void ObjectMonsterFollow::Reset() {
  object->SetParent(m_parent);
  object->SetLocalScale(m_scale);
}

void ObjectMonsterFollow::PhysicsStep() {
  ObjectBase::PhysicsStep();
  if (IsDead() || Hurting() || Paused()) return;
  // Forces add up from step to step, so it gathers speed. With m_force at 80, a hit on the left
  // adds -80; hits on both sides cancel out.
  for (int direction : {-1, 1})
    if (Sees(direction)) Get<Body>()->AddForce({static_cast<float>(m_force * direction), 0});
}

bool ObjectMonsterFollow::Sees(int direction) const {
  Vec2 ahead{static_cast<float>(direction), 0};
  return Raycast(m_collider->WorldBounds().center, ahead, kEndlessRay, {m_playerLayer, false}).has_value();
}

void ObjectMonsterFollow::CollisionBegan(const Collision& collision) {
  if (IsHero(collision.object) && !IsDead()) m_timer.Run(this, ReduceHealth());
}

void ObjectMonsterFollow::CollisionEnded(const Collision& collision) {
  if (IsHero(collision.object)) m_timer.Stop();
}

Task ObjectMonsterFollow::ReduceHealth() {
  // The heart goes before the wait. At 1 second, a touch of 2.5 seconds costs three: at 0, 1 and
  // 2. The loop has no exit, so CollisionEnded has to stop it.
  while (true) {
    GameController::UpdateHealth(-1);
    co_await Seconds(m_timeWaitToHit);
  }
}

void ObjectMonsterFollow::Dead() {
  SoundManager::PlaySound3D(object->id, m_audioHurt, kHearing, false, object->Position());
  // Under the parent, because OnDead destroys this object with its children.
  if (coinEffect) coinEffect->Init(m_coin, object->Parent());
  OnDead();
}

void ObjectMonsterFollow::OnDead() {
  DeadEffect();
  Destroy(object);
}
