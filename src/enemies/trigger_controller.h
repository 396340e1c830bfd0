#pragma once
#include "engine/engine.h"

// The keys that an enemy's death fires.
class TriggerController : public Component {
 public:
  std::vector<std::string> deadKeys;

  void TriggerDead();
  void SetTriggerDead(std::vector<std::string> deadList) { deadKeys = std::move(deadList); }
};
