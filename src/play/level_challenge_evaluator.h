#pragma once
#include "core/types.h"
#include "engine/engine.h"

// Judges a level's optional challenge from what the hub tells.
class LevelChallengeEvaluator : public Component {
 public:
  LevelChallengeType levelChallengeType = LevelChallengeType::None;
  virtual void UpdateCondition(int condition) { m_condition = condition; }

 protected:
  int m_condition = 0;
};
