#pragma once
#include "engine/engine.h"

// Held long enough, it skips the cutscene.
class CutsceneFastForward : public Component {
 public:
  float m_condition = 10;             // seconds
  Ref<ImageView> m_process, m_arrow;  // shown while held

  void Enabled() override;
  void Disabled() override { LetGo(); }
  void PointerDown() override;
  void PointerUp() override { LetGo(); }

 private:
  void LetGo();
  void Skip();

  bool m_skiping = false;  // held
  bool m_skiped = false;   // until it is shown again
  Tween m_tweener;
};
