#pragma once
#include "objects/flow/switches/synced_lever.h"

// A lever on a hinge. The ball pushes it over, and it falls to that side.
class ObjectSwitch : public SyncedLever<Component> {
 public:
  bool m_invert = false;  // on when it leans to the right, instead of to the left
  Ref<HingeJoint> m_switchJoin;
  Sound m_audio;

  void ResetState();
  void InitDirection();  // leans it to its off side

  void Created() override;
  void Frame() override;
  void AreaEntered(Collider* other) override;

 private:
  Object* Arm() const override { return m_switchJoin ? m_switchJoin->object : nullptr; }
  void RaiseKeys();
};

class ObjectSwitchChild : public Component {};  // marks the parts of a lever
