/*
 * Gives the camera the object of the first fighter found, or null while there is none.
 */
#include "modes/stick/fighter/st_camera_movement.h"

#include "modes/stick/fighter/st_player_controller.h"

COMPONENT(STCameraMovement, GameplayCamera) { FIELDS(m_maxForceUpdateY, m_shakerLoop); }

Object* STCameraMovement::FindHero() {
  auto* fighter = FindFirst<STPlayerController>();
  return fighter ? fighter->object : nullptr;
}
