/*
 * Sets its own velocity in each physics step and turns where a short ray meets a wall. Its
 * collision costs the ball a heart. The child component is the trigger that decides between the
 * two: a hero whose ZazEror() holds kills the monster, another one is hurt.
 */
#include "enemies/monsters/object_monster_move_flat.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterMoveFlat, Monster) {
  FIELDS(m_speed, m_audioHurt);
  METHODS(OnKilled);
}
COMPONENT(ObjectMonsterMoveFlatChild, Component) {}

namespace {
constexpr float kFeelerDepth = 0.3f;  // below its middle
constexpr float kFeelerReach = 0.1f;  // beyond its side
}  // namespace

void ObjectMonsterMoveFlat::Created() {
  Monster::Created();
  m_baseScale = object->LocalScale();
}

void ObjectMonsterMoveFlat::PhysicsStep() {
  Monster::PhysicsStep();
  if (IsDead() || Paused()) return;
  // With walls on both sides the right one is tested last, so it heads left.
  for (int direction : {-1, 1})
    if (Wall(direction)) m_direction = -direction;
  Face(object, m_baseScale, m_direction);
  // The vertical speed is set to 0 each time, so gravity can't build up a fall. While hurting it
  // stands, but keeps its direction.
  Get<Body>()->SetVelocity({Hurting() ? 0 : m_speed * static_cast<float>(m_direction), 0});
}

bool ObjectMonsterMoveFlat::Wall(int direction) const {
  Bounds body = m_collider->WorldBounds();
  Vec2 ahead{static_cast<float>(direction), 0};
  // The ray starts in the middle, so it must cross half the body first: a half width of 0.5 gives
  // a reach of 0.6.
  return Raycast(body.center - Vec2{0, kFeelerDepth}, ahead, body.half.x + kFeelerReach, {m_wallLayer, false})
      .has_value();
}

void ObjectMonsterMoveFlat::CollisionBegan(const Collision& collision) {
  if (IsHero(collision.object) && !IsDead()) GameController::UpdateHealth(-1);
}

void ObjectMonsterMoveFlat::OnKilled() {
  if (IsDead()) return;
  Hurt(currentHp());
  Dead();
}

void ObjectMonsterMoveFlat::Dead() {
  Get<Body>()->SetSimulated(false);
  Die({});
}

void ObjectMonsterMoveFlatChild::AreaEntered(Collider* other) {
  // The monster must be on the direct parent; without one the touch does nothing.
  auto* monster = object->Parent()->Get<ObjectMonsterMoveFlat>();
  if (!IsHero(other) || !monster || monster->IsDead()) return;
  auto* hero = other->Get<HeroView>();
  if (hero && hero->ZazEror())
    monster->OnKilled();
  else
    GameController::UpdateHealth(-1);
}
