#pragma once
#include "core/types.h"
#include "play/hero_view.h"

// The look of one of the two heroes.
class PlayerViewRedBlue : public HeroView {
 public:
  PlayerType playerType = PlayerType::Red;
};
