#pragma once
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "enemies/object_boss.h"

class ObjectEnemyBullet;

// Shoots at the ball from its place up high, then comes down and runs from wall to wall within a ring of bullets.
// A touch of its head hurts it, and sends it back up.
class ObjectBossUnderground : public ObjectBoss {
 public:
  float m_moveSpeed = 5;  // twice as fast on its way back
  float m_bulletSpeed = 6;
  float m_circularBulletRadius = 3;
  float m_firstSkillDuration = 2;  // before each aimed shot
  float m_ballForce = kBallForce;
  float m_wallCheckDistance = 5;
  TemplateAsset m_bullet, m_bulletIgnoreGround;  // the second for the ring
  Ref<Object> m_head, m_body;                    // their contacts call the two methods below
  Ref<Object> m_shotPoint;
  Ref<Object> m_objectRotate;  // carries the ring
  Sound m_audioShot, m_audioDead, m_audioEnergyCharge;

  void HeadOnHit(Collider* other);
  void BodyOnHit(Collider* other);

  void Dead() override;

 protected:
  BossAppearance Appearance() const override;
  void Init() override;
  void StartBoss() override;

 private:
  Task IFight();
  Task IFirstSkill();
  Task ISecondSkill();
  Task IRunToWalls();
  Task IRunTo(Vec2 destination, float speed);
  Task IHome();
  Task IHit();
  void Shoot();
  void ShootCircular();
  void DestroyAllBullet();
  bool AtWall() const;
  void UpdateDirection(int value);
  void SwitchParts(bool on);

  int m_direction = 1;  // -1: right
  Vec2 m_startPos, m_groundPos;
  std::vector<Ref<ObjectEnemyBullet>> m_bullets;  // of the ring
  bool m_hitting = false;                         // it suffers, and does no harm
  TaskSlot m_fight;
};
