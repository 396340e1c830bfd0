/*
 * Sits at the start object and in each frame stretches and turns towards the end one; it destroys
 * itself when either is missing.
 */
#include "objects/hazards/shooters/object_magic_trail.h"

COMPONENT(ObjectMagicTrail, Component) { FIELDS(m_start, m_end); }

namespace {
constexpr float kTurnSpeed = 700;  // degrees a second
}

void ObjectMagicTrail::Started() {
  if (m_start) object->SetPosition(m_start->Position());
}

void ObjectMagicTrail::Frame() {
  if (!m_start || !m_end) return Destroy(object);
  Vec2 way = m_end->Position() - m_start->Position();
  object->SetPosition(m_start->Position());
  // Objects 3 apart give a width scale of 5.
  object->SetLocalScale({2 * way.Length() - 1, m_baseScaleY});
  object->SetRotation(RotateTowards(object->Rotation(), AngleOf(way), kTurnSpeed * Time::Delta()));
}
