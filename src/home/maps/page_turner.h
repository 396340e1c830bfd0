#pragma once
#include "engine/engine.h"

// Beside a ScrollView with pages: they fade out towards the sides, what lies on the unseen ones rests, and an arrow
// shows where there is more. Each page has a CanvasGroup.
class PageTurner : public Component {
 public:
  Ref<Object> m_leftButton, m_rightButton;  // gone while the scroll view is switched off

  void LateFrame() override;
  void NextOnclick();
  void PreviousOnclick();

 private:
  void Fade(Object* page) const;
};
