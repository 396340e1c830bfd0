/*
 * Listens for ready scenes with two handlers, each of which removes itself once it has started its
 * service.
 */
#include "core/start/loader.h"

#include "core/main_controller.h"
#include "core/start/system_controller.h"

COMPONENT(Loader, Component) {}

void Loader::Created() {
  KeepAcrossScenes(object);
  MainController::readySceneEvent.Listen(this, &Loader::OnSceneReady);
  MainController::readySceneEvent.Listen(this, &Loader::OnInitLeaderBoard);
}

void Loader::OnSceneReady(SceneType sceneType) {
  // A level leaves the listener in place, so the check still comes with a later home screen.
  if (sceneType != SceneType::Home) return;
  MainController::readySceneEvent.Remove(this, &Loader::OnSceneReady);
  SystemController::InitInappUpdate();
}

void Loader::OnInitLeaderBoard(SceneType) {
  MainController::readySceneEvent.Remove(this, &Loader::OnInitLeaderBoard);
  Run(IDelayInitLeaderBoard(), Until::Destroyed);
}

Task Loader::IDelayInitLeaderBoard() {
  co_await Seconds(2);
  MainController::InitLeaderBoard();
}
