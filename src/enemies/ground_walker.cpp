/*
 * Drives a walking monster: each physics step checks for a turn and then sets the horizontal
 * speed, while messages bring the hits. OnHit sorts them by who touched and whether the ball is
 * big, and ends in Die, directly or through OnKilled.
 */
#include "enemies/ground_walker.h"

#include "enemies/enemy_moves.h"
#include "play/hero/hero_view.h"

COMPONENT(GroundWalker, Monster) {
  FIELDS(m_moveSpeed, m_groundLayer);
  METHODS(OnHit, OnKilled, OnAttack);
}

void GroundWalker::Started() {
  Monster::Started();
  spine->Play(StartClip(), true);
  if (!m_isGold) return;
  // At speed 0 PhysicsStep returns before it probes or writes a velocity.
  m_moveSpeed = 0;
  if (!Kind().goldIdles) spine->ClearAll();
}

void GroundWalker::PhysicsStep() {
  Monster::PhysicsStep();
  if (IsDead() || Paused() || m_moveSpeed == 0 || !Walks()) return;
  if (MustTurn()) Turn(-m_direction);
  auto* body = Get<Body>();
  // m_direction is read after the turn, so a new direction counts in this same step. The vertical
  // speed is kept, or gravity would have no effect.
  body->SetVelocity({m_moveSpeed * static_cast<float>(m_direction), body->Velocity().y});
}

// With no ground on either side it is in the air: it turns where it lands.
bool GroundWalker::MustTurn() const {
  WalkProbe probe{m_collider->WorldBounds(), Kind().probeMargin, m_groundLayer};
  return probe.Wall(m_direction) || (probe.Edge(m_direction) && !probe.Edge(-m_direction));
}

void GroundWalker::OnHit(Collider* other) {
  if (IsDead()) return;
  auto* hero = HeroOf(other);
  if (m_isGold && !hero && !Kind().goldFeelsWalls) return;
  if (hero && hero->ZazEror()) {
    if (Kind().knocked) KnockAway(Get<Body>(), hero->object->Position(), kKnockForce);
    return OnKilled();
  }
  Hurt(1);
  if (IsDead()) Die(Kind().stomped);
}

void GroundWalker::OnKilled() {
  if (IsDead()) return;
  Hurt(currentHp());
  Die(Kind().killed);
}
