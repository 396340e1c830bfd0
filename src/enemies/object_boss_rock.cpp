/*
 * Makes a boss hop to and fro between walls. One task slot, m_jumpTimer, holds the hops, the
 * freeze after a hit or the wait after a revival, so starting one of them ends the other. m_start
 * says whether it should hop at all: the loop and the turn at walls both ask it. Physics is
 * switched off during a freeze, so whatever cuts a freeze short must switch it on again.
 */
#include "enemies/object_boss_rock.h"

#include "core/game_controller.h"
#include "enemies/enemy_moves.h"

COMPONENT(ObjectBossRock, ObjectBoss) {
  FIELDS(m_isRight, m_moveSpeed, m_jumpPower, m_box, m_layerGround, m_body, m_audioJump, m_audioLanding);
}

namespace {
constexpr float kHearing = 10;
constexpr float kFrozen = 0.25f;      // by a hit
constexpr float kAfterRevival = 1;    // for the player to find back into the game
constexpr float kGroundReach = 0.1f;  // below its feet
constexpr float kGroundInset = 0.05f;
constexpr float kWallReach = 0.3f;  // beyond its side
constexpr float kWallDrop = 0.5f;   // the ray runs that far below its middle
}  // namespace

BossAppearance ObjectBossRock::Appearance() const { return {.portalWait = 0.5f, .body = BossAppearance::Grows}; }

void ObjectBossRock::Init() {
  m_baseScale = object->LocalScale();
  UpdateDirection();
}

void ObjectBossRock::UpdateDirection() {
  int direction = m_isRight ? 1 : -1;
  Vec2 velocity = m_rigidbody->Velocity();
  // Only the sign changes: at x speed 4 to the right, a turn to the left gives -4 and leaves the
  // fall or rise as it is. Standing, it stays at 0 and just faces the other way.
  m_rigidbody->SetVelocity({std::abs(velocity.x) * static_cast<float>(direction), velocity.y});
  Face(object, m_baseScale, direction);
}

// --- Hops ---

void ObjectBossRock::StartBoss() {
  m_start = true;
  m_jumpTimer.Run(this, IJump());
}

Task ObjectBossRock::IJump() {
  auto grounded = [this] { return Grounded(); };
  // When m_start is false, a freeze that ends in IJump ends here without a hop.
  while (m_start) {
    co_await spine->Play("jump_1", false);
    PlayAtCenter(m_audioJump);
    m_rigidbody->SetVelocity({m_isRight ? m_moveSpeed : -m_moveSpeed, m_jumpPower});
    GameController::ShakeCameraWeak();
    co_await spine->Play("jump_2", false);
    spine->Play("jump_3", true);
    // The wait begins after "jump_2", not right after the push, when the box would still find the
    // ground that it is leaving.
    co_await WaitUntil(grounded);
    // Stops the slide on landing but keeps the vertical speed.
    m_rigidbody->SetVelocity({0, m_rigidbody->Velocity().y});
    PlayAtCenter(m_audioLanding);
    GameController::ShakeCamera();
    co_await spine->Play("jump_4", false);
    co_await spine->Play("jump_5", false);
  }
}

void ObjectBossRock::PlayAtCenter(const Sound& sound) {
  SoundManager::PlaySound3D(object->id, sound, kHearing, false, center->Position());
}

void ObjectBossRock::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  // AtWall looks only the way it is heading, so after a turn the wall behind it no longer counts
  // and it doesn't flip back on the next step.
  if (!m_start || IsDead() || !AtWall()) return;
  m_isRight = !m_isRight;
  UpdateDirection();
}

bool ObjectBossRock::Grounded() const {
  Bounds box = m_box->WorldBounds();
  Vec2 half = box.half - Vec2{kGroundInset, kGroundInset};
  return BoxCast(box.center - Vec2{0, half.y}, {2 * half.x, kGroundInset}, 0, {0, -1}, kGroundReach,
                 {m_layerGround, false})
      .has_value();
}

bool ObjectBossRock::AtWall() const {
  Bounds box = m_box->WorldBounds();
  Vec2 ahead{m_isRight ? 1.0f : -1.0f, 0};
  // The ray starts in the middle, so half the width is added: with a half width of 1 it is 1.3
  // long.
  return Raycast(box.center - Vec2{0, kWallDrop}, ahead, box.half.x + kWallReach, {m_layerGround, false}).has_value();
}

// --- Hits ---

void ObjectBossRock::OnHurt() {
  if (!FightBegan() || IsDead()) return;
  ObjectBoss::OnHurt();
  // A deadly hit has already started IDead through Dead; a freeze would switch off the physics
  // that it needs to fall.
  if (!IsDead()) m_jumpTimer.Run(this, IFreeze());
}

Task ObjectBossRock::IFreeze() {
  auto grounded = [this] { return Grounded(); };
  m_rigidbody->SetSimulated(false);
  co_await Seconds(kFrozen);
  m_rigidbody->SetSimulated(true);
  // Whatever speed it had is dropped, so it falls straight down and hops again only from the
  // ground.
  m_rigidbody->SetVelocity({});
  co_await WaitUntil(grounded);
  co_await IJump();
}

void ObjectBossRock::Dead() {
  // Before IDead is started, or that would be stopped as well.
  StopTasks();
  Run(IDead());
}

Task ObjectBossRock::IDead() {
  auto grounded = [this] { return Grounded(); };
  // The last hit may have come during a freeze, and without physics it would never reach the
  // ground.
  m_rigidbody->SetSimulated(true);
  m_rigidbody->SetVelocity({});
  m_body->SetActive(false);
  co_await WaitUntil(grounded);
  m_rigidbody->SetSimulated(false);
  co_await spine->Play("dead", false);
  OnDeadFinish(true);
  Destroy(object);
}

// --- The ball is lost, and comes back ---

void ObjectBossRock::OnFinish(bool) {
  if (!FightBegan() || IsDead()) return;
  m_start = false;
  m_jumpTimer.Stop();
  // Stopping the slot may have cut IFreeze off before it turned physics on again.
  m_rigidbody->SetSimulated(true);
  spine->Play("idle", true);
}

void ObjectBossRock::OnResetSavePoint(std::optional<Vec2>) {
  if (!FightBegan() || IsDead()) return;
  m_start = true;  // a hit before it hops again leads back to its hops too
  m_rigidbody->SetSimulated(true);  // the lost ball may just have hit it
  m_jumpTimer.Run(this, IStartBoss());
}

Task ObjectBossRock::IStartBoss() {
  co_await Seconds(kAfterRevival);
  co_await IJump();
}
