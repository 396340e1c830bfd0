#include "objects/hazards/shooters/arc_bullet.h"

COMPONENT(ArcBullet, Component) {
  FIELDS(m_speed, m_clockwise, m_centerOffset, m_target);
  METHODS(StartMove);
}

namespace {
// A point on the bent way between two places, at a share of 0 to 1. The bend's sign says to which side.
Vec2 OnArc(Vec2 from, Vec2 to, float bend, float share) {
  Vec2 center = (from + to) / 2 - Vec2{bend, bend};
  return center + Slerp(from - center, to - center, Clamp01(share));
}
}  // namespace

void ArcBullet::Init(float speed, bool clockwise, float centerOffset, Object* target) {
  m_speed = speed;
  m_clockwise = clockwise;
  m_centerOffset = centerOffset;
  m_target = target;
  m_startPos = object->Position();
}

void ArcBullet::Frame() {
  if (!m_actived || !m_target) return;
  m_slerpTime += Time::Delta();
  float bend = m_clockwise ? m_centerOffset : -m_centerOffset;
  object->SetPosition(OnArc(m_startPos, m_target->Position(), bend, m_slerpTime * m_speed));
}
