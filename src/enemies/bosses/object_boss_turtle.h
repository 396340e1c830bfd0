#pragma once
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "enemies/object_boss.h"

// Shoots at the ball, then charges from wall to wall until it lies stunned. Only then a touch of its head hurts it.
class ObjectBossTurtle : public ObjectBoss {
 public:
  float m_moveSpeed = 5;      // of its charge
  float m_maxShotAngle = 60;  // how far the shots of a volley are spread
  float m_bulletSpeed = 6;
  float m_stunTime = 5;
  float m_firstSkillDelay = 2;  // before each single shot
  float m_ballForce = kBallForce;
  float m_skill3PrepareTime = 0.5f;  // it spins on the spot before it charges
  Ref<Object> m_shotPoint;
  Ref<BoxCollider> m_collider;
  TemplateAsset m_bullet;
  Ref<AfterImages> m_skeletonGhost;  // shown while it charges
  Sound m_audioShot, m_audioDead, m_audioSkill3Loop, m_audioStun, m_audioHitWall, m_audioAppear;

  void HeadOnHit(Collider* other);
  void BodyOnHit(Collider* other);
  void Dead() override;

 protected:
  BossAppearance Appearance() const override;
  void Init() override;
  void OnAppear() override;
  void StartBoss() override;

 private:
  Task IGrowl();
  Task IFight();
  Task IShots();
  Task IVolley();
  Task ICharge();
  Task IStun();
  Task IWake();
  Task IRecover();
  bool AtWall() const;
  void Shoot(Vec2 direction);
  Vec2 RandomAim() const;
  void Push(const Collider* ball) const;
  void EndCharge();

  int m_direction = 1;  // -1: left
  bool m_isStun = false;
  TaskSlot m_fight;
  HeldSound m_soundSkill3Loop, m_soundStun;
};
