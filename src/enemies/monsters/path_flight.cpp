/*
 * Moves a flyer along its path and back with one endless tween, and turns it by comparing its x
 * with that of the step before.
 */
#include "enemies/monsters/path_flight.h"

#include "enemies/enemy_moves.h"

namespace {
constexpr float kLeastWay = 0.001f;  // to a side in one step, before it turns
}

void PathFlight::Start(Object* flyer, const std::vector<Vec3>& path, float seconds) {
  m_flyer = flyer;
  // No tween is made, so FaceWay has nothing to turn.
  if (path.empty()) return;
  flyer->SetPosition(path.front());
  m_lastPosX = path.front().x;
  m_tween = FollowPath(flyer, path, seconds).Ease(Ease::Linear).Loops(kEndless, Loop::Yoyo);
}

void PathFlight::Rest() {
  m_rests = true;
  m_tween.Speed(0);
}

void PathFlight::GoOn() {
  m_rests = false;
  m_tween.Speed(1);
}

void PathFlight::End() { m_tween.Kill(); }

void PathFlight::FaceWay() {
  if (!m_tween.Running() || m_rests) return;
  float x = m_flyer->Position().x;
  // Steps of 0.001 or less keep the old side, so a steep piece of path doesn't make it flip.
  if (std::abs(x - m_lastPosX) > kLeastWay) Face(m_flyer, x < m_lastPosX ? 1 : -1);
  m_lastPosX = x;
}
