/*
 * Runs the clock and the motion of a platform between world points, while derived classes choose
 * the next point in Travel. Each physics step either stands, waits or travels, depending on
 * m_started and m_waitTime. Init sets this state at the start and again after a reset.
 */
#include "objects/movers/platforms/waypoint_platform.h"

COMPONENT(WaypointPlatform, PathPlatform) { METHODS(StartMoving, StopMoving); }

void WaypointPlatform::Created() {
  PathPlatform::Created();
  m_rigibody = Get<Body>();
  // Gives each point a wait; points without one get 0.
  waitTimes.resize(localNodes.size());
}

void WaypointPlatform::Init() {
  m_current = 0;
  m_dir = 1;
  // With a single point this is 0, equal to m_current, so even a PingPong platform stays put.
  m_next = std::min(1, LastPoint());
  m_waitTime = waitTimes[0];
  m_started = platformType == MovingPlatformType::PingPong && m_next != m_current;
}

void WaypointPlatform::ResetPlatform() {
  object->SetPosition(m_worldNode[0]);
  Init();
}

void WaypointPlatform::TurnAround(int direction) {
  m_dir = direction;
  int end = direction > 0 ? LastPoint() : 0;
  bool beside = m_current == end || m_next == end;
  if (platformType == MovingPlatformType::Elevator && beside && Reached(end)) return RestAt(end);
  m_started = true;
  std::swap(m_current, m_next);
}

void WaypointPlatform::RestAt(int point) {
  // Both indices name the same point while it rests, and the wait there is loaded anew for the
  // next departure.
  m_current = m_next = point;
  m_waitTime = waitTimes[point];
  m_started = false;
}

void WaypointPlatform::PhysicsStep() {
  if (!m_started) return;
  if (m_waitTime > 0)
    m_waitTime -= Time::Delta();
  else
    Travel(speed * Time::Delta());
}

bool WaypointPlatform::Reached(int point) const {
  return Distance(object->Position(), m_worldNode[point]) < kPointReached;
}

void WaypointPlatform::MoveTowards(int point, float amount) {
  Vec2 way = m_worldNode[point] - object->Position();
  // The step isn't cut to the distance left, so arrival is judged by Reached with its tolerance.
  // An amount of 0.1 at ratio 1 gives a velocity of length 0.1, but the body moves only 0.01.
  m_velocity = way.Normalized() * amount * m_slowSpeedRatio;
  m_rigibody->MoveTo(m_rigibody->Position() + m_velocity * kShareOfStep);
}
