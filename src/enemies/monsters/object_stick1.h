#pragma once
#include "enemies/monsters/stick_figure.h"

// A swordsman: strikes again and again while the ball is close.
class ObjectStick1 : public StickFigure {
 public:
  float m_timeAttack = 2;  // from strike to strike
  Sound m_audioAttack;

  void Attack(const Object* ball) override;
  void StopAttack() override;

 protected:
  Clips Moves() const override { return {.walk = "run", .dead = "dead"}; }

 private:
  Task ScheduleAttack();
};

class ObjectStick1Range : public StickRange {};
class ObjectStick1AttackRange : public StickAttackRange {};
class ObjectStick1Body : public StickTouch {};

class ObjectStick1Weapon : public StickTouch {  // it is where the blade is drawn
 public:
  void Frame() override;
};
