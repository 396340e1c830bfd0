/*
 * Moves the stick fighter: input events record what is wanted, timed tasks bend the speed for a
 * while, and each physics step writes the outcome to the body. The step sets the velocity first,
 * then feels for ground and wall and renews the times and counters that jumps and dashes use up.
 * The flags in the state machine are shared by all of this; clearing IsDash, for instance, ends
 * the dash task. While m_stop or m_ignoreVelocity is set, the step doesn't steer.
 */
#include "modes/stick/fighter/st_player_controller.h"

#include "core/game_controller.h"
#include "play/display/input_controller.h"
#include "play/level/level_edge.h"

COMPONENT(STPlayerController, Component) {
  FIELDS(m_moveSpeed, m_jumpSpeed, m_lastTimeJumpFromGround, m_lastTimeJumpFromWall, m_groundLayer, m_physicBody,
         m_botBox, m_animator, m_activeWall, m_wallStick, m_wallBreakStrength, m_wallBackStrength, m_wallBackSpeed,
         m_wallLayer, m_activeDash, m_dashSpeed, m_dashTimeDuration, m_dashTimeIdle);
  FIELDS(m_damage, m_fightMoveRatio, m_baseKnockbackStrength, m_baseKnockbackTime, m_wallKnockbackStrength,
         m_wallKnockbackTime, m_enemyAttackArea, m_wallAttackArea, m_enemyAttackLayer, m_wallAttackLayer);
  METHODS(OnRunStart, OnRunEnd, OnFlip, OnSlideStart, OnDashEnd, OnAddVelocityX, OnBounce);
  METHODS(OnFightStart, OnWeaponHit, OnWeaponRepeat, OnFightEnd, OnHitStart, OnHitEnd);
}

namespace {
constexpr Vec2 M_FACE_BOX{0.1f, 0.6f}, M_FACE_BOX_OFFSET{0.35f, 0.5f};
constexpr float kFaceReach = 0.1f;
constexpr int M_MAX_AIR_JUMP = 1, M_MAX_AIR_DASH = 1;
constexpr float kGroundJumpTime = 0.167f;  // the feet still touch the ground that long
constexpr float kFalling = -0.1f;
constexpr float kBrake = 30;  // of a dead fighter
}  // namespace

void STPlayerController::Created() {
  m_solvePerFrame.emplace();
  m_castsSkipStart.emplace();
  m_baseScale = object->LocalScale();
  InputController::leftAction.Listen(this, &STPlayerController::OnMoveLeft);
  InputController::rightAction.Listen(this, &STPlayerController::OnMoveRight);
  InputController::releaseMove.Listen(this, &STPlayerController::OnMoveStop);
  InputController::jumpAction.Listen(this, &STPlayerController::OnJump);
  InputController::dashAction.Listen(this, &STPlayerController::OnDash);
  GameController::teleportEvent.Listen(this, &STPlayerController::OnTeleport);
  GameController::maskTeleClosedEvent.Listen(this, &STPlayerController::OnMaskTeleClosed);
  GameController::activeInputEvent.Listen(this, &STPlayerController::OnActiveInput);
  ListenToFight();
  STGameController::UpdatePlayerHp(STGameConstant::PLAYER_MAX_HEALTH);
  if (m_activeDash) GameController::OfferDash();
}

void STPlayerController::Destroyed() {
  m_solvePerFrame.reset();
  m_castsSkipStart.reset();
}

// --- Every step ---

void STPlayerController::PhysicsStep() {
  float fall = m_physicBody->Velocity().y;
  if (m_stop)
    SlideToRest();
  else if (!m_ignoreVelocity)
    Steer();
  m_animator->SetFloat("SpeedY", m_physicBody->Velocity().y);
  FeelGround();
  // Read before the flag is written anew, so that KeepSurface can tell arriving at a wall from
  // staying there.
  bool wasWall = m_isWall();
  m_animator->SetBool("IsWall", fall <= 0 && FeelWall());
  KeepSurface(wasWall);
  // The face is left alone at a wall, so a fighter that has just come off it is turned here
  // towards the direction held.
  if (wasWall && m_moveInput != MoveDirection::None) UpdateMove(true);
  if (m_isGround()) GameController::UpdateTargetYCamera(m_physicBody->Position().y);
  if (!m_stop && IsLost(m_physicBody->Position())) Perish();
}

