#pragma once
#include "engine/engine.h"

// Granted rewards are presented over the popup that gave them, but below the scene's curtain and ads: its object stands
// beside the popups for as long as the home screen is there.
class RewardLayer : public Component {
 public:
  Ref<Object> m_layer;

  void Started() override;
  void Destroyed() override;
};
