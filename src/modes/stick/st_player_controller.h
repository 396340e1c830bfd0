#pragma once
#include "engine/engine.h"

// The stick fighter.
class STPlayerController : public Component {
 public:
  bool m_activeDash = false;  // the dash is possible in this level

  void Created() override;
};
