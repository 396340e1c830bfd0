/*
 * Moves step by step from its last position, because its speed keeps growing and the base's
 * formula of start and elapsed time needs a constant one. The first touch after Init ends the
 * flight, and only the hero is harmed by it.
 */
#include "objects/hazards/shooters/object_bullet_hypnosis.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"
#include "play/hero/ball_movement.h"

COMPONENT(ObjectBulletHypnosis, StraightBullet) { FIELDS(m_impactTime); }

namespace {
constexpr float kFasterEachFrame = 0.1f;
}

void ObjectBulletHypnosis::Init(Vec2 direction, float speed, Object* shooter) {
  Launch(direction, speed);
  m_shooter = shooter;
  object->SetLocalRotation(0);
}

void ObjectBulletHypnosis::Frame() {
  if (!m_start) return;
  // Added per frame, not per second: 60 frames make it faster by 6, whatever time they take.
  m_speed += kFasterEachFrame;
  object->SetPosition(Vec2(object->Position()) + m_direction * m_speed * Time::Delta());
}

void ObjectBulletHypnosis::AreaEntered(Collider* other) {
  if (!m_start) return;
  m_start = false;
  auto* ball = IsHero(other) ? other->Get<BallMovement>() : nullptr;
  if (ball) GameController::UpdateHealth(-1);
  // The spell holds an immune ball too, but no dead one: it would come back without its controls.
  if (ball && m_shooter && m_impactTime > 0 && RunningLevel()->health > 0) ball->Hyposis(m_shooter, m_impactTime);
  ExplosionEffect();
}
