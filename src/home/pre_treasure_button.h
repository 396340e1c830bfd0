#pragma once
#include "engine/engine.h"

enum class PopupType;

// A chest that was found in a level and waits for its key. Coming home from that level, it flies into its button.
class PreTreasureButton : public Component {
 public:
  Ref<Object> m_buttonPreTreasure;
  Ref<FigureView> m_spine;  // the chest on it

  void Created() override;
  void Started() override;

 private:
  void OnOpenPopup(PopupType type, bool playAnim);
  Task IShow();
  Task IFlyIn();
  TaskSlot m_showing;
};
