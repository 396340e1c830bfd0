#pragma once
#include "core/is_hero.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "modes/stick/fighter/st_player_view.h"

// The hero trait of the stick fight, see ClassicHero.
struct StickHero {
  using Movement = STPlayerController;
  using View = STPlayerView;

  static bool Is(const Collider* collider) { return IsHero(collider); }
  static View* Find() { return FindFirst<View>(); }
};
