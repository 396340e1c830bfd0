#pragma once
#include "enemies/monster.h"

// Stands there, breathes a fireball again and again, and burns who touches it. No jump beats it: level data may, by
// its method Hurt.
class ObjectMonsterFire : public Monster {
 public:
  int m_damage = 20;
  float m_bulletSpeed = 5;
  float m_timeShoot = 2;  // rest before each attack
  Ref<Object> m_bullet;   // an inactive ObjectMonsterFireBullet
  TemplateAsset m_effectDead;
  Sound m_audioHurt;  // when it dies

  void Dead() override;
  void DeadEffect() override { ShowAtCenter(m_effectDead); }

  void Started() override;
  void AreaEntered(Collider* other) override;

 protected:
  const Sound& DeathSound() const override { return m_audioHurt; }

 private:
  Task ScheduleShoot();
  void Shoot();
  TaskSlot m_shooting;
};

class ObjectMonsterFireChild : public Component {  // a further part of it that burns
 public:
  void AreaEntered(Collider* other) override;
};
