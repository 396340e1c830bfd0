#pragma once
#include "core/types.h"
#include "play/hero/hero_view.h"

// The look of one of the two heroes.
class PlayerViewRedBlue : public HeroView {
 public:
  PlayerType playerType = PlayerType::Red;

  void Created() override;

 protected:
  std::string StartSkin() const override { return playerType == PlayerType::Blue ? "1" : "2"; }
};
