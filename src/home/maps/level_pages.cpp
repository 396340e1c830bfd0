/*
 * Cuts the worlds' levels into pages of up to twelve and gives the places of the islands on a
 * page.
 */
#include "home/maps/level_pages.h"

#include <algorithm>

std::vector<LevelPage> LevelPages(std::span<const int> levelsOfWorlds, int savedWorld) {
  std::vector<LevelPage> pages;
  const int catalogue = static_cast<int>(levelsOfWorlds.size());
  if (catalogue == 0) return pages;
  // With worlds of 20, 12 and 5 levels and savedWorld 4, worlds 0 to 4 are listed, and world 4
  // repeats the 12 levels of world 1. World 0 gives two pages, of 12 and 8.
  for (int world = FirstWorldOnMaps(savedWorld); world < std::max(catalogue, savedWorld + 1); ++world) {
    const int levels = levelsOfWorlds[world % catalogue];
    for (int start = 0; start < levels; start += kLevelsOnPage)
      pages.push_back({world, start / kLevelsOnPage, start, std::min(kLevelsOnPage, levels - start)});
  }
  return pages;
}

int FirstPageOf(std::span<const LevelPage> pages, int world) {
  // The number of pages before the world is its first page's index only because pages are sorted
  // by world.
  return static_cast<int>(std::ranges::count_if(pages, [world](const LevelPage& page) { return page.world < world; }));
}

Vec2 PlaceOnPage(int index) {
  static constexpr Vec2 kPlaces[kLevelsOnPage] = {{-424, 250}, {-212, 268},  {0, 250},     {212, 268},
                                                  {424, 250},  {434, -14},   {424, -278},  {212, -292},
                                                  {0, -278},   {-212, -292}, {-424, -278}, {-434, -14}};
  return kPlaces[index];
}
