#pragma once
#include "engine/engine.h"

// Lights a character up in a flat colour when it is hit.
class HurtFlashEffect : public Component {
 public:
  static constexpr int DefaultFlashCount = 3;

  int flashCount = DefaultFlashCount;  // negative: the default
  Color flashColor;
  float interval = 1 / 60.f;  // of each flash, and of each gap
  float fadeTime = 2;
  Ref<Look> meshRenderer;  // none: the one on this object

  void Flash();                // some quick flashes
  void Fade(float timeDummy);  // full at once, then fading; always takes `fadeTime`

 private:
  void Fill(float amount);
  Task IFlash();
  Task IFade(float time);
  TaskSlot m_fadeTimer;
};
