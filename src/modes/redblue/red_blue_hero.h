#pragma once
#include "core/is_hero.h"
#include "modes/redblue/player_movement_red_blue.h"
#include "modes/redblue/player_view_red_blue.h"

// The hero trait of the mode with two heroes, see ClassicHero.
struct RedBlueHero {
  using Movement = PlayerMovementRedBlue;
  using View = PlayerViewRedBlue;

  static View* Of(const Collider* collider) { return IsHero(collider) ? collider->Get<View>() : nullptr; }
  static bool Is(const Collider* collider) { return Of(collider) != nullptr; }
  static View* Find();  // the one in control
  static View* Find(PlayerType type);
};
