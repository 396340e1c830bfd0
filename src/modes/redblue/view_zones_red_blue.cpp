/*
 * Makes camera zones react to a change of control as well as to movement. A hero that takes
 * control may already stand in a zone and so wouldn't enter it again, which is why each zone tests
 * the new hero's position when changePlayerEvent comes.
 */
#include "modes/redblue/view_zones_red_blue.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "modes/redblue/red_blue_hero.h"

COMPONENT(ObjectCameraPathRedBlue, CameraPathZone) {}
COMPONENT(ObjectZoomCameraRedBlue, ZoomZone) {}

namespace {
// Without a hero the answer is no, so the zone lets go of the view.
bool Around(const Component& zone, const Object* hero) {
  return hero && zone.Get<Collider>()->WorldBounds().Contains(hero->Position());
}
}  // namespace

void ObjectCameraPathRedBlue::Created() {
  GameController::changePlayerEvent.Listen(this, &ObjectCameraPathRedBlue::OnPlayerChanged);
}

bool ObjectCameraPathRedBlue::Heeds(const Collider* other) const {
  auto* hero = RedBlueHero::Of(other);
  return hero && hero->playerType == MainModel::currentPlayer;
}

void ObjectCameraPathRedBlue::OnPlayerChanged(PlayerType, Object* playerObject) {
  m_virtualCamera->object->SetActive(Around(*this, playerObject));
}

void ObjectZoomCameraRedBlue::Created() {
  GameController::changePlayerEvent.Listen(this, &ObjectZoomCameraRedBlue::OnPlayerChanged);
}

void ObjectZoomCameraRedBlue::OnPlayerChanged(PlayerType, Object* playerObject) {
  if (Around(*this, playerObject))
    m_zoomRoutine.Run(this, DelayZoomCamera());
  else
    ZoomOut();
}

// Other zones zoom out at the same moment.
Task ObjectZoomCameraRedBlue::DelayZoomCamera() {
  // Zooming in at once could be undone by a zone that handles the same event later.
  co_await Frames(2);
  ZoomIn();
}
