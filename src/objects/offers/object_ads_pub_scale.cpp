/*
 * Decides when a native ad is exchanged for a fresh one. An impression starts a clock, Frame
 * advances it, and Seen asks for a new ad once m_refreshTime has passed. A click takes another
 * path: it stops the clock, and the new ad is fetched when the player returns to the game.
 */
#include "objects/offers/object_ads_pub_scale.h"

#include "core/game_controller.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ObjectAdsPubScale, Component) { FIELDS(m_adHolder, m_refreshTime); }

void ObjectAdsPubScale::Started() {
  const Vec3 place = object->Position();
  object->SetPosition({place.x, place.y, 0});
  GameController::onDisableNativeAdPubScale.Listen(this, &ObjectAdsPubScale::OnDisableNativeAdHolder);
  m_adHolder->clickedEvent.Listen(this, &ObjectAdsPubScale::OnClicked);
  m_adHolder->impressionEvent.Listen(this, &ObjectAdsPubScale::OnImpression);
  object->SetActive(RemoteConfig::useAdsPubscale);
}

void ObjectAdsPubScale::OnDisableNativeAdHolder(bool disable) { m_adHolder->Show(!disable); }

void ObjectAdsPubScale::OnClicked() {
  // With the clock stopped, Seen leaves the exchange to AppPaused.
  m_hasTime = false;
  m_clickedAd = true;
  const GameInfo& info = *RunningLevel();
  TrackingManager::ShowImpressionPubscaleInGame(info.level, info.world);
}

void ObjectAdsPubScale::OnImpression() {
  m_time = 0;
  m_hasTime = true;
  const GameInfo& info = *RunningLevel();
  TrackingManager::LoadImpressionPubscaleInGame(info.level, info.world);
}

void ObjectAdsPubScale::Frame() {
  if (m_hasTime) m_time += Time::Delta();
}

void ObjectAdsPubScale::Seen() {
  // With a refresh time of 30, coming into view after 12 seconds does nothing, and after 31 it
  // fetches. Clearing the flag then holds off further requests until the next impression.
  if (!m_hasTime || m_time < m_refreshTime) return;
  m_hasTime = false;
  m_adHolder->FetchWhenMet();
}

void ObjectAdsPubScale::AppPaused(bool paused) {
  // The exchange uses the click up, so later returns to the game fetch nothing.
  if (!paused && std::exchange(m_clickedAd, false)) m_adHolder->Fetch();
}
