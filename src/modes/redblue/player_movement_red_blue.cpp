#include "modes/redblue/player_movement_red_blue.h"

#include "core/main_model.h"
#include "modes/redblue/player_view_red_blue.h"

COMPONENT(PlayerMovementRedBlue, BallMovement) { FIELDS(m_jumpEvent); }

bool PlayerMovementRedBlue::InControl() const {
  auto* view = As<PlayerViewRedBlue>(m_playerView.Get());
  return view && view->playerType == MainModel::currentPlayer;
}

namespace {
constexpr float kReach = 0.15f;  // between two balls that still touch
}

// A hero that lost control in the middle of a move keeps its momentum only.
void PlayerMovementRedBlue::MoveStep() {
  if (InControl()) BallMovement::MoveStep();
}

// Without this, one hero on top of the other in a narrow pit would never get out.
bool PlayerMovementRedBlue::StandsOnGround() {
  return BallMovement::StandsOnGround() || std::ranges::any_of(FindAll<PlayerMovementRedBlue>(), [this](auto* other) {
           return other != this && StandsOn(*other);
         });
}

bool PlayerMovementRedBlue::StandsOn(const PlayerMovementRedBlue& other) const {
  Bounds own = Get<Collider>()->WorldBounds(), below = other.Get<Collider>()->WorldBounds();
  Vec2 up = own.center - below.center;
  bool touches = up.Length() < own.half.y + below.half.y + kReach;
  return other.isGrounded() && touches && up.y > std::abs(up.x);
}
