/*
 * Turns a zone's own virtual camera on when a collider it heeds enters and off when that one
 * leaves. The base class does the switching, and Heeds in the subclass decides who counts, here
 * the hero.
 */
#include "objects/flow/scenes/object_camera_path.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(CameraPathZone, Component) { FIELDS(m_virtualCamera); }
COMPONENT(ObjectCameraPath, CameraPathZone) {}

void CameraPathZone::Started() {
  // With no object of this tag, the camera keeps the follow target it already has.
  if (Object* target = FindTagged("camera-follow")) m_virtualCamera->follow = target;
}

void CameraPathZone::AreaEntered(Collider* other) {
  if (!Heeds(other)) return;
  m_virtualCamera->object->SetActive(true);
  GameController::HowlsLeaderBoard(object->Parent());  // when that is a podium
}

void CameraPathZone::AreaLeft(Collider* other) {
  if (Heeds(other)) m_virtualCamera->object->SetActive(false);
}

bool ObjectCameraPath::Heeds(const Collider* other) const { return IsHero(other); }
