#pragma once
#include "modes/stick/objects/st_object_interactive.h"

// The base of the fighter's monsters.
class STObjectMonster : public STObjectInteractive {
 public:
  bool startBehaviour = true;  // false: held back by a wave or a summons

  void OnHit(Blow attackerInfor) override;
  void Dead() override;

  virtual void Attack() { bodyState = State::Attacking; }
  virtual void AttackComplete() { bodyState = State::Normal; }
  virtual void PlayerInRange(Collider* collider) {}
  virtual void PlayerOutRange(Collider* collider) {}
  virtual void StartBehaviour();
  virtual void PauseBehaviour();  // also for one that was never active
};
