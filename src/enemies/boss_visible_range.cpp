/*
 * Calls the bosses at the hero's first entry and ignores later ones.
 */
#include "enemies/boss_visible_range.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(BossVisibleRange, Component) {}

void BossVisibleRange::AreaEntered(Collider* other) {
  if (IsHero(other) && !std::exchange(*m_stop, true)) GameController::BossAppear();
}
