#pragma once
#include "objects/hazards/shooters/arc_bullet.h"
#include "objects/pickups/companion.h"

// A gun that charges and shoots at the nearest enemy by itself, over and over. The next one picked up replaces it.
class ObjectEnergyGun : public Companion {
 public:
  float m_shootDuration = 3, m_powShootDuration = 0.1f;  // seconds from shot to shot
  float m_attackRange = 15;
  float m_bulletCircularOffset = 3;  // the widest bend of a bullet's way
  float m_bulletSpeed = 5;
  ContactFilter m_enemyFilter;
  bool m_isPow = false;  // shoots fast at first …
  float m_powTime = 5;   // … for that long
  TemplateAsset m_bullet;
  Ref<CircleCollider> m_circleCollider;  // picks it up, later the range
  Ref<CircleCollider> m_detectEnemyCollider;
  Ref<Object> m_redBeam;  // swells while charging
  Ref<Particles> m_spark, m_beam;
  Sound m_audioShoot;
  Vec2 m_normalSize{0.8f, 0.8f}, m_powSize{2, 2};

  static inline Event<> energyGunActiveEvent;  // one is being picked up

  void EnemyInRange(Collider* collision);

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnGunActived();
  void GrowRange();
  void GainEnergy();
  void Charged();
  void CoolDown(Vec2 size);
  Object* FindNearestTarget() const;
  bool Shoot(Object* target);
  Vec2 Size() const { return m_isPow ? m_powSize : m_normalSize; }
  Task IPow();

  Tween m_charge;
  bool m_actived = false;       // picked up
  bool m_readyToShoot = false;  // charged, but there was no target
};

// Flies to its target in an arc.
class ObjectEnergyGunBullet : public ArcBullet {
 public:
  void Created() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnMonsterDead(Object* monster);
};
