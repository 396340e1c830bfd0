#include "modes/redblue/player_view_red_blue.h"

#include "core/game_controller.h"

COMPONENT(PlayerViewRedBlue, HeroView) { FIELDS(playerType); }

void PlayerViewRedBlue::Created() {
  HeroView::Created();
  GameController::OfferSwitch(playerType, object);
}
