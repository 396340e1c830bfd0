#pragma once
#include "core/popups/popup_base.h"

// The ball that was rescued in the last level wants to come along: as a gift at first, later for a video.
class PopupUnlockSkin : public PopupBase {
 public:
  Ref<FigureView> m_skin;
  Ref<Object> m_buttonNoThanks;  // comes a little later
  Ref<Object> m_buttonGetFree, m_buttonGetAd;

  void Created() override;
  void Started() override;

  // --- Buttons ---
  void ButtonFreeOnClick();
  void ButtonAdOnClick();

 private:
  PopupType Type() const override { return PopupType::UnlockSkin; }
  Task IShowNoThanks();

  std::string m_skinId;
};
