#pragma once
#include "engine/engine.h"

// Shows a skin the player has just received. It can be put on at once.
class SkinUnlockView : public Component {
 public:
  float m_fadeInDuration = 0.5f, m_fadeOutDuration = 0.5f;
  float m_clickAnywhereDelayDuration = 1, m_clickAnywhereFadeInDuration = 0.5f;
  Ref<Object> m_panel;
  Ref<CanvasGroup> m_canvasGroup;
  Ref<FigureView> m_skinUnlockSpine;
  Ref<TextView> m_clickAnywhereText;

  void Created() override;
  void OnUnlockSkinHome(const std::string& skin);

  // --- Buttons ---
  void OnClickEquipNow();
  void OnClickAnywhere();

 private:
  Task IEnableClickAnywhere();
  void Fade(float alpha, float seconds, std::function<void()> faded);
  void Close();

  bool m_interactable = false;
  bool m_clickAnywhereEnabled = false;  // a tap anywhere closes it
  std::string m_displayedSkin;
};
