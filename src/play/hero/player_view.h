#pragma once
#include "play/hero/hero_view.h"

// The look of the ball in all modes with a single ball: it wears the player's skin.
class PlayerView : public HeroView {
 public:
  void Started() override;

 protected:
  std::string StartSkin() const override;
};
