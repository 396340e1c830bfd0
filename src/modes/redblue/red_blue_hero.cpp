/*
 * Finds a hero's view by its player type among the live ones; null when none matches.
 */
#include "modes/redblue/red_blue_hero.h"

#include "core/main_model.h"

RedBlueHero::View* RedBlueHero::Find() { return Find(MainModel::currentPlayer); }

RedBlueHero::View* RedBlueHero::Find(PlayerType type) {
  View* found = nullptr;
  for (auto* hero : FindAll<View>())
    if (hero->playerType == type) found = hero;
  return found;
}
