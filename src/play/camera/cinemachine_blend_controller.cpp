/*
 * Sends its blend time through the hub whenever it is enabled, and can switch its object off as
 * soon as the cutscene begins to finish.
 */
#include "play/camera/cinemachine_blend_controller.h"

#include "core/game_controller.h"
#include "play/cutscene/cut_scene_controller.h"

COMPONENT(CinemachineBlendController, Component) { FIELDS(m_blendTime, m_hasToBeDisable); }

void CinemachineBlendController::Created() {
  CutSceneController::beginFinishEvent.Listen(this, &CinemachineBlendController::OnCutsceneEnd);
}

void CinemachineBlendController::Enabled() { GameController::UpdateBlendTime(m_blendTime); }

void CinemachineBlendController::OnCutsceneEnd() {
  if (m_hasToBeDisable) object->SetActive(false);
}
