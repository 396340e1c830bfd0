/*
 * Shows a button while the ball is near and raises its keys after a video. PlayerInRange and
 * PlayerOutRange switch m_ready, which also decides whether a tap counts. The reward then fires
 * the triggers and removes the button.
 */
#include "objects/offers/object_button_ads_item.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ObjectButtonAdsItem, Component) {
  FIELDS(m_keys, m_buttonAds, m_explodeEff, m_audio, m_boxCollider2D);
  METHODS(PlayerInRange, PlayerOutRange);
}

void ObjectButtonAdsItem::Started() {
  // Starts hidden, matching m_ready, so that the first PlayerInRange lets it grow.
  m_buttonAds->SetLocalScale({0, 0});
  const Vec3 place = object->Position();
  object->SetPosition({place.x, place.y, -1});
}

void ObjectButtonAdsItem::PlayerInRange() {
  // Repeated calls while the ball stays near end here and don't restart the growth.
  if (std::exchange(m_ready, true)) return;
  m_boxCollider2D->SetTrigger(true);
  // A shrinking still under way would pull against the new growth.
  KillTweens(m_buttonAds);
  ScaleTo(m_buttonAds, 1, 0.7f).Ease(Ease::OutBack);
}

void ObjectButtonAdsItem::PlayerOutRange() {
  if (!std::exchange(m_ready, false)) return;
  m_boxCollider2D->SetTrigger(false);
  KillTweens(m_buttonAds);
  ScaleTo(m_buttonAds, 0, 0.3f).Ease(Ease::InBack);
}

void ObjectButtonAdsItem::Tapped() {
  if (!m_ready) return;
  // The button may be gone by the time the video ends, so the callback holds a Ref and checks it.
  AdsManager::api->ShowVideoReward("WATCH_AD_BUTTON_INGAME", [self = Ref(this)] {
    if (!self) return;
    self->ClaimReward();
    TrackingManager::WatchAdButtonIngame();
  });
}

void ObjectButtonAdsItem::ClaimReward() {
  // Switched off before the triggers run, so the button is no obstacle to what they set off.
  m_boxCollider2D->SwitchOn(false);
  for (const auto& key : m_keys) GameController::DoTrigger(key, true, nullptr);
  Disappear();
}

void ObjectButtonAdsItem::Disappear() {
  SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
  // The effect hangs under the parent, since a child of the button would be destroyed with it.
  if (m_explodeEff) Instantiate(m_explodeEff.Shared(), object->Position(), object->Parent());
  Destroy(object);
}
