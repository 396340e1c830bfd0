/*
 * Hops on one spot and takes a heart from a ball that touches it.
 */
#include "enemies/monsters/object_monster_fire_ball.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectMonsterFireBall, Component) { FIELDS(m_jumpDuration, m_jumpHeight, m_jumpTime, m_firstJumpDelay); }

void ObjectMonsterFireBall::Started() { Run(IJump(), Until::Destroyed); }

Task ObjectMonsterFireBall::IJump() {
  Vec3 place = object->Position();
  co_await Seconds(m_firstJumpDelay);
  while (true) {
    // With the defaults a hop starts every 3 + 2 = 5 seconds, and the place saved above keeps the
    // hops from drifting.
    co_await Seconds(m_jumpDuration);
    co_await JumpTo(object, place, m_jumpHeight, 1, m_jumpTime).Ease(Ease::Linear);
  }
}

void ObjectMonsterFireBall::AreaEntered(Collider* other) {
  if (IsHero(other)) GameController::UpdateHealth(-1);
}
