/*
 * Turns a set of beams about a start point, ends each at the first thing in its way and strikes
 * that. Started aims the beams, gives each its own spark and sets up the turning; LateFrame then
 * traces them while the laser is active. Lines, nozzles and sparks share one index, so their order
 * must match.
 */
#include "objects/hazards/object_laser.h"

#include "core/running_level.h"
#include "objects/hazards/shooters/turns.h"
#include "objects/hazards/strike.h"

COMPONENT(ObjectLaser, Component) {
  FIELDS(m_timeRotate, m_useLimits, m_minAngle, m_maxAngle, m_clockwise, m_lines, m_startPoint, m_endPoints,
         m_layerMask, m_fx, m_lockRotate);
  METHODS(Active);
}

namespace {
constexpr float kFreeBeam = 100;  // the length of one that meets nothing
}

void ObjectLaser::Started() {
  for (std::size_t i = 0; i < m_lines.size(); ++i) {
    m_lines[i]->object->SetRotation(AngleTo(m_endPoints.at(i)->Position()));
    m_listEff.emplace_back(Copy(m_fx.Get(), object));
    m_listEff.back()->object->SetActive(true);
  }
  if (m_lockRotate) return;
  if (m_useLimits) {
    object->SetRotation(AngleTo(m_minAngle));
    RotateTo(object, AngleTo(m_maxAngle), m_timeRotate).Ease(Ease::Linear).Loops(kEndless, Loop::Yoyo);
  } else {
    Spin(object, m_clockwise, m_timeRotate);
  }
}

void ObjectLaser::Active(bool toActive) {
  m_actived = toActive;
  if (toActive) return;
  // Nothing traces the beams while it is off, so they are cut to 0 here. The turning goes on.
  for (std::size_t i = 0; i < m_listEff.size(); ++i) {
    SetLength(i, 0);
    m_listEff[i]->Stop();
  }
}

void ObjectLaser::LateFrame() {
  if (!m_actived) return;
  for (std::size_t i = 0; i < m_listEff.size(); ++i) Trace(i);
}

void ObjectLaser::Trace(std::size_t beam) {
  Vec2 from = m_startPoint->Position(), nozzle = m_endPoints[beam]->Position();
  auto hit = Raycast(from, nozzle - from, kEndlessRay, m_layerMask);
  // The ray starts at the start point but the picture at the nozzle: with the nozzle 1 away and a
  // hit 5 away, the beam is drawn 4 long.
  SetLength(beam, hit ? Distance(nozzle, hit->point) : kFreeBeam);
  Particles& spark = *m_listEff[beam];
  if (!hit) return spark.Stop();
  Strike(hit->collider, RunningLevel()->health);
  if (!spark.Playing()) spark.Play();
  spark.object->SetPosition(Vec3(hit->point));
}

void ObjectLaser::SetLength(std::size_t beam, float length) {
  Sprite& line = *m_lines[beam];
  line.size.x = length;
  line.object->SetPosition(Vec2(m_endPoints[beam]->Position()) + line.object->Right() * (length / 2));
}
