/*
 * Lobs a spore from the muzzle with one tween that carries the whole flight. The first touch swaps
 * its picture for the explosion, and the object stays two seconds more to show it.
 */
#include "objects/hazards/shooters/object_bullet_mushroom.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectBulletMushroom, Component) {
  FIELDS(m_bulletIcon, m_fxExplode, m_minXRange, m_maxRange, m_flyTime, m_audioExplode);
}

namespace {
constexpr float kHighMuzzle = 1;
constexpr float kBelowShooter = 2;
constexpr float kArcHeight = 5;
constexpr float kExplosionTime = 2;
}  // namespace

void ObjectBulletMushroom::Init(Object* shotPoint, Object* parent) {
  m_start = true;
  Vec2 muzzle = shotPoint->Position();
  object->SetPosition(muzzle);
  float range = shotPoint->LocalPosition().y > kHighMuzzle ? m_maxRange : m_minXRange;
  // A muzzle left of the shooter, or level with it, shoots left: from x 4 with a range of 6 it
  // lands at -2.
  if (muzzle.x <= parent->Position().x) range = -range;
  Vec3 landing{muzzle.x + range, shotPoint->Parent()->Position().y - kBelowShooter, 0};
  JumpTo(object, landing, kArcHeight, 1, m_flyTime).Ease(Ease::Linear);
}

void ObjectBulletMushroom::AreaEntered(Collider* other) {
  if (!m_start) return;
  // Cleared at once, so a second touch during the explosion costs no more health.
  m_start = false;
  if (IsHero(other)) GameController::UpdateHealth(-1);
  m_bulletIcon->SetActive(false);
  m_fxExplode->SetActive(true);
  m_soundExplode = SoundManager::PlaySound(object->id, m_audioExplode);
  Destroy(object, kExplosionTime);
}
