#pragma once
#include "engine/engine.h"

// An area that raises its key when the ball enters.
class ObjectTrigger : public Component {
 public:
  std::string m_key;
  bool m_value = true;        // the state it raises
  bool m_persistent = false;  // is only hidden then, for somebody to show it again

  void AreaEntered(Collider* other) override;

 private:
  bool m_stop = false;
};

// Raises its key when the last of the listed objects has been taken.
class ObjectTriggerByChild : public Component {
 public:
  std::string m_key;
  std::vector<Ref<Object>> m_childs;

  void Created() override;

 private:
  void OnObjectDestroyed(Object* taken);
};
