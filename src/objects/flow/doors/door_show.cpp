/*
 * Takes the player's input and shows a camera for a time, until the timer or the holder calls End.
 */
#include "objects/flow/doors/door_show.h"

#include "core/game_controller.h"

void DoorShow::Start(Component* owner, Object* camera, float seconds) {
  m_camera = camera;
  m_task.Run(owner, IShow(seconds));
}

Task DoorShow::IShow(float seconds) {
  m_shows = true;
  GameController::ActiveInput(false);
  if (m_camera) m_camera->SetActive(true);
  co_await Seconds(seconds);
  End();
}

void DoorShow::End() {
  // Clearing the flag first makes a second End do nothing.
  if (!std::exchange(m_shows, false)) return;
  GameController::ActiveInput(true);
  if (m_camera) m_camera->SetActive(false);
}
