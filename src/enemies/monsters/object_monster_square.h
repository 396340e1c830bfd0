#pragma once
#include "enemies/monsters/ground_walker.h"

// A block on feet that turns at walls and edges. It may hold a captive, whom its death sets free.
class ObjectMonsterSquare : public GroundWalker {
 public:
  Ref<Object> m_ballToSave;

 protected:
  const WalkerKind& Kind() const override;
  void Left() override;
  void TurnedInto(Monster* gold) override;
};
