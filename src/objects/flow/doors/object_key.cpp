/*
 * Registers the ball's keys and lets a treasure key pay out once.
 */
#include "objects/flow/doors/object_key.h"

COMPONENT(ObjectKey, ObjectFollowable) { FIELDS(m_key, m_effect, m_audio, m_smoothTime, m_lightEff); }
COMPONENT(ObjectKeySpecial, Component) { FIELDS(m_audio); }

void ObjectKeySpecial::AreaEntered(Collider* other) {
  auto* ball = other->Get<PlayerMovement>();
  // The movement is required because its facing direction goes along with the payout.
  if (m_stop || !IsHero(other) || !ball) return;
  m_stop = true;
  SoundManager::PlaySound(object->id, m_audio);
  GameController::UpdateKeyTreasure(1, object->Position(), ball->faceDirection());
  Destroy(object);
}
