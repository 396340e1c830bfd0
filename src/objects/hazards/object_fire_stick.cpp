/*
 * Turns a bar of fire without end and takes one health from a hero that the bar touches.
 */
#include "objects/hazards/object_fire_stick.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "objects/hazards/shooters/turns.h"

COMPONENT(ObjectFireStick, Component) {
  FIELDS(m_clockwise, m_duration, m_stick, m_collider);
  METHODS(UpdateSize, OnTrigger);
}

void ObjectFireStick::Started() {
  if (!m_tweener) m_tweener = Spin(object, m_clockwise, m_duration);
}

void ObjectFireStick::UpdateSize(float lenght) {
  m_stick->size = {lenght, m_stick->DrawnSize().y};
  // The bar's near end stays at the pivot: with a length of 6 its middle is at x = 3.
  m_stick->object->SetLocalPosition(Vec2{lenght / 2, 0});
  m_collider->SetSize(m_stick->size);
  m_collider->SetOffset({lenght / 2, 0});
}

void ObjectFireStick::OnTrigger(Collider* other) {
  if (IsHero(other)) GameController::UpdateHealth(-1);
}
