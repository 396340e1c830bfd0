#include "support/game.h"

struct LevelCatalogueTest : GameTest {};

TEST_F(LevelCatalogueTest, GlobalLevelNumbersGoOnOverRepeatedWorlds) {
  struct Row {
    int level, world, number;
  };
  for (auto [level, world, number] :
       std::vector<Row>{{0, 0, 0}, {3, 1, 13}, {0, 3, 30}, {11, 4, 51}, {12, 1, 0}, {0, -1, 0}})
    EXPECT_EQ(progress->GetFakeLevelIndex(level, world), number) << level << " in world " << world;
}

TEST_F(LevelCatalogueTest, FindsLevelsByModeAndNothingPastAModesEnd) {
  progress->config.redBlueLevels[2].level.levelPath = "rb-3";
  auto path = [&](int world, int level, PlayMode mode) {
    auto* found = progress->GetLevel(world, level, mode);
    return found ? found->levelPath : "none";
  };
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
  EXPECT_EQ(progress->GetNextBossLevel(0, 9), (MapInfo{0, 9}));
  EXPECT_EQ(progress->GetNextBossLevel(4, 0), (MapInfo{0, 9}));  // round the end of the list
  EXPECT_EQ(progress->GetBeginLevelProgress(1, 4), (MapInfo{0, 10}));
  EXPECT_EQ(progress->GetBeginLevelProgress(0, 9), (MapInfo{0, 0}));
  EXPECT_EQ(ConfigLoader::GetBossName("w1_bossCrab_2"), "bossCrab");
  EXPECT_EQ(ConfigLoader::GetBossName("w1_BOSSfrog"), "BOSSfrog");
  EXPECT_EQ(ConfigLoader::GetBossName("w1_3"), "");
}

TEST_F(LevelCatalogueTest, KeepsTheBestStarsAndFillsGapsOfSkippedLevels) {
  progress->SavePoint(2, 0, 3);
  progress->SavePoint(2, 0, 1);
  progress->SavePoint(2, 3, 2);
  EXPECT_EQ(Store::GetText("world-point-2"), "3,0,0,2");
  EXPECT_EQ(progress->LoadLevelPoint(2, 7), 0);
  Store::SetText("red-blue-point", "1,x,3");
  progress->SaveRedBluePoint(1, 2);
  EXPECT_EQ(Store::GetText("red-blue-point"), "1,2,3");
}

TEST_F(LevelCatalogueTest, OnlyTheCurrentLevelAdvancesTheCampaign) {
  Reach(1, 4);
  progress->SaveMapLevel(2, 0, 3, PlayMode::Normal);  // an earlier one
  progress->SaveMapLevel(4, 1, 3, PlayMode::DailyChallenge);
  EXPECT_EQ(progress->fakeMapLevel(), 14);
  progress->SaveMapLevel(4, 1, 2, PlayMode::Normal);
  EXPECT_EQ(progress->fakeMapLevel(), 15);
  Reach(1, 11);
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
  progress->CheatLevel(99, 1);
  EXPECT_EQ(progress->mapLevel, 11);
  EXPECT_EQ(progress->LoadPoints(0).size(), 10u);
  EXPECT_EQ(progress->LoadPoints(1).size(), 12u);
}
