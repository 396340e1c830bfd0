/*
 * A light that joins the ball at the first touch, flares up and stays larger. Its area makes
 * whatever is ShyOfLight cry on entering, and may let it resume on leaving.
 */
#include "objects/flow/object_energy_bean.h"

#include "core/is_hero.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectEnergyBean, Companion) { FIELDS(m_startSize, m_maxSize, m_light, m_areaCollider); }
COMPONENT(ObjectEnergyBeanArea, Component) { FIELDS(m_autoResumeGhost); }

namespace {
constexpr float kFlare = 0.5f, kFlareTime = 0.5f, kCalmTime = 1;
}

void ObjectEnergyBean::Created() {
  SetLightSize(m_startSize);
  // Kept before any flare, because Flare both rises above this value and returns to it.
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
  Flare();
}

void ObjectEnergyBean::SetLightSize(float radius) {
  m_light->outerRadius = radius;
  m_light->innerRadius = radius / 2;
}

// With a base of 1 the intensity climbs to 1.5 in half a second and sinks back to 1 within another
// second. The radius grows during the first part and keeps its new size.
void ObjectEnergyBean::Flare() {
  auto shine = [this](float intensity) { m_light->intensity = intensity; };
  TweenValue(this, m_light->intensity, m_baseIntensity + kFlare, kFlareTime, shine).OnComplete([this, shine] {
    TweenValue(this, m_light->intensity, m_baseIntensity, kCalmTime, shine);
  });
  TweenValue(this, m_light->outerRadius, m_maxSize, kFlareTime, [this](float radius) { SetLightSize(radius); });
}

void ObjectEnergyBeanArea::AreaEntered(Collider* other) {
  if (auto* shy = other->object->GetInParents<ShyOfLight>()) shy->Cry(m_autoResumeGhost);
}

void ObjectEnergyBeanArea::AreaLeft(Collider* other) {
  if (m_autoResumeGhost) return;
  if (auto* shy = other->object->GetInParents<ShyOfLight>()) shy->Resume();
}
