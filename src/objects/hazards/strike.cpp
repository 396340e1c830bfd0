/*
 * Takes health from the hero, or leaves the touch to the weak point and returns its answer; the
 * damage counts only for the hero.
 */
#include "objects/hazards/strike.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/monster_weak_point.h"

bool Strike(const Collider* touched, int damage) {
  if (!IsHero(touched)) return MonsterWeakPoint::HitOn(touched);
  GameController::UpdateHealth(-damage);
  return true;
}
