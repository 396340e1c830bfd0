#pragma once
#include "engine/engine.h"

// The end of the lucky chests: the player keeps what was picked, or takes all for a video.
class PopupLuckyChest : public Component {
 public:
  std::vector<Ref<Object>> m_rewards;  // a card for each chest; the second one holds the hearts

  void Started() override;

  // --- Buttons ---
  void ClaimAllOnClick();
  void NoThanksOnClick();

 private:
  void Finish(const Event<>& claim);
  bool m_claimed = false;  // the popup takes a moment to go
};
