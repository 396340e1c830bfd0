/*
 * Carries a bullet from rest to its target along an arc. The hero's touch or a call of StartMove
 * sets it off, Frame then places it by the time flown, and touching the target ends it.
 */
#include "objects/movers/object_bullet_circular.h"

#include "core/is_hero.h"
#include "objects/movers/arc.h"

COMPONENT(ObjectBulletCircular, Component) {
  FIELDS(m_speed, m_clockwise, m_centerOffset, m_target);
  METHODS(StartMove);
}

void ObjectBulletCircular::Init(float speed, bool clockwise, float centerOffset, Object* target) {
  m_speed = speed;
  m_clockwise = clockwise;
  m_centerOffset = centerOffset;
  m_target = target;
  // The arc begins here, so the bullet must already be in place when this is called.
  m_startPos = object->Position();
}

void ObjectBulletCircular::StartMove() {
  m_actived = true;
  cicularActivedEvent();
}

void ObjectBulletCircular::Frame() {
  if (!m_actived || !m_target) return;
  m_slerpTime += Time::Delta();
  float bend = m_clockwise ? m_centerOffset : -m_centerOffset;
  // The target's position is read in each frame, so the arc's end follows it. At a speed of 0.5
  // the flight takes two seconds.
  object->SetPosition(OnArc(m_startPos, m_target->Position(), bend, m_slerpTime * m_speed));
}

void ObjectBulletCircular::AreaEntered(Collider* other) {
  if (!m_actived) {
    if (IsHero(other)) StartMove();
  } else if (m_target == other->object) {
    Send(other->object, "OnHit");
    Destroy(object);
  }
}
