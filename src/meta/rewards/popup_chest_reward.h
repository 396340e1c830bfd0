#pragma once
#include "core/popups/popup_base.h"

// The chest that fills while one plays: its coins, or three times as many for a video.
class PopupChestReward : public PopupBase {
 public:
  Ref<TextView> m_textCoin;
  Ref<Object> m_buttonNothank;  // the plain claim, which comes a little later

  void Enabled() override;

  // --- Buttons ---
  void ClaimOnclick() { Claim(1); }
  void ClaimX3Onclick();

 private:
  PopupType Type() const override { return PopupType::Chest; }
  bool Claim(int ratio);
  Task ScheduleNoThank();

  bool m_active = false;  // nothing was claimed yet
};
