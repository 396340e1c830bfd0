/*
 * Finds the ball for the camera and eases the follow offset between its base value and that of the
 * zones the ball is in. Zone events keep a queue in order of entry, and a new front restarts the
 * tween from the present offset.
 */
#include "play/camera/camera_movement.h"

#include "core/game_controller.h"
#include "play/hero/player_movement.h"

COMPONENT(CameraMovement, GameplayCamera) {}

namespace {
constexpr float kOffsetTime = 2;
}

void CameraMovement::Created() {
  GameplayCamera::Created();
  m_baseOffset = m_camera->followOffset;
  GameController::changeCameraOffsetEvent.Listen(this, &CameraMovement::OnChangeOffSet);
}

Object* CameraMovement::FindHero() {
  auto* ball = FindFirst<PlayerMovement>();
  return ball ? ball->object : nullptr;
}

void CameraMovement::OnChangeOffSet(ObjectChangeCameraOffset* zone, bool change) {
  // Zones destroyed meanwhile are dropped here too, or a dead one could stay in front.
  std::erase_if(m_offsetQueue, [&](const auto& each) { return !each || (!change && each == zone); });
  if (change && std::find(m_offsetQueue.begin(), m_offsetQueue.end(), zone) == m_offsetQueue.end())
    m_offsetQueue.push_back(zone);

  ObjectChangeCameraOffset* first = m_offsetQueue.empty() ? nullptr : m_offsetQueue.front().Get();
  // A zone entered while another rules just waits in the queue.
  if (first && first == m_currentOffsetChanger) return;
  m_currentOffsetChanger = first;
  m_changeOffsetTweener.Kill();
  m_changeOffsetTweener = TweenValue(this, m_camera->followOffset, first ? first->offset : m_baseOffset, kOffsetTime,
                                     [this](Vec2 offset) { m_camera->followOffset = offset; });
}
