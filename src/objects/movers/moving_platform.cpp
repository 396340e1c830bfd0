/*
 * Walks a Body along world points, pausing at each for its wait time. m_current is the point last
 * reached and m_next the one ahead; PhysicsStep moves towards m_next, and Arrive picks the point
 * after it by platform type. Created must run before Init and ResetPlatform, which read the world
 * points it fills.
 */
#include "objects/movers/moving_platform.h"

namespace {
constexpr float kReached = 0.1f;
constexpr float kShareOfStep = 0.1f;  // the levels' speeds are tuned to it
}  // namespace

void MovingPlatform::Created() {
  m_rigibody = Get<Body>();
  // The points are turned into world space once, so they stay put while the platform that they are
  // local to moves.
  for (const Vec3& node : localNodes) m_worldNode.push_back(object->ToWorld(node));
  // Gives each point a wait, 0 where none was set, so Arrive can index by point.
  waitTimes.resize(localNodes.size());
}

void MovingPlatform::Init() {
  m_current = 0;
  m_dir = 1;
  m_next = m_worldNode.size() > 1 ? 1 : 0;
  m_waitTime = waitTimes.empty() ? 0 : waitTimes[0];
  m_started = platformType == MovingPlatformType::PingPong;
}

void MovingPlatform::ResetPlatform() {
  if (!m_worldNode.empty()) object->SetPosition(m_worldNode[0]);
  Init();
}

void MovingPlatform::TurnAround(int direction) {
  m_dir = direction;
  m_started = true;
  // Halfway from point 1 to 2, the swap makes 1 the next point, so the platform heads back at
  // once.
  std::swap(m_current, m_next);
}

void MovingPlatform::PhysicsStep() {
  if (!m_started || m_current == m_next) return;
  if (m_waitTime > 0) {
    m_waitTime -= Time::Delta();
    return;
  }
  // A step that reaches a point goes on to the next one with what is left of it.
  float step = speed * Time::Delta();
  // The pass limit ends the loop when points lie on each other: reaching them uses up nothing of
  // the step.
  for (std::size_t pass = 0; pass <= m_worldNode.size() && step > 0 && OnPath(m_next); ++pass) {
    Vec3 target = m_worldNode[m_next], position = object->Position();
    Vec2 toTarget = target - position;
    float amount = step;
    if (Distance(position, target) < kReached) {
      amount = toTarget.Length();
      Arrive();
    }
    m_velocity = toTarget.Normalized() * amount * m_slowSpeedRatio;
    m_rigibody->MoveTo(m_rigibody->Position() + m_velocity * kShareOfStep);
    if (m_waitTime > 0.001f || !m_started) return;
    step -= amount;
  }
}

// With three points, a ping-pong platform at point 2 finds 3 off the path, flips m_dir and heads
// for 1. A loop maps 3 to 0, and -1 to 2. An elevator stops with m_next just past the end, and
// TurnAround then swaps it with the end point.
void MovingPlatform::Arrive() {
  m_current = m_next;
  m_waitTime = waitTimes[m_current];
  m_next += m_dir;
  if (OnPath(m_next)) return;
  int count = static_cast<int>(m_worldNode.size());
  switch (platformType) {
    case MovingPlatformType::PingPong:
      m_dir = -m_dir;
      m_next = m_current + m_dir;
      break;
    case MovingPlatformType::Elevator:
      m_started = false;
      break;
    case MovingPlatformType::Loop:
      m_next = (m_next + count) % count;
      break;
  }
}

COMPONENT(MovingPlatform, Component) {
  FIELDS(speed, platformType, localNodes, waitTimes);
  METHODS(MoveForward, MoveBackward, ResetPlatform, StartMoving, StopMoving);
}