void STPlayerController::Steer() {
  Vec2 velocity = m_physicBody->Velocity();
  // A jump off the wall and OnAddVelocityX work through m_extendVelocityX, a swing through the
  // multiplier; a velocity set elsewhere would lose its x here.
  velocity.x = m_isWall() ? 0 : (m_baseVelocX + m_extendVelocityX) * m_velocityXMultiplier;
  if (!m_isGround() && m_isWall() && velocity.y < 0) velocity.y = Braked(velocity.y);
  m_physicBody->SetVelocity(velocity);
}

// Its feet alone would hardly stop it.
void STPlayerController::SlideToRest() {
  Vec2 velocity = m_physicBody->Velocity();
  m_physicBody->SetVelocity({MoveTowards(velocity.x, 0, kBrake * kPhysicsStep), velocity.y});
}

float STPlayerController::Braked(float fall) const {
  // With m_wallStick 3 a fall of -6 becomes -2 on arrival and -3 after one second; from two
  // seconds on the divisor stays 1 and nothing is braked. The lower bound also keeps the divisor
  // from reaching zero.
  return fall / std::max(m_wallStick - (Time::Now() - m_firstTimeWall), 1.0f);
}

void STPlayerController::FeelGround() {
  auto ground = Overlapping(*m_botBox, m_groundLayer);
  m_groundHit = ground.empty() ? nullptr : ground.front();
  m_animator->SetBool("IsGround", !ground.empty());
}

// In front of the face, towards the direction held, or towards the wall that it is at.
bool STPlayerController::FeelWall() const {
  if (!m_activeWall || m_isGround() || m_fighting() || m_hurting() || m_dashing()) return false;
  MoveDirection towards = m_moveInput;
  // IsWall still holds the last step's answer here, so a fighter that lets go of the direction
  // keeps clinging to the same wall.
  if (towards == MoveDirection::None && m_isWall()) towards = m_lastWallDirection;
  if (towards == MoveDirection::None) return false;
  Vec2 ahead{static_cast<float>(towards), 0};
  // At (5, 2) and looking left, the box starts at (4.65, 2.5) and is cast 0.1 further left.
  Vec2 face = m_physicBody->Position() + Vec2{M_FACE_BOX_OFFSET.x * ahead.x, M_FACE_BOX_OFFSET.y};
  auto hit = BoxCast(face, M_FACE_BOX, 0, ahead, kFaceReach, {m_wallLayer, false});
  // The cast also finds walls that are merely near; only real contact counts.
  return hit && m_physicBody->Touches(hit->collider);
}

void STPlayerController::KeepSurface(bool wasWall) {
  bool wall = m_isWall();
  if (!m_isGround() && !wall) return;
  // Renewed in every step on the ground, so after a ledge it holds the moment of the last contact,
  // from which OnJump counts its grace.
  if (m_isGround()) m_firstTimeLeaveGround = Time::Now();
  m_airJumpCounter = M_MAX_AIR_JUMP;
  m_airDashCounter = M_MAX_AIR_DASH;
  if (!wall) return;
  m_firstTimeLeaveWall = Time::Now();
  if (!wasWall) m_firstTimeWall = Time::Now();
  if (m_moveInput != MoveDirection::None) m_lastWallDirection = m_moveInput;
  m_animator->SetBool("IsDash", false);
}

// --- Running ---

void STPlayerController::OnMove(MoveDirection direction) {
  // Kept even when the move is refused below, because the end of a dash or the start of a swing
  // takes the direction up from here.
  m_moveInput = direction;
  if (m_stop || m_dashing() || m_ignoreVelocity || m_moveDirection == direction) return;
  bool atOnce = !m_isRunning || m_moveDirection == MoveDirection::None;  // a runner turns when its turn has been seen
  m_moveDirection = direction;
  UpdateMove(atOnce);
  m_animator->SetTrigger("Flip");
}

void STPlayerController::OnMoveStop() {
  m_moveInput = MoveDirection::None;
  // A dash runs on m_baseVelocX, so letting go must not zero it; IDash looks at m_moveInput when
  // it is over.
  if (m_stop || m_dashing()) return;
  m_moveDirection = MoveDirection::None;
  m_animator->SetFloat("SpeedX", 0);
  m_baseVelocX = 0;
}

