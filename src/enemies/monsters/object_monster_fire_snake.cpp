/*
 * Moves a burning head in hops between two borders and drags sparks after it. IJump only throws
 * the head up; PhysicsStep then steers it, notices the landing and turns it, and LateFrame lets
 * the tail follow. The big ball and Transform both end in OnKilled, which runs once.
 */
#include "enemies/monsters/object_monster_fire_snake.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/trigger_controller.h"
#include "play/effects/coin_effect.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterFireSnake, ObjectBase) {
  FIELDS(m_tailCount, m_dealDamageDuration, m_jumpDuration, m_jumpForce, m_horizontalMoveSpeed, m_borderLenght,
         m_startLeft, m_groundLayer, m_slerpTime, m_effectDead, m_head, m_tail, m_headCollider);
  METHODS(BodyOnHit, OnKilled);
}

namespace {
constexpr float S_RAYCAST_DISTANCE = 0.4f;  // below its underside
constexpr float kFallTime = 2;
}  // namespace

void ObjectMonsterFireSnake::Started() {
  ignoreHit = true;
  m_baseScale = m_head->LocalScale();
  Turn(m_startLeft ? -1 : 1);
  float middle = object->Position().x;
  // A span of 5 around x = 10 gives borders at 7.5 and 12.5.
  m_leftBorder = middle - m_borderLenght / 2;
  m_righBorder = middle + m_borderLenght / 2;
  // Ball and head do not bump into each other, so the ball can pass through the fire.
  for (auto* hero : FindAll<HeroView>()) IgnorePair(hero->Get<Collider>(), m_headCollider);
  for (int i = 0; i < m_tailCount; ++i) {
    Object* spark = m_tails.emplace_back(Copy(m_tail.Get(), object)).Get();
    spark->SetPosition(m_head->Position());
    spark->SetActive(true);
  }
  if (m_jumpDuration > 0) Run(IJump(), Until::Destroyed);
}

// --- Its way ---

Task ObjectMonsterFireSnake::IJump() {
  while (true) {
    co_await Seconds(m_jumpDuration);
    // A hop that falls into a pause is skipped, and the full wait starts again.
    if (Paused()) continue;
    m_jumping = true;
    m_head->Get<Body>()->SetVelocity({0, m_jumpForce});
  }
}

void ObjectMonsterFireSnake::PhysicsStep() {
  if (IsDead() || !m_jumping) return;
  m_jumping = !Lands();
  auto* body = m_head->Get<Body>();
  float speed = m_jumping ? m_horizontalMoveSpeed * static_cast<float>(m_direction) : 0;
  // Sideways speed is set anew in each step of the hop and is 0 on landing, while the vertical
  // speed is left to gravity.
  body->SetVelocity({speed, body->Velocity().y});
  float x = m_head->Position().x;
  // It turns only on landing, so a hop may carry it past the border: landing at 13 with a border
  // at 12.5, it heads back with the next hop.
  if (!m_jumping && (m_direction > 0 ? x >= m_righBorder : x <= m_leftBorder)) Turn(-m_direction);
}

bool ObjectMonsterFireSnake::Lands() const {
  auto* body = m_head->Get<Body>();
  float reach = m_headCollider->WorldBounds().half.y + S_RAYCAST_DISTANCE;
  // The test for rising comes first, as the ground is still within reach just after take-off and
  // would end the hop at once.
  return body->Velocity().y <= 0 && Raycast(body->Position(), {0, -1}, reach, {m_groundLayer, false});
}

void ObjectMonsterFireSnake::Turn(int direction) {
  m_direction = direction;
  Face(m_head, m_baseScale, direction);
}

void ObjectMonsterFireSnake::LateFrame() {
  // Makes the pull independent of the frame rate: 0.2 gives 0.2 at 60 frames a second, and 1 - 0.8
  // * 0.8 = 0.36 at 30, the same as two short frames.
  float share = 1 - std::pow(1 - std::clamp(m_slerpTime, 0.0f, 1.0f), Time::Delta() * 60);
  Vec2 ahead = m_head->DrawnPosition();
  for (auto& spark : m_tails) {
    bool first = spark == m_tails.front();
    // The first spark sits right on the drawn head; each later one nears the spark before it,
    // which has already moved in this frame.
    spark->SetPosition(first ? ahead : Lerp(Vec2(spark->Position()), ahead, share));
    ahead = spark->Position();
  }
}

// --- Touches ---

void ObjectMonsterFireSnake::BodyOnHit(Collider* other) {
  if (IsDead() || !IsHero(other)) return;
  auto* hero = other->Get<HeroView>();
  if (hero && hero->ZazEror()) return OnKilled();
  if (Time::Now() < m_nextBurn) return;
  m_nextBurn = Time::Now() + m_dealDamageDuration;
  GameController::UpdateHealth(-1);
}

bool ObjectMonsterFireSnake::Transform() {
  OnKilled();
  return false;
}

// It drops out of the level, with its tail behind it.
void ObjectMonsterFireSnake::OnKilled() {
  if (IsDead()) return;
  Hurt(currentHp());
  StopTasks();
  // As a trigger the head no longer rests on the ground, so it falls through.
  m_headCollider->SetTrigger(true);
  if (auto* keys = Get<TriggerController>()) keys->TriggerDead();
  if (coinEffect) {
    // The head's place is used here, since the root may be some way off.
    coinEffect->object->SetPosition(m_head->Position());
    coinEffect->Init(coin, object->Parent());
  }
  if (m_effectDead) Instantiate(m_effectDead.Shared(), m_head->Position(), object->Parent());
  Destroy(object, kFallTime);
}
