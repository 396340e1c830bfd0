/*
 * Ties a native ad to the object it sits on: it shrinks the card to the room beside its panel,
 * fetches the ad and passes clicks and impressions on as events. When such ads are switched off,
 * Created leaves m_ad null, and the public calls then do nothing.
 */
#include "services/ads/native_ad_holder.h"

#include "core/remote/remote_config.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(NativeAdHolder, Component) { FIELDS(m_clickReport); }

namespace {
constexpr float kMargin = 15;

// Beside a panel in the middle, a narrow screen leaves it less room.
void FitBeside(const Rect& panel, Rect& card) {
  // With a canvas 1080 wide, a panel of 800 and a card at x 0, the room is 140 - 15 = 125, so a
  // card 250 wide is scaled to 0.5. The clamp keeps it from growing beyond its own size or turning
  // negative.
  float room = (Canvas::Size().x - panel.ActualSize().x) / 2 + card.Anchored().x - kMargin;
  card.object->SetLocalScale(std::clamp(room / card.Size().x, 0.0f, 1.0f));
}
}  // namespace

void NativeAdHolder::Created() {
  if (!RemoteConfig::useAdsPubscale) return object->SetActive(false);
  auto* card = Get<Rect>();
  if (auto* panel = card ? object->Parent()->Get<Rect>() : nullptr) FitBeside(*panel, *card);
  m_ad = TheServices().nativeAds->MakeAd(object);
  m_ad->clicked = [self = Ref(this)] {
    if (self) self->OnClicked();
  };
  m_ad->impression = [self = Ref(this)] {
    if (self) self->impressionEvent();
  };
  m_ad->Fetch();
}

void NativeAdHolder::OnClicked() {
  if (AdsManager::api) AdsManager::api->resumeFromNativeAds = true;
  if (!m_clickReport.empty()) TrackingManager::Impression(m_clickReport);
  clickedEvent();
}

void NativeAdHolder::Show(bool on) {
  if (m_ad && m_ad->Loaded()) on ? m_ad->Show() : m_ad->Hide();
}

void NativeAdHolder::Fetch() {
  if (m_ad) m_ad->Fetch();
}

void NativeAdHolder::FetchWhenMet() {
  if (m_ad) m_ad->ResetFetchCondition();
}
