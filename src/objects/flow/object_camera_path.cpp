/*
 * Keeps a virtual camera active while the hero is inside its area.
 */
#include "objects/flow/object_camera_path.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectCameraPath, Component) { FIELDS(m_virtualCamera); }

void ObjectCameraPath::Started() {
  // Without a tagged object the camera keeps the target it already has.
  if (Object* target = FindTagged("camera-follow")) m_virtualCamera->follow = target;
}

void ObjectCameraPath::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  m_virtualCamera->object->SetActive(true);
  GameController::HowlsLeaderBoard(object->Parent());  // when that is a podium
}

void ObjectCameraPath::AreaLeft(Collider* other) {
  if (IsHero(other)) m_virtualCamera->object->SetActive(false);
}
