/*
 * Walks a monster to and fro, probing both ways before it sets its speed, and stands still where
 * neither way is open. Hits arrive as messages and lead to Die with the stomped or the killed
 * variant of its Kind.
 */
#include "enemies/monsters/ground_walker.h"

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
  m_moveSpeed = 0;
  if (!Kind().goldIdles) spine->ClearAll();
}

void GroundWalker::PhysicsStep() {
  Monster::PhysicsStep();
  if (IsDead() || Paused() || m_moveSpeed == 0 || !Walks()) return;
  bool blocked = Blocked(m_direction);
  bool waits = blocked && Blocked(-m_direction);  // in the air, or on a narrow place
  // Turns just when the other way is free; with both blocked it would flip on every step.
  if (blocked && !waits) Turn(-m_direction);
  auto* body = Get<Body>();
  // Waiting clears the horizontal speed alone, so a walker in the air still falls.
  body->SetVelocity({waits ? 0 : m_moveSpeed * static_cast<float>(m_direction), body->Velocity().y});
}

bool GroundWalker::Blocked(int direction) const {
  WalkProbe probe{m_collider->WorldBounds(), Kind().probeMargin, m_groundLayer};
  return probe.Wall(direction) || probe.Edge(direction);
}

void GroundWalker::OnHit(Collider* other) {
  if (IsDead()) return;
  auto* hero = HeroOf(other);
  // HeroOf gives no hero for a collider that isn't the ball's, such as a wall's. A gold form
  // ignores those unless its Kind says otherwise.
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
  // Takes all the remaining hit points at once; the check above keeps a second message from
  // starting another death.
  Hurt(currentHp());
  Die(Kind().killed);
}
