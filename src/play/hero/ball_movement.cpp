/*
 * Turns the player's input into rolling, steering in the air and jumping. The input handlers
 * mostly store what is wanted, and PhysicsStep() applies it: it moves the ball first, with the
 * ground and wall results of the step before, and then renews these results. A jump acts at once
 * in OnJump(), after a ground check of its own. The height of the previous step, m_lastPosY,
 * serves to tell falling, rising and resting apart.
 */
#include "play/hero/ball_movement.h"

#include "core/game_controller.h"
#include "core/running_level.h"
#include "play/display/input_controller.h"
#include "play/hero/hero_view.h"
#include "play/level/level_edge.h"

COMPONENT(BallMovement, Component) {
  FIELDS(m_torqueSpeed, m_moveSpeed, m_jumpSpeed, m_groundLayer, m_wallLayer, playerRigidbody, m_maxVelocityY);
  METHODS(SetParent);  // carriers call it by message
}

namespace {
constexpr float M_GROUNDED_RAY_CAST_DISTANCE = 0.2f;  // how far below the ball ground still counts
constexpr float M_MOVEMENT_SMOOTHING = 3;             // physics steps
constexpr float M_TORQUE_SMOOTHING = 6;               // per second
constexpr float kGroundPush = 2, kAirPush = 1.5f;     // how far the target runs ahead of the speed
constexpr float kAirSpeedRatio = 1.5f;
constexpr float kRollingShake = 0.2f;
constexpr float kStillStep = 0.001f;
constexpr int kStillSteps = 3;  // more than at the top of a jump
}  // namespace

void BallMovement::Created() {
  InputController::leftAction.Listen(this, &BallMovement::OnMoveLeft);
  InputController::rightAction.Listen(this, &BallMovement::OnMoveRight);
  InputController::jumpAction.Listen(this, &BallMovement::OnJump);
  InputController::releaseMove.Listen(this, &BallMovement::OnReleaseMove);
  GameController::stopPlayerEvent.Listen(this, &BallMovement::Stop);
  GameController::resumePlayerEvent.Listen(this, &BallMovement::Resume);
  GameController::bossAppearEvent.Listen(this, &BallMovement::OnBossAppear);
  GameController::activeInputEvent.Listen(this, &BallMovement::OnActiveInput);
  GameController::completeLuckyChestEvent.Listen(this, &BallMovement::OnLuckyChestComplete);

  if (!playerRigidbody) playerRigidbody = Get<Body>();
  m_playerView = Get<HeroView>();
  m_collider = Get<CircleCollider>();
  // OnReleaseMove() compares with this parent to tell whether something carries the ball.
  m_firstParent = object->Parent();
  m_baseMass = playerRigidbody->Mass();
  m_baseMoveSpeed = m_moveSpeed;
  m_baseJumpSpeed = m_jumpSpeed;
}

void BallMovement::Enabled() { m_activeJump = true; }

void BallMovement::PhysicsStep() {
  if (m_dead) return;
  m_isFalling = playerRigidbody->Position().y < m_lastPosY;
  // This and the ground check compare with the height of the previous step, so both must run
  // before m_lastPosY is renewed.
  CountStillSteps();
  if (m_activeMove && m_inputMove != 0) MoveStep();
  CheckGround();
  if (m_canCheckWall) CheckWall();
  m_lastPosY = playerRigidbody->Position().y;
  CapRise();
  // Takes the whole health at once when the ball has left the level.
  if (RunningLevel() && IsLost(object->Position())) GameController::UpdateHealth(-RunningLevel()->health);
}

void BallMovement::MoveStep() {
  if (m_isGrounded && m_activeTorque) BuildUpTorque();
  Vec2 velocity = playerRigidbody->Velocity();
  if (!m_isInLuma) {
    float target = m_isGrounded ? GroundTarget() : AirTarget();
    float dt = Time::Delta();
    // The smoothing time is three steps: 0.06 seconds at a delta of 0.02.
    velocity.x = SmoothDamp(velocity.x, target, m_velocity, M_MOVEMENT_SMOOTHING * dt, dt);
    playerRigidbody->SetVelocity(velocity);
  }
  if (BigForm() && std::abs(velocity.x) >= 1) GameController::VibrateCamera(kRollingShake);
  m_faceDirection = velocity.x > 0 ? 1 : -1;
}

void BallMovement::BuildUpTorque() {
  // Closes a part of the gap in each step: at a delta of 0.02 it is 0.12 of what is left. The
  // clamp keeps a long frame from overshooting.
  m_currentTorque += (m_torqueSpeed - m_currentTorque) * Clamp01(Time::Delta() * M_TORQUE_SMOOTHING);
  float boxAgainstWall = m_curentBoxObject && m_isWalled ? 2 : 1;
  // The minus makes the ball roll the way it is steered, as a positive torque turns
  // counterclockwise.
  playerRigidbody->AddTorque(boxAgainstWall * -m_currentTorque * m_inputMove);
}

float BallMovement::GroundTarget() {
  // At speed 3 with input to the right the target is 5, so the ball keeps gaining until the limit.
  // Against a wall the target is 0.
  float ahead = m_isWalled ? 0 : playerRigidbody->Velocity().x + kGroundPush * m_inputMove;
  // The buff multiplies after the limit, so it can lift the target above m_moveSpeed.
  return m_inputMove > 0 ? std::min(ahead, m_moveSpeed) * m_moveRightBuff
                         : std::max(ahead, -m_moveSpeed) * m_moveLeftBuff;
}

