#pragma once
#include "core/types.h"
#include "engine/engine.h"

// A floor button that one of the heroes can press, once.
class ObjectSwitchRedBlue : public Component {
 public:
  PlayerType m_acceptablePlayer = PlayerType::Red;
  std::vector<std::string> m_keys;
  Ref<FigureView> m_button;  // with the clips "off", "on" and "on2"
  Sound m_audio;

  void ResetState() { m_actived = false; }  // called by message, when what it moved is back at its start

  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  bool m_actived = false;  // pressed
};

// An area that raises its key once all the listed heroes are in it together.
class ObjectTriggerRedBlue : public Component {
 public:
  std::string m_key;
  std::vector<PlayerType> m_acceptables;
  Ref<BoxCollider> m_collider;
  bool m_value = true;  // the state it raises

  void AreaEntered(Collider* other) override;

 private:
  bool Accepts(const Collider* other) const;

  bool m_stop = false;
};
