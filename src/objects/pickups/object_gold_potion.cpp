/*
 * Once its bubble breaks, the potion becomes a growing circle. Broken hides the bubble, starts
 * effects and sounds, and runs one tween that widens the circle through SpreadTo and destroys the
 * potion at the end. Meanwhile the child component on the circle handles the enemies it reaches.
 */
#include "objects/pickups/object_gold_potion.h"

#include "core/game_controller.h"
#include "enemies/object_base.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ObjectGoldPotion, DropableBubble) {
  FIELDS(m_showTime, m_radius, m_effColiider, m_claimEff, m_spreadEff, m_coreSpreadEff, m_core2SpreadEff,
         m_audioCollect, m_audioSpread);
  METHODS(Broken, UpdateForm, UpdateRadius);
}
COMPONENT(ObjectGoldPotionChild, Component) { FIELDS(m_audioTransform); }

namespace {
constexpr float kHearingRange = 5;
}

void ObjectGoldPotion::Started() {
  // Cleared before the base's Started, so that the base already finds it false.
  hasAds = false;
  DropableBubble::Started();
}

VideoOffer ObjectGoldPotion::Offer() const {
  return {.placement = "WATCH_AD_INGAME_GOLD_POTION", .report = TrackingManager::WatchAdsGoldPotion};
}

void ObjectGoldPotion::Broken() {
  GameController::EatItem();
  Get<BoxCollider>()->SwitchOn(false);  // the booster's breaks without a touch
  m_background->object->SetActive(false);
  if (m_iconAds) m_iconAds->SetActive(false);
  for (Particles* effect : {m_claimEff.Get(), m_spreadEff.Get()})
    if (effect) effect->Play();
  m_collectSound = SoundManager::PlaySound3D(object->id, m_audioCollect, kHearingRange, false, object->Position());
  m_spreadSound = SoundManager::PlaySound3D(object->id, m_audioSpread, kHearingRange, false, object->Position());
  // The circle is shrunk to nothing before it is switched on, or it would touch enemies at the
  // radius it was left with.
  SpreadTo(0);
  m_effColiider->object->SetActive(true);
  // Grows evenly: with 3 seconds and an m_radius of 6 it gains 2 units a second.
  TweenValue(this, 0.f, m_radius, m_showTime, [this](float radius) { SpreadTo(radius); })
      .Ease(Ease::Linear)
      .OnComplete([this] { Destroy(object); });
}

void ObjectGoldPotion::SpreadTo(float radius) {
  m_effColiider->SetRadius(radius);
  for (Object* picture : {m_coreSpreadEff.Get(), m_core2SpreadEff.Get()})
    if (picture) picture->SetLocalScale(radius);
}

void ObjectGoldPotionChild::AreaEntered(Collider* other) {
  // The collider touched may sit on a part of the enemy, so its parents are searched as well.
  auto* enemy = other->object->GetInParents<ObjectBase>();
  // An enemy whose Transform returns false stays as it is, without a sound.
  if (!enemy || !enemy->Transform()) return;
  // Each enemy adds its own entry, so a later sound doesn't overwrite the handle of an earlier
  // one.
  m_sounds.emplace_back(
      SoundManager::PlaySound3D(object->id, m_audioTransform, kHearingRange, false, object->Position()));
  Destroy(enemy->object);
}
