/*
 * Replaces the ball's normal gravity with a pull towards the planet's centre while the ball is in
 * the field. Entering stores its body and sends it the planet's data, each physics step pulls it,
 * and the input events push it sideways. Release undoes this, whether the ball leaves or the
 * planet goes.
 */
#include "objects/movers/object_tiny_planet.h"

#include "core/is_hero.h"
#include "play/display/input_controller.h"

COMPONENT(ObjectTinyPlanet, Component) {
  FIELDS(m_data, m_radius, m_particleRate, m_bling, m_star, m_circle, m_background, m_collider);
  METHODS(UpdateUI);
}

namespace {
constexpr float kNormalGravityScale = 3;
}

void ObjectTinyPlanet::Started() {
  m_collider->SetRadius(m_radius);
  // Must be set before a ball enters, since AreaEntered sends a copy of the data.
  m_data.planetPosition = object->Position();
  UpdateUI();
  InputController::leftAction.Listen(this, &ObjectTinyPlanet::OnPlayerMoveLeft);
  InputController::rightAction.Listen(this, &ObjectTinyPlanet::OnPlayerMoveRight);
}

void ObjectTinyPlanet::UpdateUI() {
  m_background->SetLocalScale(m_radius / 2);
  for (const auto& particles : {m_bling, m_star, m_circle}) {
    particles->radius = m_radius;
    particles->rate = m_particleRate;
  }
}

void ObjectTinyPlanet::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  m_player = other->AttachedBody();
  m_player->SetGravityScale(0);
  Send(other->object, "ChangeGravityDirection", std::make_shared<TinyPlanetData>(m_data));
}

void ObjectTinyPlanet::AreaLeft(Collider* other) {
  if (IsHero(other)) Release();
}

void ObjectTinyPlanet::Release() {
  // Makes a second call harmless, as when the planet goes after the ball has left.
  if (!m_player) return;
  m_player->SetGravityScale(kNormalGravityScale);
  Send(m_player->object, "ResetGravity");
  m_player = nullptr;
}

void ObjectTinyPlanet::PhysicsStep() {
  if (!m_player) return;
  m_forceDirection = Vec2(object->Position() - m_player->object->Position()).Normalized();
  m_player->AddForce(m_forceDirection * m_data.suckIntensity);
}

void ObjectTinyPlanet::Push(float turn) {
  // For a ball on top, down is (0, -1), so a quarter turn points along the surface.
  if (m_player) m_player->AddForce(Rotated(m_forceDirection, turn) * m_data.ballMovementIntensity);
}
