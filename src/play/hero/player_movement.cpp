/*
 * Replaces parts of the ball's movement while m_tinyPlanetData is set: MoveStep does nothing and
 * TakeOff pushes away from the planet. ResetGravity brings the base behaviour back.
 */
#include "play/hero/player_movement.h"

COMPONENT(PlayerMovement, BallMovement) { METHODS(ChangeGravityDirection, ResetGravity); }

void PlayerMovement::ChangeGravityDirection(std::shared_ptr<TinyPlanetData> planetData) {
  if (!planetData) return;
  m_tinyPlanetData = std::move(planetData);
  m_weightLess = true;
}

void PlayerMovement::ResetGravity() {
  m_tinyPlanetData = nullptr;
  m_weightLess = false;
}

// The planet itself pushes the ball around.
void PlayerMovement::MoveStep() {
  if (!m_tinyPlanetData) BallMovement::MoveStep();
}

void PlayerMovement::TakeOff() {
  if (!m_tinyPlanetData) return BallMovement::TakeOff();
  // A unit vector from centre to ball: an offset of (3, 4, 0) gives (0.6, 0.8, 0), so the jump is
  // equally strong near and far.
  Vec3 away = (object->Position() - m_tinyPlanetData->planetPosition).Normalized();
  playerRigidbody->AddImpulse(away * m_tinyPlanetData->ballJumpIntensity);
}
