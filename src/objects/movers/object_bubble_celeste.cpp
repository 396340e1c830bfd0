/*
 * Runs a bubble from spawn to burst. The spawner creates it and calls Init; a touch by the ball
 * leads through Meet to Capture, which pulls the ball to the centre, and IDelayShoot then waits
 * before it sets m_moving. Explode ends the bubble from any of these states and asks the spawner
 * for the next one.
 */
#include "objects/movers/object_bubble_celeste.h"

#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectBubbleCeleste, BallHolder) {
  FIELDS(m_wallLayer, m_spine, m_crackVfx, m_trailVfx, m_rigidbody, m_circleCollider, m_audioPlayerIn, m_audioExplode,
         m_audioShoot);
}
COMPONENT(ObjectBubbleCelesteSpawner, Component) {
  FIELDS(m_duration, m_bubbleSpeed, m_bubbleDelayTime, m_bubblePrefab, m_target);
}

namespace {
constexpr float kPullTime = 0.5f;
constexpr float kHearingFar = 15;
constexpr float kBurstTime = 1;
}  // namespace

// Until this has run, m_ready is false and the bubble neither catches nor bursts.
void ObjectBubbleCeleste::Init(float speed, Vec2 direction, float timeStartDelay, ObjectBubbleCelesteSpawner* spawner) {
  m_speed = speed;
  m_direction = direction;
  m_timeStartDelay = timeStartDelay;
  m_spawner = spawner;
  m_ready = true;
}

void ObjectBubbleCeleste::PhysicsStep() {
  // Set anew in each step, so that nothing the body runs into changes its course or speed for
  // long.
  if (m_moving) m_rigidbody->SetVelocity(m_speed * m_direction);
}

void ObjectBubbleCeleste::AreaEntered(Collider* other) {
  if (!m_ready) return;
  if (IsHero(other) && !Holding()) return Meet(LivingBall(other));
  // A bubble with a ball in it bursts at another bubble; an empty one ignores it.
  bool bubbles = Holding() && other->Get<ObjectBubbleCeleste>();
  if (bubbles || m_wallLayer.Has(other->object->Layer())) Explode();
}

// A big ball bursts the bubble instead of getting in, and a ball that is already in a bubble is
// left there.
void ObjectBubbleCeleste::Meet(BallMovement* ball) {
  if (!ball) return;
  if (ball->BigForm()) return Explode();
  if (!ball->IsInLuma()) Capture(ball);
}

void ObjectBubbleCeleste::Capture(BallMovement* ball) {
  SoundManager::PlaySound(object->id, m_audioPlayerIn);
  Take(ball);
  ball->SetTrigger(true);
  ball->object->SetParent(object);
  ball->SetIsInLuma(true);
  m_spine->Play("touch", false).OnComplete([this] { m_spine->Play("idle_char", true); });
  // The delay starts only after the pull: with a delay of 1 the bubble leaves 1.5 seconds after
  // the touch.
  m_moveBallTween = LocalMoveTo(ball->object, Vec2(), kPullTime).OnComplete([this] { Run(IDelayShoot()); });
}

Task ObjectBubbleCeleste::IDelayShoot() {
  co_await Seconds(m_timeStartDelay);
  m_moving = true;
  SoundManager::PlaySound(object->id, m_audioShoot);
  m_spine->Play("move", true);
  if (m_trailVfx) m_trailVfx->SetActive(true);
}

void ObjectBubbleCeleste::Explode() {
  if (!m_ready) return;
  // Cleared first, so that a later call from Lost or a trigger can't burst it again and order a
  // second bubble.
  m_ready = m_moving = false;
  // A shot still waiting in IDelayShoot would otherwise set m_moving again after the burst.
  StopTasks();
  m_moveBallTween.Kill();
  if (m_spawner) m_spawner->SpawnNewBubble(false);
  SoundManager::PlaySound3D(object->id, m_audioExplode, kHearingFar, false, object->Position());
  m_rigidbody->SetVelocity({});
  m_circleCollider->SwitchOn(false);
  m_spine->object->SetActive(false);
  if (m_crackVfx) m_crackVfx->SetActive(true);
  // The ball is a child of the bubble, so it must be handed back before the object is destroyed.
  // That happens a second later, which leaves time for the crack effect.
  GiveBack();
  Destroy(object, kBurstTime);
}

Task ObjectBubbleCelesteSpawner::ISpawn(bool firstSpawn) {
  if (!firstSpawn) co_await Seconds(m_duration);
  Object* bubble = Instantiate(m_bubblePrefab.Shared(), object->Position(), object->Parent());
  // The direction is fixed at the spawn. From (0, 0) to a target at (3, 4) it is (0.6, 0.8), which
  // at speed 20 gives a velocity of (12, 16).
  Vec2 direction = (m_target->Position() - object->Position()).Normalized();
  bubble->Get<ObjectBubbleCeleste>()->Init(m_bubbleSpeed, direction, m_bubbleDelayTime, this);
}
