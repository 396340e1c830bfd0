#include "modes/redblue/player_movement_red_blue.h"

#include "core/main_model.h"
#include "modes/redblue/player_view_red_blue.h"

COMPONENT(PlayerMovementRedBlue, BallMovement) { FIELDS(m_jumpEvent); }

bool PlayerMovementRedBlue::InControl() const {
  auto* view = As<PlayerViewRedBlue>(m_playerView.Get());
  return view && view->playerType == MainModel::currentPlayer;
}

// A hero that lost control in the middle of a move keeps its momentum only.
void PlayerMovementRedBlue::MoveStep() {
  if (InControl()) BallMovement::MoveStep();
}
