#pragma once
#include "modes/stick/enemies/stick_monster.h"

// Stays where it is, and shoots again and again while the fighter is near.
class StickTurret : public StickMonster {
 public:
  int m_bulletDamage = 10;
  TemplateAsset m_bullet;
  float m_bulletSpeed = 10;
  float m_shotDuration = 3;  // from the end of one attack to the next
  float m_attackRange = 10;
  Vec2 m_attackAreaOffset;  // of the range's middle
  Ref<CircleCollider> m_attackRangeCollider;
  Sound m_audioAttack, m_audioDead;

  void Attack() override;
  void AttackComplete() override;
  void PlayerInRange(Collider*) override { m_canAttack = true; }
  void PlayerOutRange(Collider*) override { m_canAttack = false; }
  void OnDeadFinish() override;

  void Created() override;
  void Frame() override;

 protected:
  virtual const char* AttackClip() const = 0;  // its events are the shots
  virtual void LookAtPlayer() {}
  virtual void Shoot() = 0;
  void ShootTowards(Vec2 direction, float ahead = 0) const;

 private:
  float m_shotTimer = 0;
  bool m_canAttack = false;  // the timer runs
};

// Fires volleys to all sides.
class STMonsterPlinky : public StickTurret {
 public:
  int m_bulletPerShoot = 4;
  Vec2 m_firstShootDirection{0, 1};  // the others follow counter-clockwise

 protected:
  const char* AttackClip() const override { return "attack_1"; }
  void Shoot() override;
};

// Turns to the fighter, and fires where it looks.
class STMonsterScout : public StickTurret {
 public:
  float m_lerpTime = 0.3f;  // which part of the way it turns in a frame

 protected:
  const char* AttackClip() const override { return "attack"; }
  void LookAtPlayer() override;
  void Shoot() override { ShootTowards(m_lookDirection, 1); }

 private:
  Vec2 m_lookDirection{-1, 0};
};
