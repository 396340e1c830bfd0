/*
 * Slides the challenge banner in and out on hub events and plays the flight of the crown when the
 * challenge is met. Plain and met shows share the slot m_show, and m_showing keeps a plain one
 * from cutting into a show that is on. The flight is a task of its own, which starts the met show
 * once the crown has arrived.
 */
#include "play/challenges/challenge_display.h"

#include "core/game_controller.h"
#include "play/display/pickup_flights.h"

COMPONENT(ChallengeDisplay, Component) {
  FIELDS(m_ease, m_showTime, m_descriptionText, m_completeIcon, m_descriptionRect, m_completeIconSprites,
         m_effectCompleteObject, m_iconCrown, m_completeFinishPos, m_tick, m_firework, m_tickEase, m_audioAppear,
         m_audioComplete);
}

namespace {
constexpr float kOut = -850, kIn = -275, kHeight = -200;  // anchored
constexpr float kSlide = 0.5f;
}  // namespace

void ChallengeDisplay::Started() {
  m_descriptionRect->SetAnchored({kOut, kHeight});
  m_effectCompleteObject->SetActive(false);
  m_effectCompleteObject->Get<Rect>()->SetAnchored({0, 0});
  m_completeIcon->image = m_completeIconSprites.at(0);
  GameController::updateChallengeDescriptionEvent.Listen(this, &ChallengeDisplay::OnUpdateDescription);
  GameController::displayChallengeEvent.Listen(this, &ChallengeDisplay::OnDisplay);
  GameController::completeChallengeEvent.Listen(this, &ChallengeDisplay::OnCompleteChallenge);
}

void ChallengeDisplay::Frame() {
  if (Input::Pressed(Key::One)) m_show.Run(this, ITestShow(), Until::Destroyed);
}

void ChallengeDisplay::OnUpdateDescription(std::string description) { m_descriptionText->text = description; }

void ChallengeDisplay::OnDisplay() {
  if (m_showing) return;
  SoundManager::PlaySound(object->id, m_audioAppear);
  m_show.Run(this, IShow(false), Until::Destroyed);
}

Task ChallengeDisplay::IShow(bool met) {
  // With the default m_showTime a show takes 0.5 + 2 + 0.5 = 3 seconds, and OnDisplay is ignored
  // for all of it.
  m_showing = true;
  Object* banner = m_descriptionRect->object;
  co_await AnchoredXTo(banner, kIn, kSlide).Ease(m_ease);
  // Waits for the banner to be in place, else the tick would pop up outside or on the way.
  if (met) ShowEffectTick();
  co_await Seconds(m_showTime);
  co_await AnchoredXTo(banner, kOut, kSlide);
  m_showing = false;
}

Task ChallengeDisplay::IShowMet() {
  // A plain show may be under way. Its slide would go on pulling at the banner, so it is killed
  // and the banner put back outside first.
  KillTweens(m_descriptionRect->object);
  m_descriptionRect->SetAnchoredX(kOut);
  co_await IShow(true);
}

Task ChallengeDisplay::ITestShow() {
  co_await IShowMet();
  m_tick->SetActive(false);
}

void ChallengeDisplay::ShowEffectTick() {
  // Shrunk before it is switched on, so that it grows from nothing each time and never flashes up
  // at full size.
  m_tick->SetLocalScale(0);
  m_tick->SetActive(true);
  ScaleTo(m_tick, 1, 0.5f).Ease(m_tickEase);
  // The original stays untouched as a pattern, and each show gets a copy. Position and rotation
  // are set by hand, as the copy hangs under this object.
  Object* firework = Copy(m_firework.Get(), object);
  firework->SetPosition(m_firework->Position());
  firework->SetRotation(m_firework->Rotation());
  firework->SetActive(true);
}

// --- The challenge is met: a crown flies into the banner ---

void ChallengeDisplay::OnCompleteChallenge() {
  SoundManager::PlaySound(object->id, m_audioComplete);
  Run(IComplete(), Until::Destroyed);
}

Task ChallengeDisplay::IComplete() {
  Object* effect = m_effectCompleteObject.Get();
  effect->SetLocalScale(0);
  effect->SetActive(true);
  ScaleTo(effect, 1, 0.5f).Ease(Ease::OutBack);
  Shake shake{.vibrato = 20};
  // Only the shake is awaited, so the growth above runs beside it. In the same way the crown
  // shrinks during its flight below.
  co_await ShakeRotation(m_iconCrown, 1, 15, shake);

  ScaleTo(effect, 0.3f, 1);
  co_await SwingTo(effect, m_completeFinishPos->Position(), -1, 0.5f);

  // Changed before the banner slides in, so that it already arrives with the met icon.
  m_completeIcon->image = m_completeIconSprites.at(1);
  m_show.Run(this, IShowMet(), Until::Destroyed);
  ScaleTo(effect, 0.6f, 0.5f);
  FadeTo(effect->Find("light")->Get<ImageView>(), 0, 0.5f);
  // The crown fades while the banner comes in, and the effect may go off only after that, or the
  // fade would be cut short.
  co_await FadeTo(m_iconCrown->Get<ImageView>(), 0, 0.5f);
  effect->SetActive(false);
}
