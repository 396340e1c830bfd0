/*
 * Offers the dash on creation if the level allows it.
 */
#include "modes/stick/st_player_controller.h"

#include "core/game_controller.h"

COMPONENT(STPlayerController, Component) { FIELDS(m_activeDash); }

void STPlayerController::Created() {
  if (m_activeDash) GameController::OfferDash();
}
