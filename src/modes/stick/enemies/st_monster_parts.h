#pragma once
// The parts that tell a monster of the stick fight what they feel. Each sits with its trigger on a direct child of it.
#include "modes/stick/fighter/blow.h"

class STMonsterActiveRange : public Component {  // the fighter comes within range, or leaves it
 public:
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};

class STMonsterBody : public Component {  // takes blows for it
 public:
  void OnHit(Blow attackerInfor);
};
