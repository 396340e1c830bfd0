#pragma once
// The pictures of the local ads; their looks are templates.
#include "engine/ui/widgets.h"

// Fills the screen, counts down and waits to be closed.
class AdPanel : public Component {
 public:
  float m_seconds = 5;
  std::string m_earnedText;
  Ref<TextView> m_countdown;

  bool Watched() const { return m_seconds <= 0; }  // to the end of the countdown
  bool Closed() const { return m_closed; }
  void Close() { m_closed = true; }
  Event<> clickedEvent;
  void Click() { clickedEvent(); }

  void Frame() override;

 private:
  bool m_closed = false;
};

// A strip, card or poster among other things.
class AdStrip : public Component {
 public:
  Event<> clickedEvent;
  void Tapped() override { clickedEvent(); }
};
