/*
 * Checks how levels are numbered, found and credited, in two halves. The first works on the small
 * catalogue of the game fixture, whose three worlds have 10, 12 and 8 levels and repeat without
 * end. The second reads the game's own configuration and holds it against the level files, the
 * recorded ways and the store's skins.
 */
#include <filesystem>
#include <set>

#include "core/config/store_config.h"
#include "engine/data/catalogue.h"
#include "support/game.h"

struct LevelCatalogueTest : GameTest {};

TEST_F(LevelCatalogueTest, GlobalLevelNumbersGoOnOverRepeatedWorlds) {
  struct Row {
    int level, world, number;
  };
  // One round of worlds has 30 levels. World 4 is world 1 again, so its level 11 is 30 + 10 + 11 =
  // 51; world 999'999 begins after 333'333 rounds, at 9'999'990. A level or world outside the list
  // gives 0.
  for (auto [level, world, number] : std::vector<Row>{
           {0, 0, 0}, {3, 1, 13}, {0, 3, 30}, {11, 4, 51}, {3, 999'999, 9'999'993}, {12, 1, 0}, {0, -1, 0}})
    EXPECT_EQ(progress->GetFakeLevelIndex(level, world), number) << level << " in world " << world;
}

TEST_F(LevelCatalogueTest, FindsLevelsByModeAndNothingPastAModesEnd) {
  progress->config.redBlueLevels[2].level.levelPath = "rb-3";
  auto path = [&](int world, int level, PlayMode mode) {
    auto* found = progress->GetLevel(world, level, mode);
    return found ? found->levelPath : "none";
  };
  // World 5 is the third world again, and a level past its end becomes the last one. Red-blue
  // levels ignore the world and are not held to their last: 12 finds nothing.
  EXPECT_EQ(path(5, 99, PlayMode::Normal), "w3-8");
  EXPECT_EQ(path(0, 0, PlayMode::Survival), "w1-1");
  EXPECT_EQ(path(7, 2, PlayMode::RedBlue), "rb-3");
  EXPECT_EQ(path(0, 12, PlayMode::RedBlue), "none");
  EXPECT_EQ(path(0, 0, PlayMode::Bonus), "none");
  progress->config.worlds.clear();
  EXPECT_EQ(path(0, 0, PlayMode::Normal), "none");
}

TEST_F(LevelCatalogueTest, FindsTheBossesAroundALevel) {
  EXPECT_EQ(progress->GetNextBossLevel(0, 0), std::nullopt);
  EXPECT_EQ(progress->GetBeginLevelProgress(2, 3), (MapInfo{0, 0}));
  progress->config.worlds[0].levels[9].levelPath = "w1_bossCrab_2";
  // A level that is a boss itself counts as the next boss.
  EXPECT_EQ(progress->GetNextBossLevel(0, 9), (MapInfo{0, 9}));
  EXPECT_EQ(progress->GetNextBossLevel(4, 0), (MapInfo{0, 9}));  // round the end of the list
  // The stretch begins right after the last boss. That is index 10 of a world with levels 0 to 9,
  // and it is not carried over into the next world.
  EXPECT_EQ(progress->GetBeginLevelProgress(1, 4), (MapInfo{0, 10}));
  EXPECT_EQ(progress->GetBeginLevelProgress(0, 9), (MapInfo{0, 0}));
  // The name is the part that starts with "boss" in upper or lower case, up to the next
  // underscore, and keeps its spelling.
  EXPECT_EQ(ConfigLoader::GetBossName("w1_bossCrab_2"), "bossCrab");
  EXPECT_EQ(ConfigLoader::GetBossName("w1_BOSSfrog"), "BOSSfrog");
  EXPECT_EQ(ConfigLoader::GetBossName("w1_3"), "");
}

TEST_F(LevelCatalogueTest, KeepsTheBestStarsAndFillsGapsOfSkippedLevels) {
  progress->SavePoint(2, 0, 3);
  progress->SavePoint(2, 0, 1);
  // Levels 1 and 2 have no entry yet and are filled with 0. A later, lower result has not replaced
  // the 3 of level 0.
  progress->SavePoint(2, 3, 2);
  EXPECT_EQ(Store::GetText("world-point-2"), "3,0,0,2");
  EXPECT_EQ(progress->LoadLevelPoint(2, 7), 0);
  Store::SetText("red-blue-point", "1,x,3");
  // Only the unreadable entry is replaced; its neighbours keep their stars.
  progress->SaveRedBluePoint(1, 2);
  EXPECT_EQ(Store::GetText("red-blue-point"), "1,2,3");
}

TEST_F(LevelCatalogueTest, OnlyTheCurrentLevelAdvancesTheCampaign) {
  Reach(1, 4);
  progress->SaveMapLevel(2, 0, 3, PlayMode::Normal);  // an earlier one
  // The same numbers as the current level but another mode, so the campaign stays at 10 + 4 = 14.
  progress->SaveMapLevel(4, 1, 3, PlayMode::DailyChallenge);
  EXPECT_EQ(progress->fakeMapLevel(), 14);
  progress->SaveMapLevel(4, 1, 2, PlayMode::Normal);
  EXPECT_EQ(progress->fakeMapLevel(), 15);
  Reach(1, 11);
  // The last of twelve levels leads to the start of the next world, even without a star.
  progress->SaveMapLevel(11, 1, 0, PlayMode::Normal);
  EXPECT_EQ(progress->worldLevel, 2);
  EXPECT_EQ(progress->mapLevel, 0);
}

TEST_F(LevelCatalogueTest, ModeProgressStaysInsideItsList) {
  progress->redBlueMapLevel = 99;
  EXPECT_EQ(progress->redBlueMapLevel, 11);
  progress->SavePlayedModes(PlayMode::RedBlue, true);
  progress->SavePlayedModes(PlayMode::RedBlue, true);
  EXPECT_EQ(Store::GetText("mode-played"), "RedBlue");
  progress->SavePlayedModes(PlayMode::RedBlue, false);
  EXPECT_TRUE(progress->LoadPlayedModes().empty());
}

TEST_F(LevelCatalogueTest, TheDebugJumpGivesEveryLevelAStarsEntry) {
  // Level 99 is held to the last of world 1, and the world before it gets its entries too.
  progress->CheatLevel(99, 1);
  EXPECT_EQ(progress->mapLevel, 11);
  EXPECT_EQ(progress->LoadPoints(0).size(), 10u);
  EXPECT_EQ(progress->LoadPoints(1).size(), 12u);
}

// --- The game's own catalogue ---

struct GameCatalogueTest : GameTest {
  GameCatalogueTest() {
    ReadJson(ReadJsonFile(ASSETS "/config/game-config.json"), config);
    for (auto& world : config.worlds) {
      for (auto& level : world.levels) paths.push_back(level.levelPath);
      for (auto& level : world.premiumLevels) others.push_back(level.levelPath);
    }
    for (auto* rows : {&config.redBlueLevels, &config.stickLevels, &config.premiumModeLevels})
      for (auto& row : *rows) others.push_back(row.level.levelPath);
    for (auto& row : config.ramadanLevels) others.push_back(row.level.levelPath);
    // These rows name the asset, so the prefix is cut off to get the same form as a level path.
    for (auto& row : config.m_bonusLevelLevels) others.push_back(Replaced(row.bonusLevelAssetRef, "level-", ""));
  }
  static Json LevelFile(const std::string& path) { return ReadJsonFile(ASSETS "/levels/level-" + path + ".json"); }

  GameConfigObject config;
  // The first list keeps the campaign's order, because tests use world * 12 + level or a row's
  // level as an index into it.
  std::vector<std::string> paths, others;  // of the campaign, and of all else
};

TEST_F(GameCatalogueTest, EveryRowLeadsToALevelOfItsOwn) {
  const auto ways = std::filesystem::path(__FILE__).parent_path().parent_path() / "ways";
  std::set<std::string> seen;
  for (auto* list : {&paths, &others})
    for (auto& path : *list) {
      // One set serves both lists, so a level shared between the campaign and another mode is
      // caught as well.
      EXPECT_TRUE(seen.insert(path).second) << path << " is listed twice";
      EXPECT_TRUE(std::filesystem::exists(ASSETS "/levels/level-" + path + ".json")) << path;
      EXPECT_TRUE(std::filesystem::exists(ways / (path + ".txt"))) << path << " has no recorded way";
      auto boss = ConfigLoader::GetBossName(path);
      // A boss needs exactly one avatar. For other levels the name is empty, and no avatar may be
      // empty either.
      EXPECT_EQ(std::ranges::count(config.bossAvatars, boss), boss.empty() ? 0 : 1) << path;
    }
}

TEST_F(GameCatalogueTest, TheWorldsKeepWhatTheirMapsAreMadeFor) {
  // Stops here on a mismatch, since the loop below reads four worlds.
  ASSERT_EQ(config.worlds.size(), 4u);
  std::map<int, std::vector<int>> bosses;
  for (int world = 0; world < 4; ++world) {
    EXPECT_EQ(config.worlds[world].levels.size(), 12u);
    EXPECT_EQ(config.worlds[world].premiumLevels.size(), 3u);
    for (int level = 0; level < 12; ++level)
      if (ConfigLoader::IsBossLevel(paths[world * 12 + level])) bosses[world].push_back(level);
  }
  EXPECT_EQ(bosses[0], (std::vector{5, 11}));
  EXPECT_EQ(ConfigLoader::GetBossName(paths[12 + bosses[1].front()]), "bossCrab");
  EXPECT_EQ(std::ranges::count(bosses[2], 4), 0);
}

TEST_F(GameCatalogueTest, EachRescueLevelHoldsTheSkinOfItsRow) {
  StoreConfig store;
  ReadJson(ReadJsonFile(ASSETS "/config/store-config.json"), store);
  for (auto& row : store.rescue_skins) {
    const std::string& path = paths.at(row.level);
    EXPECT_TRUE(ConfigLoader::IsSkinLevel(path)) << path;
    // The level file holds the skin as a number and the row as text, so no quotes surround it in
    // the search.
    EXPECT_NE(LevelFile(path).dump().find("\"m_skin\":" + row.skin), std::string::npos) << path;
  }
}
