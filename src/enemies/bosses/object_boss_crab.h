#pragma once
#include "enemies/bosses/crab_boss.h"

// The crab whose arena has several buttons, to be pressed in turn.
class ObjectBossCrab : public CrabBoss {
 protected:
  void Recovered() override;
};
