#pragma once
#include "enemies/monsters/stick_figure.h"

// A gunman: fires bursts of bullets while the ball is close, and reloads after each.
class ObjectStick2 : public StickFigure {
 public:
  float m_bulletSpeed = 5;
  float m_timeShoot = 2;     // to reload
  int m_multipleBullet = 1;  // in a burst
  std::string m_bulletName;  // the clip of its flight
  Ref<Object> m_shootPoint;
  Ref<Object> m_bullet;              // an inactive ObjectMonsterFireBullet
  Sound m_audioPistol, m_audioAk47;  // of single shots, and of bursts

  void Hit(int direction);  // a blow from behind that way
  void Attack(const Object* ball) override;
  void StopAttack() override;

 protected:
  Clips Moves() const override { return {.walk = "walk", .dead = "die"}; }

 private:
  Task ScheduleShoot();
  Task IHit(int direction);
  void Shoot();

  bool m_inRange = false;  // the ball is
  bool m_inBurst = false;  // which it always ends
};

class ObjectStick2Range : public StickRange {};
class ObjectStick2AttackRange : public StickAttackRange {};
class ObjectStick2Body : public StickTouch {};
