#pragma once
#include "engine/engine.h"

// The level stands still and is silent behind it.
class PanelPause : public Component {
 public:
  Ref<Toggle> m_music, m_sound, m_vibration;
  Ref<Button> m_buttonSkip;
  Ref<Object> m_buttonFacebook, m_buttonDiscord;  // only shown when they lead somewhere

  void Created() override;
  void Enabled() override;
  void Started() override;
  void Disabled() override;

  // --- Buttons ---
  void CloseOnclick();
  void RestartOnclick();
  void HomeOnclick();
  void SkipLevelOnclick();
  void MusicOnclick();
  void SoundOnclick();
  void VibrationOnclick();
  void RatingOnClick();
  void FacebookOnClick();
  void DiscordOnClick();

 private:
  void MakeWay();  // the level is being left, and its curtain can't close while time stands still
  TimeHold m_hold;
};
