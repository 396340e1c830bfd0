#pragma once
#include "core/is_hero.h"
#include "play/hero/player_movement.h"
#include "play/hero/player_view.h"

// What objects that several modes share need to know of the hero they work with. They are templates over such a trait.
struct ClassicHero {
  using Movement = PlayerMovement;
  using View = PlayerView;

  static bool Is(const Collider* collider) { return IsHero(collider); }
  static View* Find() { return FindFirst<View>(); }
};
