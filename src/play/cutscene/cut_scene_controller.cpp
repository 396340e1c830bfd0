/*
 * Clears the cutscene flag, then tells the listeners of the end.
 */
#include "play/cutscene/cut_scene_controller.h"

#include "core/main_model.h"

void CutSceneController::Finish() {
  MainModel::inCutscene = false;
  finishEvent();
}
