/*
 * Runs a lamp's cycle and two simpler lights. A touch by the hero locks the lamp with m_shining,
 * plays its clips and starts ISpread, which grows the light, holds it, shrinks it and calls
 * SpreadOutComplete to unlock it. SetSize keeps the light and the ghost area equally large
 * throughout. With the default times a cycle takes 2 + 3 + 5 = 10 seconds.
 */
#include "objects/movers/object_lamp.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "objects/movers/lamp_light.h"
#include "play/hero/hero_trait.h"

COMPONENT(ObjectLamp, Component) {
  FIELDS(m_maxSize, m_minSize, m_spreadDuration, m_duration, m_maxSizeLifeTime, m_spine, m_isUnlit,
         m_ghostInteractableArea, m_audioCollect);
  METHODS(SpreadOutComplete, ResetLamp);
}
COMPONENT(ObjectLampDummy, Component) {}
COMPONENT(ObjectLantern, Component) {}

namespace {
constexpr auto ANIM_OFF = "off", ANIM_ON = "on", ANIM_START = "start";
constexpr float kFlare = 1.5f;
constexpr float kNearlyRound = 350;  // degrees

void MakeRound(PointLight* light) { light->innerAngle = light->outerAngle = 360; }
}  // namespace

void ObjectLamp::Created() {
  ShowRest();
  // Must follow ShowRest, which fetches the light. Flare later returns to this intensity.
  if (m_light) m_baseIntensity = m_light->intensity;
}

void ObjectLamp::Started() { m_spine->Play(ANIM_OFF, true); }

void ObjectLamp::ResetLamp() {
  m_shining = false;
  // Task and tween both have to end, or they would go on resizing the light after ShowRest has
  // made it small.
  m_cycle.Stop();
  m_spread.Kill();
  ShowRest();
  m_spine->Play(ANIM_OFF, true);
}

void ObjectLamp::ShowRest() {
  if (!m_isUnlit) m_light = Get<PointLight>();
  if (m_light) MakeRound(m_light);
  SetSize(m_minSize);
  if (m_ghostInteractableArea) m_ghostInteractableArea->SwitchOn(false);  // only a lit one drives ghosts back
  // After a reset the next touch counts as the first one again.
  m_hitted = false;
}

void ObjectLamp::SetSize(float radius) {
  if (m_light) SetLightRadius(m_light, radius);
  if (m_ghostInteractableArea) m_ghostInteractableArea->SetRadius(radius);
}

void ObjectLamp::AreaEntered(Collider* other) {
  if (m_shining || !IsHero(other)) return;
  m_shining = true;
  // Exchange returns the old value, so Collect runs on the first touch only, while the light can
  // be lit again and again.
  if (!std::exchange(m_hitted, true)) Collect(other);
  m_spine->Play(ANIM_START, false).OnComplete([this] {
    m_spine->Play(ANIM_ON, true);
    // A lamp without light has no cycle to unlock it, so the end of its start clip does.
    if (m_isUnlit) m_shining = false;
  });
  if (m_isUnlit) return;
  if (m_ghostInteractableArea) m_ghostInteractableArea->SwitchOn(true);
  Flare(m_light, kFlare, m_baseIntensity);
  m_cycle.Run(this, ISpread(), Until::Destroyed);
}

void ObjectLamp::Collect(Collider* other) {
  auto* ball = other->Get<BallMovement>();
  // A ghost lamp gives no point but still plays the sound. Without a ball component the direction
  // is 0.
  if (!m_ghostInteractableArea)
    GameController::UpdatePoint(1, object->Position(), ball ? ball->faceDirection() : 0, 0.25f);
  SoundManager::PlaySound(object->id, m_audioCollect);
}

Task ObjectLamp::ISpread() {
  co_await SizeTo(m_maxSize, m_spreadDuration);
  co_await Seconds(m_maxSizeLifeTime);
  co_await SizeTo(m_minSize, m_duration);
  SpreadOutComplete();
}

Tween ObjectLamp::SizeTo(float radius, float seconds) {
  m_spread.Kill();
  // Starts from the present radius, so the light doesn't jump, and the tween before it is killed
  // because both would set the size.
  m_spread = TweenValue(this, m_light->outerRadius, radius, seconds, [this](float size) { SetSize(size); });
  return m_spread;
}

void ObjectLamp::SpreadOutComplete() {
  m_shining = false;
  // A plain lamp is now ready for another touch. A ghost lamp tells its listeners, goes back to
  // rest and hides.
  if (!m_ghostInteractableArea) return;
  lampSpreadOutComplete();
  ResetLamp();
  object->SetActive(false);
}

void ObjectLampDummy::Created() {
  auto* light = Get<PointLight>();
  // A light of 355 degrees becomes a full circle; a cone of 90 stays as it is.
  if (light->outerAngle > kNearlyRound) MakeRound(light);
}

void ObjectLantern::Created() {
  if (auto* ball = ClassicHero::Find()) m_player = ball->object;
}

// Done late in the frame, so the light takes the place where the ball is drawn. Without a hero it
// stays where it is.
void ObjectLantern::LateFrame() {
  if (m_player) object->SetPosition(Vec2(m_player->DrawnPosition()));
}
