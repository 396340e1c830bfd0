#pragma once
#include "modes/stick/enemies/stick_bullet.h"
#include "modes/stick/objects/st_object_interactive.h"

// The boss's bullet. A blow sends it back once, faster than it came; from then on it strikes monsters too, and further
// blows slow it down for a moment. One with a wave raises it where it lands.
class STEnemyBulletAttackable : public StickBullet<STObjectInteractive> {
 public:
  float m_slowSpeedRatio = 0.5f, m_slowTime = 1;
  bool m_canInvertMovement = false;  // or the first blow slows it, too
  TemplateAsset m_wave;              // with an STObjectBulletWave; needs a solid collider, which feels the ground
  int m_waveSpreadOutRange = 10;     // segments
  int m_waveDamage = 10;             // of each

  void Init(Vec2 direction, float speed, Blow damageDealerInfo);

  void OnHit(Blow attackerInfor) override;

  void Created() override {}  // it has no hit points
  void AreaEntered(Collider* other) override { Land(other); }
  void CollisionBegan(const Collision& collision) override;

 private:
  void InvertMovement();
  bool Land(const Collider* on);
  void HitTarget(const Collider* target) const;
  void ActiveWave(const Collision& contact);
  Task ISlowdown();
  Task IPassThrough();

  float m_baseSpeed = 0;
  bool m_inverted = false;
  Blow m_damageDealerInfor;  // none: it only bursts
  TaskSlot m_slowdownRoutine;
};
