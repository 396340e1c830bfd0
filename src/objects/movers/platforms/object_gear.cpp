/*
 * Turns a kinematic body evenly, starting from its angle in the level.
 */
#include "objects/movers/platforms/object_gear.h"

COMPONENT(ObjectGear, Component) { FIELDS(m_time, m_clockwise); }

void ObjectGear::Created() {
  m_rigid = Get<Body>();
  m_rigid->SetType(BodyType::Kinematic);
  m_angle = object->Rotation();
}

void ObjectGear::PhysicsStep() {
  if (m_time <= 0) return;
  // With m_time 4 it turns 90 degrees a second. Zero has already returned above, before this
  // division.
  m_angle = WrapAngle(m_angle + Time::Delta() * (m_clockwise ? -360 : 360) / m_time);
  m_rigid->TurnTo(m_angle);
}
