/*
 * Repeats a strike for as long as the attack range holds the ball; the weapon's trigger follows
 * the drawn blade in each frame.
 */
#include "enemies/monsters/object_stick1.h"

COMPONENT(ObjectStick1, StickFigure) { FIELDS(m_timeAttack, m_audioAttack); }
COMPONENT(ObjectStick1Range, StickRange) {}
COMPONENT(ObjectStick1AttackRange, StickAttackRange) {}
COMPONENT(ObjectStick1Body, StickTouch) {}
COMPONENT(ObjectStick1Weapon, StickTouch) {}

void ObjectStick1::Attack(const Object* ball) {
  if (IsDead()) return;
  FaceBall(ball);
  m_fight.Run(this, ScheduleAttack());
}

Task ObjectStick1::ScheduleAttack() {
  // Has no exit: StopAttack or the base class's Dead must stop m_fight.
  while (true) {
    Stand();
    PlayNear(m_audioAttack);
    PlayOver("attack2");
    co_await Seconds(m_timeAttack);
  }
}

void ObjectStick1::StopAttack() {
  // Stopped before Idle, or the next round would call Stand again.
  m_fight.Stop();
  Idle();
}

void ObjectStick1Weapon::Frame() { object->SetPosition(m_monster->spine->BonePosition("blade")); }
