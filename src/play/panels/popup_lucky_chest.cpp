/*
 * Shows the reward cards and ends the chest game with one of two claims. Both buttons end in
 * Finish, at once or after a video, and it raises the claim before it completes the game mode and
 * closes the popup.
 */
#include "play/panels/popup_lucky_chest.h"

#include "core/game_controller.h"
#include "core/popups/popup_button_sound.h"
#include "objects/pickups/boxes/object_lucky_chest.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupLuckyChest, PopupBase) {
  FIELDS(m_rewards);
  METHODS(ClaimAllOnClick, NoThanksOnClick);
}

void PopupLuckyChest::Started() {
  // Without a chest game in progress the card keeps the text it has.
  for (auto* game : FindAll<ObjectLuckyChest>())
    if (game->Playing()) m_rewards[1]->Find("value")->Get<TextView>()->text = fmt::format("+{}", game->HeartValue());
  for (Object* card : m_rewards) {
    // Grows from nothing to full size in a second, overshooting a little.
    card->SetLocalScale(0);
    ScaleTo(card, 1, 1).Ease(Ease::OutBack);
  }
}

void PopupLuckyChest::NoThanksOnClick() {
  PlayClick(*this);
  Finish(GameController::LuckyChestClaimOne);
}

void PopupLuckyChest::ClaimAllOnClick() {
  PlayClick(*this);
  AdsManager::api->ShowVideoReward("WATCH_AD_INGAME_LUCKY_GET_ALL", [self = Ref(this)] {
    // The popup may be gone when the video ends; then nothing is claimed.
    if (!self) return;
    TrackingManager::WatchAdsGetAllLuckyChest();
    self->Finish(GameController::LuckyChestClaimAll);
  });
}

void PopupLuckyChest::Finish(const Event<>& claim) {
  // A click on the other button while the popup closes can't add a second claim.
  if (std::exchange(m_claimed, true)) return;
  claim();
  GameController::CompleteLuckyChestGameMode();
  Close();
}
