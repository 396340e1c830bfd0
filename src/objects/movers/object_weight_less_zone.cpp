/*
 * Tells the ball how to float and jump, depending on which of two nested boxes it is in. The outer
 * box stores the ball, and the inner one only changes the settings of that stored ball. Release
 * restores the normal state when the ball leaves the outer box or the zone goes.
 */
#include "objects/movers/object_weight_less_zone.h"

COMPONENT(ObjectWeightLessZone, Component) {
  FIELDS(m_outerSize, m_padding, m_innerCollider, m_outerCollider, m_jumpSpeedRatio, m_uiTest, m_bg, m_squareParticle,
         m_starParticle, m_blingParticle);
  METHODS(InnerEnter, InnerExit, UpdateEffectArea);
}

void ObjectWeightLessZone::Created() {
  // An outer size of 10 by 6 with a padding of 2 by 2 leaves 8 by 4.
  m_innerCollider->SetSize(m_outerSize - m_padding);
  m_outerCollider->SetSize(m_outerSize);
  m_uiTest->size = m_outerSize;
  UpdateEffectArea();
}

void ObjectWeightLessZone::UpdateEffectArea() {
  m_bg->size = m_outerSize;
  for (const auto& particles : {m_squareParticle, m_starParticle, m_blingParticle}) particles->boxSize = m_outerSize;
}

void ObjectWeightLessZone::AreaEntered(Collider* other) {
  auto* ball = other->Get<BallMovement>();
  if (!ball) return;
  m_player = ball;
  ball->SetWeightLess(true, true, true, m_jumpSpeedRatio, this);
}

// A ball that is thrown out of both boxes at once may leave the inner one last.
void ObjectWeightLessZone::InnerEnter(Collider* other) {
  if (m_player && m_player->object == other->object) m_player->SetWeightLess(true, true, true, 0, this);
}

void ObjectWeightLessZone::InnerExit(Collider* other) {
  // Only the third flag differs from InnerEnter; the ratio stays 0 in both.
  if (m_player && m_player->object == other->object) m_player->SetWeightLess(true, true, false, 0, this);
}

void ObjectWeightLessZone::AreaLeft(Collider* other) {
  if (m_player && m_player->object == other->object) Release();
}

void ObjectWeightLessZone::Release() {
  if (m_player) m_player->SetWeightLess(false, false, false, m_jumpSpeedRatio, this);
  // Forgetting the ball makes later inner events and a second Release do nothing.
  m_player = nullptr;
}