void STPlayerController::OnActiveInput(bool active) {
  if (!active) OnMoveStop();
}

void STPlayerController::UpdateMove(bool isFlip) {
  if (m_dashing() || m_hurting()) return;
  float direction = static_cast<float>(m_moveDirection);
  m_baseVelocX = m_moveSpeed * direction;
  m_animator->SetFloat("SpeedX", std::abs(direction));
  if (isFlip) UpdateFaceDirection();
}

void STPlayerController::UpdateFaceDirection() {
  if (!m_isWall() && m_moveDirection != MoveDirection::None) Face(static_cast<int>(m_moveDirection));
}

void STPlayerController::OnFlip() {
  if (!m_dashing() && !m_hurting()) UpdateFaceDirection();
}

void STPlayerController::OnSlideStart() { Face(-static_cast<int>(m_lastWallDirection)); }

// --- Jumping ---

bool STPlayerController::OnSurface() const {
  // The feet's box may overlap ground that the body doesn't touch yet, so contact is asked for as
  // well, unless no ground collider is known.
  return m_isWall() || (m_isGround() && (!m_groundHit || m_physicBody->Touches(m_groundHit)));
}

void STPlayerController::OnJump() {
  // Must come first: a running bounce has m_ignoreVelocity set, and the next line would refuse the
  // jump.
  CancelBounceIfNeeded();
  if (m_stop || m_ignoreVelocity) return;
  Vec2 velocity = m_physicBody->Velocity();
  // Grace is for those who fell off. A fighter rising from a jump has also just left the ground,
  // and must pay with an air jump.
  bool falling = velocity.y < kFalling;
  // With the default 0.05, ground last felt at 10.00 and a press at 10.04 give a ground jump; at
  // 10.06 it takes an air jump.
  bool groundGrace = falling && Time::Now() - m_firstTimeLeaveGround <= m_lastTimeJumpFromGround;
  bool wallGrace = falling && Time::Now() - m_firstTimeLeaveWall <= m_lastTimeJumpFromWall;
  bool surfaceJump = OnSurface() || groundGrace || wallGrace;
  // A surface jump is refused shortly after the last one, an air jump when none is left.
  if (surfaceJump ? m_groundJumped : m_airJumpCounter < 1) return;

  if (groundGrace) m_firstTimeLeaveGround = -1;  // it serves one jump
  if (wallGrace) m_firstTimeLeaveWall = -1;
  if (surfaceJump)
    m_timerJump.Run(this, IGroundJumped());
  else
    --m_airJumpCounter;
  m_animator->SetBool("IsHurt", false);
  m_animator->SetInt("JumpIndex", surfaceJump ? 0 : 1);
  m_animator->SetTrigger("Jump");

  m_timerClimb.Stop();
  m_extendVelocityX = 0;
  if (m_isWall() && !m_isGround()) m_timerClimb.Run(this, IPushOffWall());
  // The upward speed is replaced, not added to, so a jump out of a fast fall rises like any other.
  m_physicBody->SetVelocity({velocity.x, m_jumpSpeed});
  Send(object, "OnJumpView", surfaceJump ? 0 : 1);
  m_animator->SetBool("IsDash", false);
  UpdateFaceDirection();
}

Task STPlayerController::IGroundJumped() {
  // The feet still overlap the ground just after take-off; without this lock a second press would
  // pass as another surface jump and cost no air jump.
  m_groundJumped = true;
  co_await Seconds(kGroundJumpTime);
  m_groundJumped = false;
}

