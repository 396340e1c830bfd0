/*
 * Takes one health from a hero that enters its area.
 */
#include "objects/hazards/object_pillar.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjecPillar, Component) {}

void ObjecPillar::AreaEntered(Collider* other) {
  if (IsHero(other)) GameController::UpdateHealth(-1);
}
