/*
 * Spins a boulder's picture by its sideways speed, loops a rumble while it rolls on the ground and
 * plays an impact when it lands. Frame works out whether it is falling, and CollisionBegan goes by
 * that.
 */
#include "objects/hazards/object_rock.h"

COMPONENT(ObjectRock, Component) { FIELDS(m_rigidbody, m_rock, m_groundMask, m_audioRoll, m_audioImpact); }

namespace {
constexpr float kRumbleSpeed = 0.5f;
constexpr float kGroundReach = 0.5f;  // below the boulder
}  // namespace

void ObjectRock::Created() { m_collider = Get<CircleCollider>(); }

void ObjectRock::Frame() {
  Vec2 velocity = m_rigidbody->Velocity();
  if (m_rock) m_rock->SetRotation(m_rock->Rotation() - velocity.x);
  float reach = m_collider->Radius() + kGroundReach;
  // With a radius of 1 the ray is 1.5 long from the middle, so ground up to 0.5 below the boulder
  // counts.
  m_isOnGround = Raycast(m_collider->WorldBounds().center, {0, -1}, reach, m_groundMask).has_value();
  m_isFalling = !m_isOnGround && velocity.y < 0;
  if (m_isOnGround) Rumble(std::abs(velocity.x));
}

void ObjectRock::Rumble(float speed) {
  if (speed < kRumbleSpeed) m_soundRoll.Release();
  if (speed > kRumbleSpeed && !m_soundRoll) m_soundRoll = SoundManager::PlaySound(object->id, m_audioRoll, true);
}

void ObjectRock::CollisionBegan(const Collision& collision) {
  if (!m_isFalling || !collision.object || collision.object->tag != "ground") return;
  m_soundImpact.Release();
  m_soundImpact = SoundManager::PlaySound(object->id, m_audioImpact);
}
