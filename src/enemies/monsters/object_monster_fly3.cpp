/*
 * Puts a fire breather on a path: the flight starts after the base has started, and turns the
 * figure its way unless m_ignoreFlip is set.
 */
#include "enemies/monsters/object_monster_fly3.h"

COMPONENT(ObjectMonsterFly3, FireBreather) {
  FIELDS(m_path, m_moveTime, m_healthReduce, m_ignoreFlip, m_fireDirectionX);
}
COMPONENT(ObjectMonsterFly3Child, Component) {}
COMPONENT(ObjectMonsterFly4, Component) {}

void ObjectMonsterFly3::Started() {
  FireBreather::Started();
  m_flight.Start(object, m_path, m_moveTime);
}

void ObjectMonsterFly3::PhysicsStep() {
  FireBreather::PhysicsStep();
  if (!m_ignoreFlip) m_flight.FaceWay();
}

void ObjectMonsterFly3::Dead() {
  // Ended before the base's death, so that it does not fly on while dying.
  m_flight.End();
  FireBreather::Dead();
}
