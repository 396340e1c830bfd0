/*
 * Brings objects along an arc to their places once a hero enters the area. Created notes the place
 * and moves the object to its start; the trigger's Started may then replace start, speed and
 * offset. StartMove shows the object, and Frame moves it until the way is done.
 */
#include "objects/movers/platforms/object_circular_move.h"

#include "core/is_hero.h"

COMPONENT(ObjectCircularMove, Component) { FIELDS(m_speed, m_clockwise, m_centerOffset, localStartPos); }
COMPONENT(ObjectCircularMoveTrigger, Component) {
  FIELDS(m_childs, m_childUseMyParams, m_clockwise, m_speed, m_centerOffset, startPos);
}

void ObjectCircularMove::Created() {
  // Read before UpdateParams moves the object, or the end would equal the start.
  m_endPosition = object->Position();
  UpdateParams(object->ToWorld(localStartPos), m_speed, m_centerOffset, m_clockwise);
  object->SetActive(false);
}

void ObjectCircularMove::UpdateParams(const Vec3& start, float speed, float offset, bool clockwise) {
  m_startPosition = start;
  m_speed = speed;
  m_centerOffset = offset;
  m_clockwise = clockwise;
  object->SetPosition(start);
}

void ObjectCircularMove::StartMove() {
  object->SetActive(true);
  m_actived = true;
}

void ObjectCircularMove::Frame() {
  if (!m_actived) return;
  m_slerpTime += Time::Delta();
  float share = Clamp01(m_slerpTime * m_speed);
  float offset = m_clockwise ? m_centerOffset : -m_centerOffset;
  Vec2 start = m_startPosition, end = m_endPosition;
  // From (0, 0) to (4, 0) with offset 3 the centre is (-1, -3) clockwise, else (5, 3).
  Vec2 center = (start + end) / 2 - Vec2{offset, offset};
  object->SetPosition(center + Slerp(start - center, end - center, share));
  m_actived = share < 1;
}

void ObjectCircularMoveTrigger::Started() {
  if (!m_childUseMyParams) return;
  for (const auto& child : m_childs)
    if (child) child->UpdateParams(startPos, m_speed, m_centerOffset, m_clockwise);
}

void ObjectCircularMoveTrigger::AreaEntered(Collider* other) {
  // Only the first entry of a hero counts.
  if (m_actived || !IsHero(other)) return;
  m_actived = true;
  for (const auto& child : m_childs)
    if (child) child->StartMove();
}
