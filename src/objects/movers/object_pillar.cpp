/*
 * Costs one health whenever a collider tagged "Player" enters its area.
 */
#include "objects/movers/object_pillar.h"

#include "core/game_controller.h"

COMPONENT(ObjecPillar, Component) {}

void ObjecPillar::AreaEntered(Collider* other) {
  if (other->object->tag == "Player") GameController::UpdateHealth(-1);
}
