#pragma once
#include "engine/engine.h"

enum class PopupType;

// Taps on the button that the player shall find.
class TutorialHand : public Component {
 public:
  Ref<FigureView> m_hand;
  Ref<Object> m_buttonDailyChallengeMode, m_buttonModeSelection, m_buttonUniqueStore;

  void Created() override;
  void OnHandActivate(PopupType target, bool show);
};
