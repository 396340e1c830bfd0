#include "objects/hazards/shooters/straight_bullet.h"

#include "core/sound_manager.h"

COMPONENT(StraightBullet, Component) { FIELDS(m_fxExplosion, m_autoDestroy, m_audioExplode); }

namespace {
constexpr float kLongestFlight = 10;
}

void StraightBullet::Launch(Vec2 direction, float speed) {
  m_direction = direction.Normalized();
  m_speed = speed;
  m_startTime = Time::Now();
  m_startPos = object->Position();
  m_start = true;
  if (m_autoDestroy) Destroy(object, kLongestFlight);
}

// From the time since the start, so that all frame rates see the same flight. One without speed is moved by its owner.
void StraightBullet::Frame() {
  if (m_start && m_speed != 0)
    object->SetPosition(Vec3(m_startPos + m_direction * m_speed * (Time::Now() - m_startTime)));
}

void StraightBullet::ExplosionEffect() {
  if (m_fxExplosion) Instantiate(m_fxExplosion.Shared(), object->Position(), object->Parent());
  PlayExplosion();
  Destroy(object);
}

void StraightBullet::PlayExplosion() const { SoundManager::PlaySound(object->id, m_audioExplode); }
