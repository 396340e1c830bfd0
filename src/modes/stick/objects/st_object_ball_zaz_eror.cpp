/*
 * A ball that is pushed sideways in each physics step and strikes monsters reported by a trigger,
 * while its collider ignores the fighter.
 */
#include "modes/stick/objects/st_object_ball_zaz_eror.h"

#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/fighter/stick_hero.h"

COMPONENT(STObjectBallZazEror, Component) {
  FIELDS(m_force, m_moveLeft, m_ball, m_rigidbody, m_collider);
  METHODS(Move, OnHitMonster);
}

void STObjectBallZazEror::Started() {
  m_canMove = true;
  if (auto* fighter = StickHero::Find())
    for (auto* part : fighter->object->GetAll<Collider>()) IgnorePair(m_collider, part);
}

void STObjectBallZazEror::PhysicsStep() {
  // Move(false) only ends the push; the ball keeps the speed it has.
  if (m_canMove) m_rigidbody->AddForce({m_moveLeft ? -m_force : m_force, 0});
}

void STObjectBallZazEror::OnHitMonster(Collider* other) {
  if (other->Get<STObjectMonster>()) Strike(other->object, m_damageDealerInfor);
}
