#pragma once
#include "engine/engine.h"

class ObjecPillar : public Component {  // hurts the ball that touches it
 public:
  void AreaEntered(Collider* other) override;
};
