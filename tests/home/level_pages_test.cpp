/*
 * Checks how worlds are cut into map pages and which page a given world opens at.
 */
#include "home/maps/level_pages.h"

#include <gtest/gtest.h>

TEST(LevelPages, HoldTwelveLevelsOfOneWorldEach) {
  using Pages = std::vector<LevelPage>;
  struct Row {
    std::vector<int> worlds;
    int savedWorld;
    Pages pages;
  };
  // A thirteenth level spills onto a second page starting at level 12. An empty world gets no
  // page, and a saved world past the list repeats it, so world 2 of {5, 7} has 5 levels.
  for (const Row& row : {Row{{12, 13}, 0, {{0, 0, 0, 12}, {1, 0, 0, 12}, {1, 1, 12, 1}}},
                         Row{{5, 0, 12}, 2, {{0, 0, 0, 5}, {2, 0, 0, 12}}},
                         Row{{5, 7}, 2, {{0, 0, 0, 5}, {1, 0, 0, 7}, {2, 0, 0, 5}}}, Row{{}, 3, {}}})
    EXPECT_EQ(LevelPages(row.worlds, row.savedWorld), row.pages) << row.worlds.size() << " worlds";
}

TEST(LevelPages, EndWithTheWorldReachedHoweverFarThatIs) {
  const std::vector<int> worlds{12, 8};
  const auto pages = LevelPages(worlds, 999'999);
  EXPECT_EQ(std::ssize(pages), kWorldsOnMaps);
  // 999'999 is odd, so of the two repeating worlds it takes the one with 8 levels.
  EXPECT_EQ(pages.back(), (LevelPage{999'999, 0, 0, 8}));
}

TEST(LevelPages, OpenAtAWorldsFirst) {
  const std::vector<int> worlds{12, 25, 0, 3};
  const auto pages = LevelPages(worlds, 0);
  // World 1 fills pages 1 to 3. Empty world 2 gives the page of world 3, and world 4 gives the
  // page count.
  for (auto [world, page] : {std::pair{0, 0}, {1, 1}, {2, 4}, {3, 4}, {4, 5}})
    EXPECT_EQ(FirstPageOf(pages, world), page) << "world " << world;
}
