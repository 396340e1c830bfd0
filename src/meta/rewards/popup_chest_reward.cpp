/*
 * Offers the chest's coins, plain or threefold after a video. Both buttons end in Claim, where
 * m_active lets the first one pay and close the popup.
 */
#include "meta/rewards/popup_chest_reward.h"

#include "core/main_controller.h"
#include "core/remote/remote_config.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupChestReward, PopupBase) {
  FIELDS(m_textCoin, m_buttonNothank);
  METHODS(ClaimOnclick, ClaimX3Onclick);
}

void PopupChestReward::Enabled() {
  m_active = true;
  m_textCoin->text = fmt::format("+{}", RemoteConfig::chestReward);
  m_buttonNothank->SetActive(false);
  Run(ScheduleNoThank());
}

Task PopupChestReward::ScheduleNoThank() {
  co_await Seconds(3);
  m_buttonNothank->SetActive(true);
}

bool PopupChestReward::Claim(int ratio) {
  if (!std::exchange(m_active, false)) return false;
  MainController::ClaimChestReward(ratio);
  Close();
  return true;
}

void PopupChestReward::ClaimX3Onclick() {
  // The video may end after the popup has gone or the plain claim was made. Then nothing more is
  // paid or tracked.
  AdsManager::api->ShowVideoReward([self = Ref(this)] {
    if (self && self->Claim(3)) TrackingManager::ChestReward();
  });
}
