/*
 * Drives a colour fill on a Look, either as on-off flashes or as a timed fade. Both go through
 * Fill, which finds the renderer on first use, and both finish with a fill of zero.
 */
#include "play/hero/hurt_flash_effect.h"

COMPONENT(HurtFlashEffect, Component) {
  FIELDS(flashCount, flashColor, interval, fadeTime, meshRenderer);
  METHODS(Flash, Fade);
}

void HurtFlashEffect::Flash() { Run(IFlash()); }
void HurtFlashEffect::Fade(float timeDummy) { m_fadeTimer.Run(this, IFade(fadeTime)); }

void HurtFlashEffect::Fill(float amount) {
  if (!meshRenderer) meshRenderer = Get<Look>();
  meshRenderer->FlashTo(flashColor, amount);
}

Task HurtFlashEffect::IFlash() {
  if (flashCount < 0) flashCount = DefaultFlashCount;
  for (int i = 0; i < flashCount; ++i) {
    Fill(1);
    co_await Seconds(interval);
    Fill(0);
    co_await Seconds(interval);
  }
}

Task HurtFlashEffect::IFade(float time) {
  float start = Time::Now();
  // Elapsed time is read from the clock: with a time of 2, after 0.5 seconds 1.5 remain and Fill
  // gets 0.75. A time of 0 skips the loop, so nothing is divided by it.
  for (float remaining = time; remaining > 0; remaining = time - (Time::Now() - start)) {
    Fill(remaining / time);
    co_await NextFrame();
  }
  Fill(0);
}
