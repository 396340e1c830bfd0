/*
 * Eases the helper each frame towards its place beside the ball, and leaves it alone without a
 * target.
 */
#include "objects/pickups/companion.h"

#include "play/hero/player_movement.h"

COMPONENT(Companion, ObjectFollowable) { FIELDS(m_smoothTime, m_posOffet); }

void Companion::Frame() {
  if (!m_target) return;
  float side = m_target->faceDirection() > 0 ? m_posOffet.x : -m_posOffet.x;
  Vec3 place = m_target->object->DrawnPosition() + Vec3(side, m_posOffet.y, 0);
  // Multiplying by the delta turns frames into seconds.
  object->SetPosition(SmoothDamp(object->Position(), place, velocity, m_smoothTime * Time::Delta(), Time::Delta()));
}
