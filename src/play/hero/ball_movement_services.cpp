// What the hub and level objects do with the ball.
#include "core/game_controller.h"
#include "play/hero/ball_movement.h"
#include "play/hero/hero_view.h"
#include "play/hero/object_followable.h"

namespace {
constexpr float kGravityScale = 3, kFloatingGravityScale = 1;
constexpr float kFloatingMoveRatio = 0.4f;
constexpr float kHypnotizedMoveRatio = 0.2f;
constexpr float kRotationLockDelay = 0.25f;
}  // namespace

// A dead ball leaves the simulation with both speeds at zero, so it does not fly on with its old
// momentum once Resume lets it back in.
void BallMovement::Stop() {
  m_dead = true;
  playerRigidbody->SetSimulated(false);
  playerRigidbody->SetVelocity({});
  playerRigidbody->SetAngularVelocity(0);
  // Stopping the task skips everything after its wait, so the slowed speed has to be undone here.
  // Without a hypnosis running, a speed ratio set by someone else is left alone.
  if (!m_hypnosis.Running()) return;
  m_hypnosis.Stop();
  ResetMoveSpeed();
}

void BallMovement::Resume() {
  m_dead = false;
  playerRigidbody->SetMass(m_baseMass);
  playerRigidbody->SetSimulated(true);
  UnlockRotate();
}

void BallMovement::OnBossAppear() { Run(IWaitStopMove()); }

Task BallMovement::IWaitStopMove() {
  // The ball may be in the air or in a holder's hands when the boss appears, so the halt waits for
  // a landing on its own.
  co_await WaitUntil([this] { return m_isGrounded && !Carried(); });
  m_inputMove = 0;
  m_velocity = 0;
  playerRigidbody->SetVelocity({});
}

void BallMovement::OnActiveInput(bool active) {
  if (active) return;
  m_inputMove = 0;
  // Only the sideways speed goes, so a ball in mid-air still finishes its jump or fall. A carried
  // ball is left to its holder.
  if (!Carried()) playerRigidbody->SetVelocity({0, playerRigidbody->Velocity().y});
}

void BallMovement::OnLuckyChestComplete() {
  m_activeMove = true;
  DynamicBody();
}

void BallMovement::DynamicBody() {
  playerRigidbody->SetType(BodyType::Dynamic);
  playerRigidbody->SetVelocity({});
  m_activeMove = m_activeJump = true;
}

// Carried() reads the body type, so this switch is also what makes spring forces and input changes
// leave the ball's speed alone until DynamicBody.
void BallMovement::KinematicBody(bool resetRotation) {
  if (resetRotation) object->SetRotation(0);
  playerRigidbody->SetVelocity({});
  playerRigidbody->SetAngularVelocity(0);
  playerRigidbody->SetType(BodyType::Kinematic);
  m_activeMove = m_activeJump = false;
  m_inputMove = 0;
}

void BallMovement::SetTrigger(bool toTrigger) { m_collider->SetTrigger(toTrigger); }

// SetParent does nothing while this flag is set, so a holder using it must set the parent before
// raising the flag and clear the flag before handing the ball back.
void BallMovement::SetIsInLuma(bool held) {
  m_isInLuma = held;
  if (held) parentChangedEvent(object->Parent());
}

void BallMovement::SetParent(Object* parent) {
  if (m_isInLuma) return;
  object->SetParent(parent);
  // Under its first parent the ball may roll freely; under anything else its rotation gets locked.
  if (parent == m_firstParent)
    UnlockRotate();
  else
    LockRotate();
  parentChangedEvent(parent);
}

void BallMovement::FreezePosition() { playerRigidbody->Freeze(Constraints::All); }
void BallMovement::UnFreeze() { playerRigidbody->Freeze(Constraints::None); }

void BallMovement::LockRotate() {
  if (m_lockRotate) return;
  // Set at once although the freeze comes later: a second call does not restart the delay, and
  // UnlockRotate can still cancel it in time.
  m_lockRotate = true;
  m_rotateTimer.Run(this, ILockRotate());
}

