/*
 * An orb's light starts small, then flares and spreads when the hero touches it, and the orb joins
 * the objects that follow the ball. The area component turns colliders that come and go into Cry
 * and Resume calls.
 */
#include "objects/pickups/object_energy_bean.h"

#include "core/is_hero.h"
#include "objects/movers/lamp_light.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectEnergyBean, Companion) { FIELDS(m_startSize, m_maxSize, m_light, m_areaCollider); }
COMPONENT(ObjectEnergyBeanArea, Component) { FIELDS(m_autoResumeGhost); }

namespace {
constexpr float kFlare = 0.5f, kSpreadTime = 0.5f;
}

void ObjectEnergyBean::Created() {
  SetLightRadius(m_light, m_startSize);
  // Read from the light itself, so the flare starts 0.5 above whatever intensity was set there and
  // has that as its other end.
  m_baseIntensity = m_light->intensity;
  m_areaCollider->SetRadius(m_startSize);
}

void ObjectEnergyBean::AreaEntered(Collider* other) {
  if (m_hitted || !IsHero(other)) return;
  m_hitted = true;
  if (auto* ball = other->Get<PlayerMovement>()) {
    ball->AddFollowingObject(this);
    m_target = ball;
  }
  Flare(m_light, m_baseIntensity + kFlare, m_baseIntensity);
  TweenValue(this, m_light->outerRadius, m_maxSize, kSpreadTime,
             [this](float radius) { SetLightRadius(m_light, radius); });
}

void ObjectEnergyBeanArea::AreaEntered(Collider* other) {
  if (auto* shy = other->Get<ShyOfLight>()) shy->Cry(m_autoResumeGhost);
}

void ObjectEnergyBeanArea::AreaLeft(Collider* other) {
  // Such a Cry ends by itself, so leaving the light must not cut it short.
  if (m_autoResumeGhost) return;
  if (auto* shy = other->Get<ShyOfLight>()) shy->Resume();
}
