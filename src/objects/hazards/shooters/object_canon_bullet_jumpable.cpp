/*
 * Ends its flight at the first touch, in one of two ways. A falling ball for which ZazEror() is
 * false is thrown up, and the bullet drops and bursts after the delay. Any other touch makes it
 * burst at once.
 */
#include "objects/hazards/shooters/object_canon_bullet_jumpable.h"

#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/hazards/strike.h"
#include "play/hero/ball_movement.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectCanonBulletJumpable, StraightBullet) { FIELDS(m_ballForce, m_timeDelayExplode, m_rigidbody); }

namespace {
constexpr float kDropGravity = 3;
}  // namespace

void ObjectCanonBulletJumpable::AreaEntered(Collider* other) {
  if (!m_start) return;
  // Besides ignoring later touches, this stops the base's Frame, which would otherwise set the
  // position again in each frame and undo the drop.
  m_start = false;
  auto* ball = IsHero(other) ? other->Get<BallMovement>() : nullptr;
  auto* hero = ball ? ball->Get<HeroView>() : nullptr;
  bool big = hero && hero->ZazEror();
  if (ball && !big && ball->isFalling()) {
    ball->AddSpringForce({0, m_ballForce});
    DynamicBody();
    Run(IExplode());
    return;
  }
  // Whoever is neither the hero nor hit at a weak point gets the message instead.
  if (!big && !Strike(other, 1)) Send(other->object, "OnHurt");
  ExplosionEffect();
}

void ObjectCanonBulletJumpable::DynamicBody() {
  m_rigidbody->SetType(BodyType::Dynamic);
  m_rigidbody->SetGravityScale(kDropGravity);
}

Task ObjectCanonBulletJumpable::IExplode() {
  co_await Seconds(m_timeDelayExplode);
  ExplosionEffect();
}

void ObjectCanonBulletJumpable::PlayExplosion() const {
  SoundManager::PlaySound3D(object->id, m_audioExplode, kHearing, false, object->Position());
}
