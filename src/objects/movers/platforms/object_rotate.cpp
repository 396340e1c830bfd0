/*
 * Measures the turning in runs: Advance adds time to m_runs, Share folds that by the loop type,
 * and the result is a part of m_way added to m_startAngle. Created works out both angles; a key
 * event or Play sets it going.
 */
#include "objects/movers/platforms/object_rotate.h"

#include "core/game_controller.h"

COMPONENT(ObjectRotate, Component) {
  FIELDS(m_key, m_timeRotate, m_useLimits, m_minAngle, m_maxAngle, localMinAngle, localMaxAngle, m_clockwise, m_loop,
         m_loopType, m_canInvert);
  METHODS(Play, Stop);
}

void ObjectRotate::Created() {
  GameController::triggerEvent.Listen(this, &ObjectRotate::OnTrigger);
  m_rig = Get<Body>();
  // Two different local points replace the world points. This comes before SetRotation, which
  // would turn the local points too.
  if (localMinAngle != localMaxAngle) UpdateLocalPosition(localMinAngle, localMaxAngle);
  if (m_useLimits) {
    Vec2 center = object->Position();
    object->SetRotation(AngleOf(m_minAngle - center));
    float way = AngleOf(m_maxAngle - center) - AngleOf(m_minAngle - center);
    // From 90 to 0 degrees clockwise, way is -90; this makes it 90, and the negation below -90
    // again.
    m_way = WrapAngle(m_clockwise ? -way : way);
  }
  if (m_clockwise) m_way = -m_way;
  m_startAngle = object->Rotation();
}

void ObjectRotate::UpdateLocalPosition(Vec2 localMin, Vec2 localMax) {
  localMinAngle = localMin;
  localMaxAngle = localMax;
  m_minAngle = object->ToWorld(localMin);
  m_maxAngle = object->ToWorld(localMax);
}

void ObjectRotate::Started() {
  if (m_key.empty()) Play();
}

void ObjectRotate::OnTrigger(std::string key, bool, Object*) {
  // The state is ignored, so "on" and "off" each count as a firing.
  if (key != m_key) return;
  if (m_canInvert && m_state)
    m_direction = -m_direction;
  else
    m_state = !m_state;
}

void ObjectRotate::PhysicsStep() {
  // With a body it turns here, without one in Frame, so Advance never runs from both.
  if (m_rig && m_state) m_rig->TurnTo(Advance());
}

void ObjectRotate::Frame() {
  if (!m_rig && m_state) object->SetRotation(Advance());
}

float ObjectRotate::Advance() {
  m_runs += static_cast<float>(m_direction) * Time::Delta() / std::max(m_timeRotate, kPhysicsStep);
  // Stops at the limit, so that turning back begins at once.
  if (!m_loop) m_runs = Clamp01(m_runs);
  return m_startAngle + m_way * Share();
}

// How much of a run it has turned. It may turn back beyond its start, too.
float ObjectRotate::Share() const {
  if (!m_loop || m_loopType == Loop::Incremental) return m_runs;
  // floor also suits runs below 0: at -0.25 this is 0.75, and Yoyo, finding run -1 odd, gives
  // 0.25.
  float inRun = m_runs - std::floor(m_runs);
  bool wayBack = m_loopType == Loop::Yoyo && static_cast<int>(std::floor(m_runs)) % 2 != 0;
  return wayBack ? 1 - inRun : inRun;
}
