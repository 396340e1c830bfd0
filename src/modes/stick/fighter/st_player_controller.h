#pragma once
#include <optional>
#include <set>

#include "core/st_game_controller.h"
#include "engine/engine.h"
#include "modes/stick/fighter/blow.h"
#include "play/hero/object_followable.h"

enum class MoveDirection { Left = -1, None, Right };

// Runs, jumps, slides, dashes and strikes with the stick fighter. Much of its state stands in its state machine, which
// also shows it; the view beside it tells by message which states begin and end.
class STPlayerController : public Component {
 public:
  // --- Running and jumping ---
  float m_moveSpeed = 10, m_jumpSpeed = 10;
  float m_lastTimeJumpFromGround = 0.05f;  // so late after a ledge it is still a jump from the ground
  float m_lastTimeJumpFromWall = 0.05f;
  ContactFilter m_groundLayer;
  Ref<Body> m_physicBody;
  Ref<Collider> m_botBox;  // the feet
  Ref<StateMachine> m_animator;

  // --- Walls ---
  bool m_activeWall = false;  // slides and jumps off them in this level
  float m_wallStick = 1;      // seconds until a slide is a free fall; 1 doesn't brake, 3 does
  float m_wallBreakStrength = 10;
  float m_wallBackStrength = 20;  // this and the next one while a direction is held
  float m_wallBackSpeed = 2;      // how fast the jump bends back to the wall
  LayerMask m_wallLayer;

  // --- The dash ---
  bool m_activeDash = false;  // possible in this level
  float m_dashSpeed = 20, m_dashTimeDuration = 0.5f;
  float m_dashTimeIdle = 1;  // between two on the ground

  // --- Fighting and being hit ---
  int m_damage = 10;
  float m_fightMoveRatio = 0.2f;  // of the running speed, during a swing on the ground
  float m_baseKnockbackStrength = 20, m_baseKnockbackTime = 0.25f;
  float m_wallKnockbackStrength = 10, m_wallKnockbackTime = 0.1f;  // when the blade strikes a wall
  Ref<Collider> m_enemyAttackArea, m_wallAttackArea;
  ContactFilter m_enemyAttackLayer, m_wallAttackLayer;

  bool isDead() const { return STGameModel::m_hp <= 0; }
  int m_faceDirection() const { return object->LocalScale().x >= 0 ? 1 : -1; }
  bool m_isGround() const { return m_animator->GetBool("IsGround"); }
  bool m_isWall() const { return m_animator->GetBool("IsWall"); }
  bool m_hurting() const { return m_animator->GetBool("IsHurt"); }
  bool m_dashing() const { return m_animator->GetBool("IsDash"); }
  bool m_fighting() const { return m_animator->GetBool("IsFight"); }
  bool ActiveDash() const { return m_activeDash; }

  // --- For the level objects that all heroes share ---
  int faceDirection() const { return m_faceDirection(); }
  void AddFollowingObject(ObjectFollowable* child) { child->followableObjectCollectEvent(child->object); }
  void RemoveFollowingObject(ObjectFollowable*) {}  // the others keep their places

  // --- Messages of the view and of level objects ---
  void OnRunStart() { m_isRunning = true; }
  void OnRunEnd() { m_isRunning = false; }
  void OnFlip();
  void OnSlideStart();
  void OnDashEnd() { m_dashRest.Run(this, IRestFromDash()); }
  void OnAddVelocityX(float velocityX) { m_extendVelocityX = velocityX; }
  void OnBounce(Vec2 velocity);
  void OnFightStart();
  void OnWeaponHit();  // from here on the blade cuts
  void OnWeaponRepeat();
  void OnFightEnd();
  void OnHitStart();
  void OnHitEnd();

  void Created() override;
  void Destroyed() override;
  void PhysicsStep() override;

 private:
  // --- Controls ---
  void OnMoveLeft() { OnMove(MoveDirection::Left); }
  void OnMoveRight() { OnMove(MoveDirection::Right); }
  void OnMove(MoveDirection direction);
  void OnMoveStop();
  void OnJump();
  void OnDash();
  void OnActiveInput(bool active);
  void OnTeleport(Vec3 destination);
  void OnMaskTeleClosed(Vec3 destination);

  // --- Fighting and being hit ---
  struct Swing {
    bool critical;
    std::set<int> struck;                // object ids
    bool monster = false, wall = false;  // was struck
  };
  void ListenToFight();
  bool JustMade() const { return m_animator->State().empty(); }  // its first state would clear a trigger set now
  void OnFight();
  void OnHit(Blow damage);
  void OnImmunity(bool active);
  void Perish();
  void OnDead();
  void OnRevive(std::optional<Vec2> position);
  void OnFinish(Vec2 startFinishPoint, Vec2 finishPoint);
  void OnQuit();
  void Stop();
  void StrikeTargets(Swing& swing);
  void StrikeWall(Swing& swing);
  void Announce(const Swing& swing);
  void Knockback(Vec2 sourcePosition, float knockbackStrength, float time);
  Task ISlowDown();
  Task ISwing();
  Task IIgnoreVelocity(float time);
  Task IBlink();
  Task ILand();
  Task IResumeOnGround();
  Task IFinishOnGround();

  // --- Every step ---
  void Steer();
  void SlideToRest();
  float Braked(float fall) const;
  void FeelGround();
  bool FeelWall() const;
  void KeepSurface(bool wasWall);

  void UpdateMove(bool isFlip);
  void UpdateFaceDirection();
  void Face(int direction) { object->SetLocalScale({m_baseScale.x * static_cast<float>(direction), m_baseScale.y}); }
  bool OnSurface() const;
  void CancelBounceIfNeeded();
  Task IGroundJumped();
  Task IPushOffWall();
  Task IDash();
  Task IRestFromDash();
  Task IBounce();

  Vec2 m_baseScale;
  MoveDirection m_moveDirection = MoveDirection::None;  // in which it runs
  MoveDirection m_moveInput = MoveDirection::None;      // that is held
  MoveDirection m_lastWallDirection = MoveDirection::None;
  float m_baseVelocX = 0, m_extendVelocityX = 0;
  float m_velocityXMultiplier = 1;
  int m_airJumpCounter = 0, m_airDashCounter = 0;  // still possible in this flight
  bool m_groundJumped = false;                     // a moment ago
  bool m_isRunning = false;                        // the state machine says so
  bool m_canDash = true;
  bool m_ignoreVelocity = false;                                 // flies freely
  bool m_stop = false;                                           // dead or finishing
  float m_firstTimeLeaveGround = -1, m_firstTimeLeaveWall = -1;  // when it was last there
  float m_firstTimeWall = 0;                                     // since when it is at this wall
  Ref<Collider> m_groundHit;
  TaskSlot m_timerJump, m_timerClimb, m_timerDash, m_dashRest, m_timerBounce;

  Blow m_damageDealerInfor;     // its own
  Blow m_hitCache;              // the last one taken
  bool m_canWeaponHit = false;  // the blade cuts
  TaskSlot m_timerSlow, m_timerSwing, m_timerIgnoreVelocity, m_timerImmunity, m_timerLanding;

  // Taken when it is created, as a template's own copy must not change the world.
  std::optional<SolvePerFrame> m_solvePerFrame;
  std::optional<CastsSkipStart> m_castsSkipStart;
};
