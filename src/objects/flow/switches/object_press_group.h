#pragma once
#include "engine/engine.h"

// One of several buttons that want to be pressed in turn. Only the one whose turn it is can be seen.
class ObjectPressGroup : public Component {
 public:
  static inline Event<> updateEvt;  // the turn has changed
  static inline PerLevel<int> m_turn, m_total;

  std::string m_key;
  int m_priority = 0;          // its place in the order, from 0
  bool m_delayExcute = false;  // somebody else says when the next one shows
  Ref<FigureView> m_button;
  Sound m_audio;

  void Created() override;
  void Started() override;
  void Enabled() override;
  void AreaEntered(Collider* other) override;

 private:
  bool HasTurn() const { return m_priority == *m_turn; }
  void OnUpdate();
  void EndTurn();
  Task IDelayStart();

  bool m_on = true;  // pressed, or not yet up
  TaskSlot m_rising;
};
