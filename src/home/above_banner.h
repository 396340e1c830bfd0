#pragma once
#include "engine/engine.h"

// On what fills the screen: it ends above the banner where banners are shown.
class AboveBanner : public Component {
 public:
  static constexpr float kRoom = 100;  // canvas units
  void Created() override;
};
