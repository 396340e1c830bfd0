#pragma once
#include "engine/engine.h"

class HeroView;
class ObjectFollowable;

// Rolls and jumps a ball hero. It listens to the controls and to the hub, and level objects push, carry, hold or slow
// the ball through it. Each kind of ball adds its own rules through the hooks at the end.
class BallMovement : public Component {
 public:
  // --- Tuning, from the ball's template ---
  float m_torqueSpeed = 20;  // the torque that builds up while rolling
  float m_moveSpeed = 8;     // ground speed limit; half as much again in the air
  float m_jumpSpeed = 30;
  float m_maxVelocityY = 20;  // caps the way up; 10 and less: no cap
  LayerMask m_groundLayer, m_wallLayer;
  Ref<Body> playerRigidbody;  // none: the one on this object

  // --- State ---
  bool m_activeMoveInput() const { return m_inputMove != 0; }
  bool isGrounded() const { return m_isGrounded; }
  bool isWalled() const { return m_isWalled; }
  bool isFalling() const { return !m_isGrounded && m_isFalling; }
  bool isDead() const { return m_dead; }
  float moveSpeed() const { return m_moveSpeed; }
  Object* firstParent() const { return m_firstParent; }
  int faceDirection() const { return m_faceDirection; }  // -1 left, 1 right, 0 before the first move
  void SetFaceDirection(int direction) { m_faceDirection = direction; }
  bool BigForm() const;
  bool IsInLuma() const { return m_isInLuma; }  // held by a bubble or pipe
  void SetIsInLuma(bool held);

  // --- Carriers take the ball and give it back ---
  void KinematicBody(bool resetRotation);
  void DynamicBody();
  void SetTrigger(bool toTrigger);
  void SetParent(Object* parent);
  void FreezePosition();
  void UnFreeze();
  Event<Object* /*parent*/> parentChangedEvent;

  // --- What the ball may do, and how fast ---
  void ActiveMove(bool active) { m_activeMove = active; }
  void ActiveJump(bool active) { m_activeJump = active; }
  void ActiveTorque(bool active) { m_activeTorque = active; }
  void BuffMoveLeft(float ratio) { m_moveLeftBuff = ratio; }
  void BuffMoveRight(float ratio) { m_moveRightBuff = ratio; }
  void ResetMove() { m_moveLeftBuff = m_moveRightBuff = 1; }
  void UpdateMoveSpeed(float ratio) { m_moveSpeed = m_baseMoveSpeed * ratio; }
  void ResetMoveSpeed() { UpdateMoveSpeed(1); }
  void UpdateJumpSpeed(float ratio) { m_jumpSpeed = m_baseJumpSpeed * ratio; }
  void ResetJumpSpeed() { UpdateJumpSpeed(1); }
  void SetWallCheck(bool hasCheck) { m_canCheckWall = hasCheck; }
  void ImproveWallCheckDistance(float value, Vec2 canonDir);
  void LockRotate();  // a quarter of a second later
  void UnlockRotate();

  // --- What happens to the ball ---
  void AddSpringForce(Vec2 force);
  void SetWeightLess(bool active, bool slowerMove, bool slowerJump, float jumpSpeedRatio, Component* zone);
  void Hyposis(Object* hypnotist, float impactTime);  // rolls towards the hypnotist
  void VibrateCameraY();

  // --- What trails behind the ball, in queue order ---
  const std::vector<Ref<ObjectFollowable>>& GetAllFollowingObject() const { return m_followingObjects; }
  void AddFollowingObject(ObjectFollowable* child);
  void RemoveFollowingObject(ObjectFollowable* childToRemove);

  void Created() override;
  void Enabled() override;
  void PhysicsStep() override;

 protected:
  virtual void Jumped() = 0;                       // after every take-off
  virtual bool InControl() const { return true; }  // does this ball answer the player now?
  virtual void MoveStep();                         // steers towards the direction held
  virtual void TakeOff();
  virtual bool StandsOnGround();

  int m_inputMove = 0;  // the direction held: -1, 0, 1
  bool m_activeMove = true, m_activeJump = true;
  bool m_weightLess = false;  // may jump without ground
  Ref<HeroView> m_playerView;

 private:
  // The controls call these every frame while held.
  void OnMoveLeft() { OnMove(-1); }
  void OnMoveRight() { OnMove(1); }
  void OnMove(int direction);
  void OnReleaseMove();
  void OnJump();

  void Stop();
  void Resume();
  void OnBossAppear();
  void OnActiveInput(bool active);
  void OnLuckyChestComplete();

  float GroundTarget();
  float AirTarget() const;
  void BuildUpTorque();
  void CheckGround();
  void CheckWall();
  void CountStillSteps();
  bool HangsBetweenEdges() const;
  void CapRise();
  bool Carried() const;  // a holder moves it
  void RenumberFollowers();

  Task IActiveJump();
  Task ILockRotate();
  Task IWaitStopMove();
  Task IHyposis(Ref<Object> hypnotist, float impactTime);

  Ref<CircleCollider> m_collider;
  Ref<Body> m_curentBoxObject;  // the box under the ball
  Ref<Object> m_firstParent;
  std::vector<Ref<ObjectFollowable>> m_followingObjects;
  std::vector<Ref<Component>> m_weightLessZones;
  TaskSlot m_jumpTimer, m_rotateTimer, m_hypnosis;

  float m_baseMass = 1, m_baseMoveSpeed = 0, m_baseJumpSpeed = 0;
  float m_moveLeftBuff = 1, m_moveRightBuff = 1;
  float m_currentTorque = 0;
  float m_velocity = 0;  // how fast the horizontal speed changes
  float m_lastPosY = 0;
  int m_stillSteps = 0;  // in a row without rising or falling
  float m_bonusWallCheckDistance = 0;
  Vec2 m_wallCheckDirectionBonus;
  int m_faceDirection = 0;
  bool m_isGrounded = false, m_isWalled = false, m_isFalling = false;
  bool m_dead = false, m_isInLuma = false, m_lockRotate = false;
  bool m_activeTorque = true, m_canCheckWall = true;
};
