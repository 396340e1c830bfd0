#pragma once
#include <optional>

#include "modes/stick/enemies/stick_monster.h"

// Patrols its ground. Near the fighter it faces him, shuffles to and fro, and throws something at him in a high arc.
class StickWalker : public StickMonster {
 public:
  int m_bulletDamage = 10;
  float m_moveSpeed = 3;
  float m_attackDuration = 3;  // from the end of one attack to the next
  LayerMask m_groundLayer, m_wallLayer;
  float m_maxBulletHeight = 5;  // how far above its target a throw rises
  Vec2 m_attackAreaSize{15, 20}, m_followAreaSize{20, 20};
  Ref<BoxCollider> m_activeRange, m_followRange;  // where it attacks, and where it faces the fighter
  TemplateAsset m_bullet;                         // flies by its own weight
  Ref<Object> m_shotPoint;
  Sound m_audioShoot, m_audioDead, m_audioWalk;

  void FollowPlayer();
  void UnFollowPlayer();

  void Attack() override;
  void AttackComplete() override;
  void PlayerInRange(Collider*) override { m_canAttack = true; }
  void PlayerOutRange(Collider*) override { m_canAttack = false; }
  void OnHit(Blow attackerInfor) override;
  void OnResumeAfterHit() override;
  void Dead() override;
  void StartBehaviour() override;
  void PauseBehaviour() override;

  void Created() override;
  void Started() override;
  void Disabled() override { m_soundWalk.Release(); }
  void PhysicsStep() override;

 protected:
  virtual const char* AttackClip() const = 0;  // its events are the throws
  virtual Vec2 Target() = 0;

  int m_direction = 1;  // in which it walks, also backwards; -1: left

 private:
  void GoOn();
  void Patrol();
  void ReadyAttack();
  void Move();
  bool Blocked(int direction) const;
  bool IsGrounded() const;
  void StopMove();
  int SideOfFighter() const;
  void FaceFighter();  // and walks towards him
  void UpdateMoveAnimation();
  void Loop(const char* clip);
  void UpdateSoundWalk();
  void Throw();
  Task ReadyAttackMoveStepComplete();

  Ref<BoxCollider> m_collider;
  bool m_canAttack = false;     // the fighter is near enough
  bool m_lookAtPlayer = false;  // it faces him
  bool m_hitting = false;       // a hit's clip runs
  float m_attackTimer = 0;
  TaskSlot m_moveStep;
  HeldSound m_soundWalk;
};

// Its bones land where the fighter stands, and beyond one who stands close.
class STMonsterSkeleton : public StickWalker {
 public:
  float m_minAttackRange = 3;

 protected:
  const char* AttackClip() const override { return "attack"; }
  Vec2 Target() override;
};

// All shots of an attack land at the same distance ahead.
class STMonsterStaffens : public StickWalker {
 public:
  float m_attackRange = 10;

  void AttackComplete() override;

 protected:
  const char* AttackClip() const override { return "attack2"; }
  Vec2 Target() override;

 private:
  std::optional<Vec2> m_targetPos;  // of this attack
};