Task BallMovement::ILockRotate() {
  co_await Seconds(kRotationLockDelay);
  // A body that is already frozen, say by FreezePosition, keeps its constraints, as Rotation alone
  // would let it move again.
  if (playerRigidbody->Frozen() == Constraints::None) playerRigidbody->Freeze(Constraints::Rotation);
}

void BallMovement::UnlockRotate() {
  // UnFreeze lifts every constraint, so a ball that was not locked returns here and keeps a freeze
  // set for another reason.
  if (!m_lockRotate) return;
  m_lockRotate = false;
  m_rotateTimer.Stop();
  UnFreeze();
}

void BallMovement::ImproveWallCheckDistance(float value, Vec2 canonDir) {
  m_bonusWallCheckDistance = value;
  m_wallCheckDirectionBonus = canonDir;
}

bool BallMovement::Carried() const { return playerRigidbody->Type() == BodyType::Kinematic; }

void BallMovement::AddSpringForce(Vec2 force) {
  if (Carried()) return;
  // Clearing the vertical speed gives the same launch whether the ball was falling or rising.
  playerRigidbody->SetVelocity({playerRigidbody->Velocity().x, 0});
  playerRigidbody->AddForce(force);
}

// Zones overlap: the ball floats until it has left the last one.
void BallMovement::SetWeightLess(bool active, bool slowerMove, bool slowerJump, float jumpSpeedRatio, Component* zone) {
  // Erasing first keeps a zone that reports twice from being listed twice, which would outlast its
  // single exit.
  std::erase(m_weightLessZones, zone);
  if (active) m_weightLessZones.push_back(zone);
  // After entering A and B, leaving A keeps B in the list and stops here; leaving B empties it and
  // restores gravity.
  if (!active && !m_weightLessZones.empty()) return;
  m_weightLess = active;
  // Ratios apply to the base speed and do not stack: a base of 8 floats at 3.2. They follow this
  // call's flags even on leaving, so a zone must then pass false to restore full speed.
  UpdateMoveSpeed(slowerMove ? kFloatingMoveRatio : 1);
  UpdateJumpSpeed(slowerJump ? jumpSpeedRatio : 1);
  playerRigidbody->SetGravityScale(active ? kFloatingGravityScale : kGravityScale);
}

void BallMovement::Hyposis(Object* hypnotist, float impactTime) {
  m_hypnosis.Run(this, IHyposis(hypnotist, impactTime));
}

Task BallMovement::IHyposis(Ref<Object> hypnotist, float impactTime) {
  if (m_playerView) m_playerView->Hyposis(true);
  GameController::ActiveInput(false);
  // Set after input is switched off, because OnActiveInput(false) clears m_inputMove. The side is
  // chosen once: a ball at x 2 with the hypnotist at 5 rolls right, and equal positions give left.
  m_inputMove = object->Position().x < hypnotist->Position().x ? 1 : -1;
  UpdateMoveSpeed(kHypnotizedMoveRatio);
  co_await Seconds(impactTime);
  m_inputMove = 0;
  GameController::ActiveInput(true);
  ResetMoveSpeed();
  if (m_playerView) m_playerView->Hyposis(false);
}

void BallMovement::VibrateCameraY() { GameController::VibrateCameraY(); }

void BallMovement::AddFollowingObject(ObjectFollowable* child) {
  m_followingObjects.emplace_back(child);
  RenumberFollowers();
}

void BallMovement::RemoveFollowingObject(ObjectFollowable* childToRemove) {
  std::erase(m_followingObjects, childToRemove);
  RenumberFollowers();
}

void BallMovement::RenumberFollowers() {
  std::erase(m_followingObjects, nullptr);  // destroyed while following
  int place = 0;
  // Places start at 1 and have no gaps: when the second of three leaves, the third becomes 2.
  for (auto& follower : m_followingObjects) follower->index = ++place;
}
