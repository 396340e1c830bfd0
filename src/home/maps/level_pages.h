#pragma once
// How the levels of all worlds lie on the pages of the level list: up to twelve on each, no page with two worlds.
#include <algorithm>
#include <span>
#include <vector>

#include "engine/base/math.h"

constexpr int kLevelsOnPage = 12;

struct LevelPage {
  int world = 0, indexInWorld = 0;
  int levelStart = 0, levels = 0;
  friend bool operator==(const LevelPage&, const LevelPage&) = default;
};

// The worlds repeat without end. Who has come further than that has seen the first ones again many times.
constexpr int kWorldsOnMaps = 60;
constexpr int FirstWorldOnMaps(int savedWorld) { return std::max(0, savedWorld + 1 - kWorldsOnMaps); }

// The catalogue's worlds are all shown; who has come further sees them repeated up to his own.
std::vector<LevelPage> LevelPages(std::span<const int> levelsOfWorlds, int savedWorld);
int FirstPageOf(std::span<const LevelPage> pages, int world);

// Where the islands of a page lie, around the picture of their world: in canvas units from its middle.
Vec2 PlaceOnPage(int index);
