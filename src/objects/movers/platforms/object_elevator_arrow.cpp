/*
 * Runs a lift from its button and keeps the pictures and the arrow in step with it. The button
 * gets the lift's key, and the events with that key arrive through KeyedPlatform as MoveForward or
 * MoveBackward. After a way back, Frame waits until the lift rests and turns the arrow forward
 * again.
 */
#include "objects/movers/platforms/object_elevator_arrow.h"

COMPONENT(ObjectElevatorArrow, KeyedPlatform) {
  FIELDS(m_key, m_press, m_slowSpeedRatio, m_platformRenderer, m_circleRenderer, m_arrowRenderer, m_platformSprites,
         m_circleSprites, m_sizeX, m_pressCollider);
  METHODS(UpdateBox);
}

void ObjectElevatorArrow::Created() {
  KeyedPlatform::Created();
  m_lift = Get<MovingPlatform>();
  if (m_press) m_press->SetKey(m_key);
  ShowForward(false);
}

void ObjectElevatorArrow::MoveForward() {
  // Called forward again halfway back, it no longer waits for the rest.
  m_checkStop = false;
  KeyedPlatform::MoveForward();
  // Undoes the slow ratio that the way back has set.
  m_lift->UpdateVelocity(1);
  ShowForward(true);
  UpdateArrow(true);
}

void ObjectElevatorArrow::MoveBackward() {
  m_checkStop = true;
  KeyedPlatform::MoveBackward();
  m_lift->UpdateVelocity(m_slowSpeedRatio);
  ShowForward(false);
  UpdateArrow(false);
}

void ObjectElevatorArrow::Frame() {
  if (!m_checkStop || m_lift->Moving()) return;
  m_checkStop = false;
  UpdateArrow(true);
}

void ObjectElevatorArrow::ShowForward(bool forward) {
  // false picks image 0 and true image 1; at() throws if a list has fewer than two.
  m_platformRenderer->image = m_platformSprites.at(forward);
  m_circleRenderer->image = m_circleSprites.at(forward);
}

void ObjectElevatorArrow::UpdateArrow(bool isForward) {
  const auto& nodes = m_lift->worldNode();
  if (nodes.size() < 2) return;
  // The first two points alone decide the direction, even on a longer path.
  Vec2 way = isForward ? nodes[1] - nodes[0] : nodes[0] - nodes[1];
  m_arrowRenderer->object->SetRotation(AngleOf(way));
}

void ObjectElevatorArrow::UpdateBox() {
  float inner = m_sizeX - 0.5f;
  if (auto* box = Get<BoxCollider>()) box->SetSize({inner, box->Size().y});
  m_platformRenderer->size = {m_sizeX, m_platformRenderer->DrawnSize().y};
  if (m_pressCollider) m_pressCollider->SetSize({inner, m_pressCollider->Size().y});
}
