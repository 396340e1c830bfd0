#pragma once
#include "engine/engine.h"

// A short notice that slides in from the top for two seconds, also while the game is paused.
class MessageUI : public Component {
 public:
  Ref<Object> m_content;  // with a child "text"

  void Created() override;
  void OnNotice(std::string message);

 private:
  float m_restY = 0;  // anchored, above the screen
};
