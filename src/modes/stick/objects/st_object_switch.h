#pragma once
#include "modes/stick/objects/st_object_interactive.h"
#include "objects/flow/switches/synced_lever.h"

// A lever that turns over with each blow.
class STObjectSwitch : public SyncedLever<STObjectInteractive> {
 public:
  bool m_alwaysTrue = false;  // raises its keys with true whatever its new side
  Ref<Object> m_switch;       // the arm that turns
  float m_switchTime = 0.3f;

  void ResetState();  // called by message, when what it moved is back at its start

  void Created() override;
  void OnHit(Blow attackerInfor) override;

 private:
  Object* Arm() const override { return m_switch; }
  void OnMaster(Object* master) override;
  void UpdateState();

  float m_startAngle = 0;
  Tween m_tweener;
};
