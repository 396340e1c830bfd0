/*
 * Patrols a path and breaks off to shoot at the ball. The task slot m_acting says who is in
 * charge: while it runs, PlayerInRange starts nothing new, and Patrol gives the figure back to the
 * path. IShoot only plays the attack clip; the bullet leaves when that clip sends its event.
 */
#include "enemies/monsters/object_monster_fly_universe.h"

#include "core/is_hero.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterFlyUniverse, BubbleMonster) {
  FIELDS(m_path, m_moveTime, m_ignoreFlip, m_observerRange, m_bulletSpeed, m_attackDelay, m_shotPoint, m_bullet,
         m_targetMask, m_observerCollider, m_bubbleExplode, m_audioHurt, m_audioShoot);
  METHODS(PlayerInRange);
}

void ObjectMonsterFlyUniverse::Created() {
  BubbleMonster::Created();
  m_observerCollider->SetRadius(m_observerRange);
  spine->clipEvent.Listen(this, [this](std::string_view clip, std::string_view) {
    if (clip == "attack" && !IsDead()) Fire();
  });
}

void ObjectMonsterFlyUniverse::Started() {
  BubbleMonster::Started();
  // Known from the start, so that a flinch can look for the ball before it has ever come near.
  m_player = FindFirst<HeroView>();
  m_flight.Start(object, m_path, m_moveTime);
  // A fight may already be on, and Patrol would then send the flyer off again.
  if (!m_acting.Running()) Patrol();
}

void ObjectMonsterFlyUniverse::PhysicsStep() {
  BubbleMonster::PhysicsStep();
  if (!m_ignoreFlip) m_flight.FaceWay();
}

void ObjectMonsterFlyUniverse::Patrol() {
  m_flight.GoOn();
  spine->Play("idle", true);
}

// --- The fight ---

void ObjectMonsterFlyUniverse::PlayerInRange(Collider* other) {
  if (IsDead() || !IsHero(other) || m_acting.Running()) return;
  m_player = other->Get<HeroView>();
  m_acting.Run(this, IShoot());
}

Task ObjectMonsterFlyUniverse::IShoot() {
  m_flight.Rest();
  // The first shot comes even if the ball has gone out of sight meanwhile; only further ones need
  // it in view.
  do {
    FaceBall();
    spine->Play("idle", true);
    co_await Seconds(m_attackDelay);
    // Aims again, as the ball may have changed sides during the delay.
    FaceBall();
    co_await spine->Play("attack", false);
  } while (IsTargetInRange());
  Patrol();
}

Task ObjectMonsterFlyUniverse::IFlinch() {
  m_flight.Rest();
  co_await spine->Play("hit", false);
  // The flinch goes on to shoot within its own task, so the slot stays taken until the patrol
  // resumes.
  if (IsTargetInRange())
    co_await IShoot();
  else
    Patrol();
}

void ObjectMonsterFlyUniverse::FaceBall() {
  // With the flyer at x = 5 and the ball at 2 this gives 1, otherwise -1.
  if (m_player) Face(object, object->Position().x > m_player->object->Position().x ? 1 : -1);
}

void ObjectMonsterFlyUniverse::Fire() {
  if (!m_player || !m_bullet) return;
  Vec2 muzzle = m_shotPoint->Position();
  Vec2 way = (Vec2(m_player->object->Position()) - muzzle).Normalized();
  ObjectEnemyBullet::Fire(m_bullet, muzzle, way, m_bulletSpeed, object->Parent());
  SoundManager::PlaySound(object->id, m_audioShoot);
}

bool ObjectMonsterFlyUniverse::IsTargetInRange() const {
  if (!m_player) return false;
  Vec2 from = object->Position();
  Vec2 way = (Vec2(m_player->object->Position()) - from).Normalized();
  // The ray reports what it meets first, so a wall in the mask hides a ball behind it.
  auto seen = Raycast(from, way, m_observerRange, {m_targetMask, false});
  return seen && IsHero(seen->object);
}

void ObjectMonsterFlyUniverse::StopActing() {
  // The task stops before the flight ends, as it could otherwise still reach Patrol and call GoOn.
  m_acting.Stop();
  m_flight.End();
}
