/*
 * Carries a bubble from the hero's touch to its reward. A free one is taken and bursts at once;
 * otherwise the video's callback reports, pays the token and closes the wings, and the burst
 * follows the animation. Both ways pass through Take, where m_taken lets only the first one on.
 * Derived classes supply Offer and hook into Touched, Taken and Opened.
 */
#include "objects/offers/offer_bubble.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "services/ads/ads_manager.h"

COMPONENT(OfferBubble, Component) { FIELDS(m_isFree, m_background, m_iconAds, m_explodeEff, m_audioEatItem); }
COMPONENT(DropableBubble, Dropable) { FIELDS(m_isFree, m_background, m_iconAds, m_explodeEff, m_audioEatItem); }

template <class Base>
void OfferBubbleOf<Base>::Started() {
  UpdateForm();
  m_adsTokenIcon = this->object->Find("token");
  if (m_adsTokenIcon) m_adsTokenIcon->SetActive(!m_isFree);
}

template <class Base>
void OfferBubbleOf<Base>::UpdateForm() {
  m_background->Play(m_isFree ? "Free-form" : "Try-form", true);
  if (m_iconAds && IconFollowsForm()) m_iconAds->SetActive(!m_isFree);
}

template <class Base>
void OfferBubbleOf<Base>::AreaEntered(Collider* other) {
  if (m_taken || !IsHero(other)) return;
  Touched(other);
  if (m_isFree) {
    if (Take()) Burst();
    return;
  }
  VideoOffer offer = Offer();
  // Runs when the video pays out, perhaps long after the touch: the bubble may be gone or already
  // taken. The report and the resume flag are copied, as the offer itself ends with this call.
  auto paid = [self = Ref(this), report = offer.report, resumes = offer.resumes] {
    if (!self || self->m_taken) return;
    if (report) report();
    self->ReportToken();
    self->CloseWings();
    if (resumes) GameController::ResumePlayer();
  };
  AdsManager::api->ShowVideoReward(offer.placement, paid, {}, offer.impression);
}

template <class Base>
bool OfferBubbleOf<Base>::Take() {
  // Sets the flag and tells whether it was set before, so sound and Taken happen once.
  if (std::exchange(m_taken, true)) return false;
  SoundManager::PlaySound(this->object->id, m_audioEatItem);
  this->template Get<BoxCollider>()->SwitchOn(false);
  Taken();
  return true;
}

template <class Base>
void OfferBubbleOf<Base>::CloseWings() {
  // Taken has run before the animation starts, while Opened waits for its end.
  if (Take()) m_background->Play("close-wings", false).OnComplete([this] { Burst(); });
}

template <class Base>
void OfferBubbleOf<Base>::Burst() {
  Object* bubble = this->object;
  // The effect is placed first, because Opened may destroy the bubble whose position and parent it
  // needs.
  if (m_explodeEff) Instantiate(m_explodeEff.Shared(), bubble->Position(), bubble->Parent());
  Opened();
}

template <class Base>
void OfferBubbleOf<Base>::ReportToken() {
  // Without a token icon the bubble's own position is used.
  Object* place = m_adsTokenIcon ? m_adsTokenIcon.Get() : this->object;
  GameController::UpdateAdsToken(1, place->Position());
  if (m_adsTokenIcon) m_adsTokenIcon->SetActive(false);
}

// The template bodies live here, so each base in use needs its own line.
template class OfferBubbleOf<Component>;
template class OfferBubbleOf<Dropable>;