// Away from the wall, and bending back to it until the top of the jump or the next wall.
Task STPlayerController::IPushOffWall() {
  float wall = static_cast<float>(m_lastWallDirection);
  MoveDirection held = m_moveInput;
  bool holds = held != MoveDirection::None;
  // With the defaults and a wall on the right, this is -10 with no direction held and -20 with
  // one.
  m_extendVelocityX = (holds ? m_wallBackStrength : m_wallBreakStrength) * -wall;
  // The task starts at the wall and perhaps before the body rises, so a wall ends it only once it
  // has left, and falling only once it has risen.
  bool left = false, rose = false;
  for (;;) {
    co_await NextStep();
    if (m_isGround() || m_fighting() || m_dashing() || m_hurting() || m_moveInput != held) break;
    float rise = m_physicBody->Velocity().y;
    left |= !m_isWall();
    rose |= rise > 0;
    if ((left && m_isWall()) || (rise <= 0 && rose)) break;
    // The pull grows with the rise: at a rise of 10 with a direction held, the defaults add 20 per
    // second towards the wall.
    m_extendVelocityX += (holds ? m_wallBackSpeed : 1) * kPhysicsStep * rise * wall;
  }
  m_extendVelocityX = 0;
  if (m_moveInput != MoveDirection::None) UpdateMove(true);
}

// --- Dashing ---

void STPlayerController::OnDash() {
  bool ground = m_isGround();
  if (!m_activeDash || m_stop || m_ignoreVelocity || m_dashing() || m_fighting()) return;
  // On the ground the rest after the last dash decides, in the air only the counter, which the
  // next surface refills.
  if (ground ? !m_canDash : m_airDashCounter <= 0) return;
  if (!ground) --m_airDashCounter;
  m_animator->SetBool("IsHurt", false);
  m_animator->SetFloat("SpeedX", 0);
  // Set before the task starts, since IDash runs only while this flag stands. A hit or a jump
  // breaks the dash off by clearing it.
  m_animator->SetBool("IsDash", true);
  m_timerDash.Run(this, IDash());
}

// It never loses height.
Task STPlayerController::IDash() {
  m_canDash = false;
  float end = Time::Now() + m_dashTimeDuration, height = m_physicBody->Position().y;
  // Steer carries this speed to the body; the loop below only looks after the height.
  m_baseVelocX = static_cast<float>(m_faceDirection()) * m_dashSpeed;
  while (Time::Now() < end && m_dashing()) {
    Vec2 velocity = m_physicBody->Velocity(), place = m_physicBody->Position();
    m_physicBody->SetVelocity({velocity.x, std::max(velocity.y, 0.0f)});
    if (place.y < height) m_physicBody->SetPosition({place.x, height});
    co_await NextStep();
  }
  // Has to be cleared before UpdateMove, which does nothing during a dash.
  m_animator->SetBool("IsDash", false);
  m_moveDirection = m_moveInput;
  m_baseVelocX = 0;
  m_animator->SetFloat("SpeedX", 0);
  if (m_moveInput != MoveDirection::None) UpdateMove(true);
  if (m_animator->State() != "Dash") OnDashEnd();  // it ended before it was seen, and nobody else will say so
}

Task STPlayerController::IRestFromDash() {
  co_await Seconds(m_dashTimeIdle);
  m_canDash = true;
}

// --- Carried away ---

void STPlayerController::OnBounce(Vec2 velocity) {
  m_airJumpCounter = M_MAX_AIR_JUMP;
  m_animator->SetInt("JumpIndex", 0);
  m_animator->SetTrigger("Jump");
  m_physicBody->SetVelocity(velocity);
  m_timerBounce.Run(this, IBounce());
}

// Flies freely until the player steers, or something else happens.
Task STPlayerController::IBounce() {
  m_ignoreVelocity = true;
  // Gives the new velocity one step to take effect before anything is tested.
  co_await NextStep();
  auto landed = [this] { return m_isGround() && m_physicBody->Velocity().y <= 0; };  // the spring is ground as well
  while (m_moveInput == MoveDirection::None && !m_stop && !m_hurting() && !m_dashing() && !m_fighting() && !landed())
    co_await NextFrame();
  m_ignoreVelocity = false;
}

void STPlayerController::CancelBounceIfNeeded() {
  if (!m_timerBounce.Running()) return;
  // A stopped task doesn't reach its last line, so the flag has to be cleared by hand.
  m_timerBounce.Stop();
  m_ignoreVelocity = false;
}

// Hangs in place until OnMaskTeleClosed has moved it and gives back all but the rotation.
void STPlayerController::OnTeleport(Vec3 destination) { m_physicBody->Freeze(Constraints::All); }

void STPlayerController::OnMaskTeleClosed(Vec3 destination) {
  object->SetPosition(destination);
  m_physicBody->Freeze(Constraints::Rotation);
}
