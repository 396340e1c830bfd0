#pragma once
#include "enemies/object_boss.h"

class ObjectBulletCircular;
class ObjectEnemyBullet;
class ObjectLamp;
class ObjectLaser;
class PlayerViewRedBlue;

// Hunts the red hero only; the blue one passes through it. It vanishes, comes out of a side wall at the height where
// the red hero is, and crosses the arena. After two crossings it raises three bullets and throws them. Only energy orbs
// hurt it, which either hero sets off. A lit lamp stuns it and puts the arena's lasers out.
class ObjectBossRedBlue : public ObjectBoss {
 public:
  float m_moveSpeed = 3;
  float m_stunTime = 3;
  float m_circularBulletRadius = 3;
  float m_bulletSpeed = 6;                      // also the orbs', in arcs a second
  float m_spawnGhostTime = 3;                   // in which the three bullets appear
  Sound m_audioLaugh, m_auidoShy, m_audioShot;  // the second one when it dies
  Ref<CircleCollider> m_collider;               // what orbs hit
  Ref<Object> m_body;                           // its collider hurts the red hero
  TemplateAsset m_bullet, m_energyBullet;       // an ObjectEnemyBullet and an ObjectBulletCircular
  Ref<ObjectLamp> m_lamp;
  std::vector<Ref<Object>> m_lampHolder, m_energyHolder;  // where they appear; orbs use theirs in turn
  TemplateAsset m_spawnEff, m_smoke;                      // a new bullet, the lamp
  Ref<Object> m_objectRotate;                             // turns, with the bullets that are not thrown yet
  std::vector<Ref<ObjectLaser>> m_lasers;
  Ref<Object> m_stunProcessBar;
  Ref<Sprite> m_stunProcess;  // its fill

  void OnHit();                     // by an orb
  void OnHurt() override {}         // nothing else hurts it
  void HitPlayer(Collider* other);  // forwarded by its body
  void Move() { m_state = BodyState::Moving; }

  void Dead() override;
  void Started() override;
  void PhysicsStep() override;
  void LateFrame() override;
  void AreaEntered(Collider* other) override;

 protected:
  BossAppearance Appearance() const override;
  void OnAppear() override;
  void Init() override;
  void StartBoss() override { StartFirstSkill(); }
  bool HasOpponent() const override { return m_playerRed && m_playerBlue; }
  bool NeedsHealthBar() const override { return false; }

 private:
  enum class BodyState { Idle, Moving, Stun, Invisible };
  void Become(BodyState state);
  void Fade(float alpha, float seconds, std::function<void()> then);
  void LetBluePass(Collider* part);
  void MeasureArena();
  float Middle() const { return (m_ceiling.y + m_floor.y) / 2; }

  void StartFirstSkill();  // it crosses
  void Appear() { m_appearRoutine.Run(this, IAppear()); }
  Task IAppear();
  bool AtWall() const;
  void EndCrossing();

  void StartSecondSkill();  // it throws
  Task IShoot();
  void RaiseBullet(float angle);
  void BurstBullets();

  void ActiveLamp();
  void Stun();
  void EndStun();
  void SwitchLasers(bool on) { m_activeLaserRoutine.Run(this, ISwitchLasers(on)); }
  Task ISwitchLasers(bool on);
  void MakeOrb();
  void OnEnergyBulletActived();

  Ref<PlayerViewRedBlue> m_playerRed, m_playerBlue;
  BodyState m_state = BodyState::Idle;
  int m_direction = 1;  // -1: left
  Vec2 m_ceiling, m_floor, m_leftWall, m_rightWall;
  bool m_canCheckWall = false;
  int m_firstSkillCounter = 0;  // crossings since it threw
  std::vector<Ref<ObjectEnemyBullet>> m_bullets;
  int m_lampPlace = -1;
  std::size_t m_currentEnergySlot = 0;
  Vec2 m_stunProcessSize;
  Tween m_fadeTween, m_stunTweener;
  TaskSlot m_appearRoutine, m_shootRoutine, m_activeLaserRoutine;
  HeldSound m_soundLaugh;
};
