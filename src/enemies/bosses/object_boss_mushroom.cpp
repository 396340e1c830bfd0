/*
 * Holds what the mushroom fights have in common: leaving the mound, one step of rolling, and what
 * a touch does to either side. StartBoss puts the derived class's IFight into m_fight, and a blow
 * that leaves the boss alive puts a fresh one there, so a fight has to set up its own state from
 * its first line. A touch by the hero pushes it away first; then CanHit decides who loses health.
 */
#include "enemies/bosses/object_boss_mushroom.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossMushroom, ObjectBoss) {
  FIELDS(m_moveSpeed, m_wallCheckDistance, m_groundLayer, m_stunTime, m_ballForce, m_collider, m_fakeGround);
  METHODS(OnTrigger);
}

namespace {
constexpr float kSinkTime = 0.25f;  // of the mound
constexpr float kHarmless = 1;      // seconds from a touch, whoever it hurt, until the next can hurt the ball
}  // namespace

// --- It comes out of its mound ---

BossAppearance ObjectBossMushroom::Appearance() const {
  return {.waiting = "idle_mushroom", .wait = 2, .entrance = "appearance"};
}

void ObjectBossMushroom::Init() {
  m_direction = object->LocalScale().x > 0 ? 1 : -1;
  if (m_playerMovement) IgnorePair(m_collider, m_playerMovement->Get<CircleCollider>());
  spine->completeEvent.Listen(this, [this](std::string_view clip) {
    // Other clips end here too, so the name is checked; a boss placed without a mound skips the
    // sinking.
    if (clip != "appearance" || !m_fakeGround) return;
    ScaleTo(m_fakeGround, {m_fakeGround->LocalScale().x, 0}, kSinkTime).OnComplete([mound = m_fakeGround] {
      Destroy(mound);
    });
  });
}

void ObjectBossMushroom::StartBoss() { m_fight.Run(this, IFight()); }

// --- Rolling ---

void ObjectBossMushroom::Turn(int direction) {
  m_direction = direction;
  Face(object, direction);
}

void ObjectBossMushroom::FaceBall() { Turn(object->Position().x > m_playerMovement->object->Position().x ? -1 : 1); }

bool ObjectBossMushroom::RolledIntoWall() {
  bool wall = WalkProbe{m_collider->WorldBounds(), m_wallCheckDistance, m_groundLayer}.Wall(m_direction);
  if (wall) {
    // The turn comes before the velocity is set, so this same step already rolls away, and the
    // next probe looks the other way instead of counting the same wall again.
    Turn(-m_direction);
    GameController::ShakeCamera();
  }
  m_rigidbody->SetVelocity({m_moveSpeed * static_cast<float>(m_direction), 0});
  return wall;
}

// --- Touches ---

void ObjectBossMushroom::OnTrigger(Collider* other) {
  if (!IsHero(other)) return;
  PushAway(other->AttachedBody(), object->Position(), m_ballForce);
  // With a counted touch at 10.0 s, one at 10.6 only pushes and doesn't prolong the pause, and one
  // at 11.0 costs health again. A touch that can hurt the boss isn't held back.
  if (!CanHit() && Time::Now() < m_touchTime + kHarmless) return;
  m_touchTime = Time::Now();
  if (!CanHit()) return GameController::UpdateHealth(-1);
  m_soundHit = SoundManager::PlaySound(object->id, m_audioHit);
  Hurt(1);
  if (!IsDead()) m_fight.Run(this, IFight());
}

void ObjectBossMushroom::Dead() {
  LeaveFight();
  m_fight.Stop();
  EndWith("die");
}
