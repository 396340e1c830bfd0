/*
 * Runs the countdown of the big form and its extension by a rewarded video. The eat event has to
 * come before the activation event, as it stores the duration and the ad flag that the countdown
 * uses. When the time is up, either the ad button appears or the display hides. After a video,
 * IExtend asks GameController for the same pickup again with the ad flag off.
 */
#include "play/hero/zaz_eror_manager.h"

#include "core/game_controller.h"
#include "core/remote/remote_config.h"
#include "play/hero/hero_view.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ZazErorManager, Component) {
  FIELDS(m_progress, m_buttonAds, m_processImage);
  METHODS(AdsGetFreeOnClick);
}

namespace {
constexpr float kFromSide = 130;
constexpr float kScaleTime = 1;
}  // namespace

void ZazErorManager::Created() {
  bool right = RemoteConfig::showX4ExtendRight;
  auto* place = Get<Rect>();
  // On the right the anchor's x is 1 and the offset -130, on the left 0 and 130, so the display
  // sits equally far inward on either side.
  place->SetAnchor({right ? 1.0f : 0.0f, 1});
  place->SetAnchored({right ? -kFromSide : kFromSide, 0});
  m_buttonAds->SetActive(false);

  GameController::eatZazErorObjectEvent.Listen(this, &ZazErorManager::OnEatZazEror);
  GameController::eatZazErorObjectRedBlueEvent.Listen(
      this, [this](float duration, std::string firstKey, std::string secondKey, bool hasAds, Object* user) {
        OnEatZazEror(duration, firstKey, secondKey, hasAds);
        m_user = user;
      });
  GameController::activeZazErorEvent.Listen(this, &ZazErorManager::OnZazErorActivate);
  GameController::activeInputEvent.Listen(this, &ZazErorManager::OnActiveInput);
}

void ZazErorManager::OnEatZazEror(float duration, std::string firstKey, std::string secondKey, bool hasAds) {
  m_duration = duration;
  m_firstKey = firstKey;
  m_secondKey = secondKey;
  m_hasAdsMoreTime = hasAds;
}

void ZazErorManager::OnZazErorActivate(bool isActive, std::string key, std::string secondKey) {
  if (!isActive) return;  // the countdown hides itself
  // A display that is still active means the form is being prolonged: the last run is counting,
  // waits with its ad button or is just shrinking away. This must be read before SetActive(true)
  // below.
  bool extended = m_progress->Active();
  m_buttonAds->SetActive(false);
  m_progress->SetActive(true);
  const std::string& raised = extended ? secondKey : key;
  if (!raised.empty()) GameController::DoTrigger(raised, true, nullptr);  // "" would open all that has no key

  m_scaleTween.Kill();  // it may be on its way out
  m_progress->SetLocalScale(extended ? 1 : 0);
  if (!extended) m_scaleTween = ScaleTo(m_progress, 1, kScaleTime).Ease(Ease::OutBack);

  // The former countdown must not reach its end, or it would show the button or hide the display
  // in the middle of the new one.
  m_countdownTween.Kill();
  m_processImage->fill = 1;
  m_countdownTween = FillTo(m_processImage, 0, m_duration).OnComplete([this, extended] {
    // An extended run hides at its end even if the last pickup allowed ads, so one run of the
    // display offers no second video.
    if (!extended && m_hasAdsMoreTime)
      m_buttonAds->SetActive(true);
    else
      Hide();
  });
}

void ZazErorManager::Hide() {
  m_scaleTween =
      ScaleTo(m_progress, 0, kScaleTime).Ease(Ease::InBack).OnComplete([this] { m_progress->SetActive(false); });
}

// The countdown stands still while input is off and goes on from the same fill afterwards.
void ZazErorManager::OnActiveInput(bool active) { active ? m_countdownTween.Resume() : m_countdownTween.Pause(); }

void ZazErorManager::AdsGetFreeOnClick() {
  AdsManager::api->ShowVideoReward("WATCH_AD_EXTEND_X4_SIZE", [self = Ref(this)] {
    if (!self) return;  // the level was left meanwhile
    self->Run(self->IExtend());
    TrackingManager::WatchAdsIngameX4Extend();
  });
}

Task ZazErorManager::IExtend() {
  if (m_user) {
    // Pauses let the hero stay big a little longer than the countdown, and then it eats nothing.
    co_await WaitUntil([this] { return !m_user || !m_user->Get<HeroView>()->ZazEror(); });
    GameController::EatZazErorObjectRedBlue(m_duration, m_firstKey, m_secondKey, false, m_user);
  } else {
    GameController::EatZazErorObject(m_duration, m_firstKey, m_secondKey, false);
  }
  // Cleared last, since the calls above still pass the keys on.
  m_firstKey = m_secondKey = "";
}