float BallMovement::AirTarget() const {
  float ahead = playerRigidbody->Velocity().x + kAirPush * m_inputMove;
  // With an m_moveSpeed of 8 the ball may reach 12 in the air.
  float limit = kAirSpeedRatio * m_moveSpeed;
  return m_inputMove > 0 ? std::min(ahead, limit) : std::max(ahead, -limit);
}

void BallMovement::CheckGround() {
  m_curentBoxObject = nullptr;
  // In luma the ball counts as grounded without a cast, and no box is noted.
  m_isGrounded = m_isInLuma || StandsOnGround();
  if (m_isGrounded && InControl()) GameController::UpdateTargetYCamera(playerRigidbody->Position().y);
}

bool BallMovement::StandsOnGround() {
  // Slightly smaller than the ball: a radius of 0.5 at scale 1 casts with 0.45.
  float radius = m_collider->Radius() * object->LocalScale().x - 0.05f;
  auto hit = CircleCast(playerRigidbody->Position(), radius, {0, -1}, M_GROUNDED_RAY_CAST_DISTANCE, m_groundLayer);
  if (!hit) return HangsBetweenEdges();

  const std::string& tag = hit->object->tag;
  // These tests apply only to a landing. A ball that already stands on a one-way platform stays
  // grounded while the platform lifts it.
  if (!m_isGrounded) {
    bool rising = playerRigidbody->Position().y > m_lastPosY;  // one that rests may have arrived without a fall
    if (tag == "flax" || (tag == "one-way" && rising)) return false;
    if (BigForm()) GameController::VibrateCameraY();
  }
  if (tag == "object-box") m_curentBoxObject = hit->body;
  return true;
}

void BallMovement::CountStillSteps() {
  bool still = std::abs(playerRigidbody->Position().y - m_lastPosY) < kStillStep;
  // A single step with movement starts the count again.
  m_stillSteps = still ? m_stillSteps + 1 : 0;
}

// In a gap as wide as itself nothing is below it, but it must get out again.
bool BallMovement::HangsBetweenEdges() const {
  if (m_stillSteps < kStillSteps) return false;
  bool left = false, right = false;
  // A normal that points right comes from an edge on the left, and the other way round.
  for (const Collision& contact : playerRigidbody->Contacts())
    if (m_groundLayer.Has(contact.object->Layer())) (contact.normal.x > 0 ? left : right) = true;
  return left && right;
}

void BallMovement::CheckWall() {
  // Without input the check looks the way the ball last moved.
  Vec2 direction = Vec2(m_inputMove != 0 ? m_inputMove : m_faceDirection, 0) + m_wallCheckDirectionBonus;
  float reach = m_collider->Radius() + 0.2f + m_bonusWallCheckDistance;
  m_isWalled = Raycast(playerRigidbody->Position(), direction, reach, m_wallLayer).has_value();
}

void BallMovement::CapRise() {
  Vec2 velocity = playerRigidbody->Velocity();
  // Values of 10 or less switch the cap off.
  if (m_maxVelocityY > 10 && velocity.y > m_maxVelocityY) playerRigidbody->SetVelocity({velocity.x, m_maxVelocityY});
}

void BallMovement::OnMove(int direction) {
  if (!m_activeMove || !InControl()) return;
  m_inputMove = direction;
  UnlockRotate();
}

void BallMovement::OnReleaseMove() {
  m_inputMove = 0;
  m_currentTorque = 0;
  // m_velocity is what SmoothDamp() remembers between steps; on the ground the next push starts
  // afresh, in the air it carries on.
  if (m_isGrounded) m_velocity = 0;
  if (object->Parent() != m_firstParent) LockRotate();  // carried by a platform
}

void BallMovement::OnJump() {
  if (!InControl()) return;
  // Input may come between physics steps, so the ground is checked anew.
  CheckGround();
  if (!(m_isGrounded || m_weightLess) || !m_activeJump || m_dead) return;
  // Blocks further jumps until IActiveJump() allows them again.
  m_activeJump = false;
  TakeOff();
  m_jumpTimer.Run(this, IActiveJump());
  Jumped();
  if (BigForm()) GameController::VibrateCameraY();
}

// Replaces the vertical speed instead of adding to it, so a jump starts equally fast whether the
// ball was rising or falling.
void BallMovement::TakeOff() { playerRigidbody->SetVelocity({playerRigidbody->Velocity().x, m_jumpSpeed}); }

// A held jump repeats: at each landing, and every half second while floating.
Task BallMovement::IActiveJump() {
  // Five steps, 0.1 seconds at a delta of 0.02, give the ball time to rise out of reach of the
  // ground check.
  co_await Seconds(m_weightLess ? 0.5f : 5 * Time::Delta());
  // A ball that isn't dynamic at this moment, such as one in a holder, doesn't get its jump back
  // here.
  if (playerRigidbody->Type() == BodyType::Dynamic) m_activeJump = true;
}

bool BallMovement::BigForm() const { return m_playerView && m_playerView->ZazEror(); }
