/*
 * Walks a fish between walls and lets it leap at intervals. PhysicsStep does the walking and keeps
 * off while m_isJumping is set; the task in m_rhythm shows the alert and drives the leap. Leap
 * switches between the two states and must be undone before the fish dies. Touches of top and body
 * meet in Touched, which decides who gets hurt.
 */
#include "enemies/monsters/object_monster_fish.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterFish, Monster) {
  FIELDS(m_wallCheckDistance, m_moveSpeed, m_jumpHeight, m_jumpTime, m_jumpDuration, m_alertTime, m_impactForce,
         m_alert, m_top);
  METHODS(OnTopTrigger, OnBodyTrigger);
}

void ObjectMonsterFish::Started() {
  Monster::Started();
  spine->Play("idle", true);
  UpdateDirection(m_direction);
  // This check also keeps Jump from dividing by a zero time.
  if (m_jumpTime > 0) m_rhythm.Run(this, IJumpRepeat(), Until::Destroyed);
}

// --- Its way ---

void ObjectMonsterFish::PhysicsStep() {
  if (IsDead() || Paused() || m_moveSpeed == 0 || m_isJumping) return;
  WalkProbe probe{m_collider->WorldBounds(), m_wallCheckDistance, m_wallLayer};
  if (probe.Wall(m_direction)) UpdateDirection(-m_direction);
  auto* body = Get<Body>();
  body->SetVelocity({m_moveSpeed * static_cast<float>(m_direction), body->Velocity().y});
}

void ObjectMonsterFish::UpdateDirection(int direction) {
  m_direction = direction;
  Face(object, {1, 1}, -direction);  // drawn looking left
}

Task ObjectMonsterFish::IJumpRepeat() {
  auto free = [this] { return !Paused(); };
  while (true) {
    // The alert is part of the interval: with 3 and 1 it waits 2 seconds, then shows the sign for
    // 1.
    co_await Seconds(m_jumpDuration - m_alertTime);
    // A pause holds back the alert, but one that begins after the sign is up no longer delays the
    // leap.
    co_await WaitUntil(free);
    if (m_alert) m_alert->SetActive(true);
    co_await Seconds(m_alertTime);
    if (m_alert) m_alert->SetActive(false);
    co_await Jump();
  }
}

Task ObjectMonsterFish::Jump() {
  Leap(true);
  co_await spine->Play("ready_attack", false);
  // Thrown up so that it comes down again just in time.
  float speed = 4 * m_jumpHeight / m_jumpTime;
  auto* body = Get<Body>();
  // Height 4 in 2 seconds needs speed 4 * 4 / 2 = 8 and a pull of 2 * 8 / 2 = 8 downwards; under a
  // gravity of -10 that is a scale of 0.8. It then rises for 1 second to 8 - 4 = 4.
  body->SetGravityScale(-2 * speed / m_jumpTime / Gravity().y);
  body->SetVelocity({0, speed});
  spine->Play("jump_1", false);
  spine->Queue(0, "jump_2", false);
  // Half the time is the highest point, where the falling clip takes over.
  co_await Seconds(m_jumpTime / 2);
  spine->Play("jump_3", false);
  co_await Seconds(m_jumpTime / 2);
  Leap(false);
  spine->Play("jump_4", false);
  spine->Queue(0, "idle", true);
}

// No hit disturbs the leap's clips.
void ObjectMonsterFish::Leap(bool on) {
  // A repeated call must do nothing: a second start would save the leap's own gravity as the
  // normal one, and Dead calls this even when no leap is on.
  if (std::exchange(m_isJumping, on) == on) return;
  lockHurt = on;
  auto* body = Get<Body>();
  if (on) {
    m_gravityScale = body->GravityScale();
    body->SetVelocity({0, body->Velocity().y});
  } else {
    body->SetGravityScale(m_gravityScale);
  }
}

// --- Touches ---

void ObjectMonsterFish::OnTopTrigger(Collider* other) {
  if (IsHero(other)) Touched(other, true);
}

void ObjectMonsterFish::OnBodyTrigger(Collider* other) {
  if (IsHero(other)) Touched(other, false);
}

void ObjectMonsterFish::Touched(const Collider* ball, bool onTop) {
  if (IsDead()) return;
  auto* hero = ball->Get<HeroView>();
  bool big = hero && hero->ZazEror();
  if (!big) PushAway(ball->AttachedBody(), object->Position(), m_impactForce);
  // An ordinary ball at the body is pushed off and loses a heart, and the fish is unhurt. Past
  // this line the fish takes 1 from above, or all it has left from the big ball.
  if (!big && !onTop) return GameController::UpdateHealth(-1);
  Hurt(big ? currentHp() : 1);
  if (IsDead()) Dead();
}

void ObjectMonsterFish::Dead() {
  // The rhythm stops first, or a leap under way would go on to play its clips over the death.
  m_rhythm.Stop();
  Leap(false);
  for (auto& part : {m_alert, m_top})
    if (part) part->SetActive(false);
  Die({.drops = true});
}
