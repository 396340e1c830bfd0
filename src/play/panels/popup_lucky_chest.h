#pragma once
#include "core/popups/popup_base.h"

// The end of the lucky chests: the player keeps what was picked, or takes all for a video.
class PopupLuckyChest : public PopupBase {
 public:
  std::vector<Ref<Object>> m_rewards;  // a card for each chest; the second one holds the hearts

  void Started() override;

  // --- Buttons ---
  void ClaimAllOnClick();
  void NoThanksOnClick();

 private:
  PopupType Type() const override { return PopupType::LuckyChest; }
  void Finish(const Event<>& claim);
  bool m_claimed = false;  // the popup takes a moment to go
};
