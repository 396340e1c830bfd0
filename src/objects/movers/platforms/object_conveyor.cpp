/*
 * Lays the belt's parts between two points and, if it runs visibly, scrolls its picture and turns
 * the gears at the pace of m_speed.
 */
#include "objects/movers/platforms/object_conveyor.h"

COMPONENT(ObjectConveyor, Component) {
  FIELDS(m_speed, m_startPoint, m_endPoint, m_startPointObj, m_endPointObj, m_gearStart, m_gearEnd, m_line, m_collider,
         m_effector, m_shader);
  METHODS(UpdateLine);
}

namespace {
constexpr float kPictureWidth = 24;
constexpr float kGearTurn = 200;  // degrees while the picture goes by once
}  // namespace

void ObjectConveyor::Started() {
  if (m_shader) m_effector->speed = m_speed;
}

void ObjectConveyor::Frame() {
  if (!m_shader) return;
  // Counted in pictures: speed 12 moves half a picture a second. The wrap does not show, as 360
  // pictures are whole and turn the gears by 72000 degrees, 200 full turns.
  m_offsetX = std::fmod(m_offsetX - m_speed * Time::Delta() / kPictureWidth, 360.0f);
  for (const auto& gear : {m_gearStart, m_gearEnd})
    if (gear) gear->SetRotation(m_offsetX * kGearTurn);
  m_line->scroll = {m_offsetX, 0};
}

void ObjectConveyor::UpdateLine() {
  Vec2 way = m_endPoint - m_startPoint;
  m_startPointObj->SetPosition(m_startPoint);
  m_endPointObj->SetPosition(m_endPoint);
  // From (0, 0) to (6, 8) the belt is 10 long and centred on (3, 4).
  m_line->object->SetPosition((m_startPoint + m_endPoint) / 2);
  m_line->object->SetRotation(AngleOf(way));
  m_line->size = {way.Length(), m_line->DrawnSize().y};
  m_collider->SetSize(m_line->size);
}
