#pragma once
#include <deque>
#include <string>

#include "engine/engine.h"

// The log on the screen, for those who try the game without a terminal: its newest lines since it was first shown.
class IngameConsole : public Component {
 public:
  Ref<TextView> m_text;

  void CloseOnclick() { object->SetActive(false); }

  void Created() override;
  void Frame() override;
  void Destroyed() override;

 private:
  std::deque<std::string> m_lines;
  bool m_changed = true;
};
