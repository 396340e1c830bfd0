/*
 * Carries the ball through a pipe by hiding it under a moving effect that follows the collider's
 * points. PlayerIn catches it, Move starts the ride and MoveComplete puts it down at the other
 * gate. The busy flag covers both the ride and the time until the ball has left that gate, so the
 * exit doesn't swallow it again.
 */
#include "objects/movers/object_teleport_pipe.h"

#include "core/running_level.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectTeleportPipe, BallHolder) {
  FIELDS(m_speed, m_ease, m_delayMoveTime, m_destinations, m_firstGate, m_secondGate, m_pipeCollider, m_smokeEffect,
         m_charEffect, m_audioBallIn, m_audioMoving);
  METHODS(PlayerInFirstGate, PlayerInSecondGate, PlayerOutFirstGate, PlayerOutSecondGate);
}

void ObjectTeleportPipe::Started() {
  for (Vec2 point : m_pipeCollider->Points()) m_path.emplace_back(m_pipeCollider->object->ToWorld(Vec3(point)));
  // A path of length 12 at speed 3 takes 4 seconds, in either direction.
  m_moveTime = PathLength(m_path) / m_speed;
}

void ObjectTeleportPipe::PlayerIn(Collider* other, Gate destination) {
  auto* ball = LivingBall(other);
  if (m_busy || !ball || ball->BigForm()) return;
  m_busy = true;
  m_destination = destination;
  // The destination is the gate opposite, so the ball came in at the other one.
  const auto& entry = destination == Gate::Second ? m_firstGate : m_secondGate;
  m_charEffect->SetActive(true);
  m_charEffect->SetPosition(entry->object->Position());
  CatchPlayer(ball);
  Smoking(entry->object->Position());
  Move();
}

void ObjectTeleportPipe::CatchPlayer(BallMovement* ball) {
  SoundManager::PlaySound(object->id, m_audioBallIn);
  Take(ball);
  ball->Get<HeroView>()->Visible(false);
  ball->SetTrigger(true);
  // As a child of the effect, the ball rides along without being moved itself.
  ball->object->SetParent(m_charEffect);
  ball->object->SetLocalPosition(Vec2());
  ball->SetIsInLuma(true);
}

void ObjectTeleportPipe::Move() {
  m_soundMoving = SoundManager::PlaySound(object->id, m_audioMoving, true);
  auto path = m_path;
  // The points run from the first gate to the second. Only this ride's copy is turned round.
  if (m_destination == Gate::First) std::ranges::reverse(path);
  m_ride = FollowPath(m_charEffect, path, m_moveTime).Delay(m_delayMoveTime).Ease(m_ease).OnComplete([this] {
    MoveComplete();
  });
}

void ObjectTeleportPipe::Frame() {
  // Renewed each frame, so the immortal time can't run out during a long ride.
  if (Holding()) RunningLevel()->startImmortalTime = Time::Now();
}

void ObjectTeleportPipe::MoveComplete() {
  Ref<BallMovement> ball = m_player;
  GiveBack();
  ball->object->SetPosition(m_destinations.at(static_cast<int>(m_destination))->Position());
  Smoking(m_destination == Gate::Second ? m_path.back() : m_path.front());
  // Lost clears this flag, so it has to be set after GiveBack.
  m_busy = true;  // the ball stands in the gate
}

void ObjectTeleportPipe::Lost() {
  m_ride.Kill();
  m_soundMoving.Release();
  m_charEffect->SetActive(false);
  m_busy = false;
}

void ObjectTeleportPipe::PlayerOut(Gate gate) {
  // Leaving the entry gate as the ride begins doesn't count: the ball is still held, and that gate
  // isn't the destination.
  if (!Holding() && m_destination == gate) m_busy = false;
}

void ObjectTeleportPipe::Smoking(Vec2 pos) {
  if (m_smokeEffect) Instantiate(m_smokeEffect.Shared(), Vec3(pos), object->Parent());
}
