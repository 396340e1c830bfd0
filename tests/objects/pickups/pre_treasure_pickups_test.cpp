/*
 * Checks where treasure chests and keys may lie, when taking one counts, and whether the game's
 * own levels match the table. The first two tests use a table of one row, with the chest in level
 * 3 and the key in level 5, and play levels through Take. What the ball takes goes into the level
 * result first and becomes available only once the level is completed. The last test plays nothing
 * and compares the config with the level files.
 */
#include "core/main_model.h"
#include "objects/pickups/object_pre_treasure.h"

#include "engine/data/catalogue.h"
#include "objects/level_objects.h"

struct PreTreasurePickupsTest : LevelObjectTest {
  PreTreasurePickupsTest() {
    progress->preTreasureConfig.m_configs = {{1, {}, 3, 5}};
    progress->preTreasureConfig.UpdatePreTreasureID();
    // These values are static and outlive a test, so they are set back to -1 both before and after
    // it.
    MainModel::availablePreTreasureLevel = MainModel::availablePreTreasureKey = -1;
  }
  ~PreTreasurePickupsTest() override { MainModel::availablePreTreasureLevel = MainModel::availablePreTreasureKey = -1; }

  // Plays a level of the first world; true when the ball could take the pickup there.
  bool Take(const std::string& pickup, int number, PlayMode mode = PlayMode::Normal) {
    MainModel::InitGameInfo(number, 0, mode);
    MainModel::levelResult->fakeLevelIndex = number;
    Ref<Object> object = Put(pickup, {0, 5});
    Steps(2);
    // A pickup that doesn't belong in this level removes itself within the two steps, which
    // empties the Ref. No ball has been put yet, so there is nothing to clear away.
    if (!object) return false;
    PutBall({0, 5});
    Steps(2);
    Destroy(ball->object);
    return !object;
  }
};

TEST_F(PreTreasurePickupsTest, AKeyCountsOnlyAfterItsChest) {
  EXPECT_TRUE(Take("pre-treasure-key", 5));
  EXPECT_EQ(MainModel::levelResult->preTreasureKey, -1);
  EXPECT_TRUE(Take("pre-treasure-chest", 3));
  EXPECT_EQ(MainModel::levelResult->preTreasureChest, 3);
  EXPECT_EQ(MainModel::availablePreTreasureLevel, -1) << "the level isn't won yet";
  GameController::CompleteLevel(false);
  EXPECT_EQ(MainModel::availablePreTreasureLevel, 3);
  EXPECT_TRUE(Take("pre-treasure-key", 5));
  EXPECT_EQ(MainModel::levelResult->preTreasureKey, 5);
  GameController::CompleteLevel(false);
  MainModel::LoadUserInfo();
  EXPECT_EQ(MainModel::availablePreTreasureKey, 5) << "the save knows it, whenever the home screen opens";
}

TEST_F(PreTreasurePickupsTest, LieOnlyWhereTheyOpenSomething) {
  EXPECT_FALSE(Take("pre-treasure-key", 6)) << "of no chest";
  EXPECT_FALSE(Take("pre-treasure-chest", 48 + 3)) << "the second round";
  EXPECT_FALSE(Take("pre-treasure-chest", 3, PlayMode::DailyChallenge));
  // The claim comes last: once the treasure of chest 3 is claimed, both its chest and its key stay
  // away, which would hide the reasons tested above.
  progress->SavePreTreasureClaimed(3);
  EXPECT_FALSE(Take("pre-treasure-chest", 3));
  EXPECT_FALSE(Take("pre-treasure-key", 5));
}

// The game's own table and levels: each chest and key lies in the level that is named for it, with its look. As one
// treasure waits at a time, its key comes before the next chest.
TEST_F(PreTreasurePickupsTest, LieInTheLevelsOfTheTable) {
  ReadJson(ReadJsonFile(ASSETS "/config/pre-treasure-config.json"), progress->preTreasureConfig);
  progress->config = {};
  ReadJson(ReadJsonFile(ASSETS "/config/game-config.json"), progress->config);
  progress->config = {};
  ReadJson(ReadJsonFile(ASSETS "/config/game-config.json"), progress->config);
  auto looks = [&](int number, const std::string& pickup, const char* look) {
    // Looks of all matches are joined, so a missing pickup gives "" and two with look 1 give "11";
    // neither equals the expected "1". A pickup without components of its own counts as look 1.
    // Level 17, for example, is read from world 1, level 5.
    std::string found;
    const Json level = ReadJsonFile(ASSETS "/levels/level-" +
                                    progress->config.worlds[number / 12].levels[number % 12].levelPath + ".json");
    for (const Json& child : level["children"]) {
      if (!child.contains("template") || child["template"] != Json(pickup)) continue;
      found += child.contains("components") ? child["components"][0][look].dump() : "1";
    }
    return found;
  };
  int last = 0;
  for (const PreTreasure& row : progress->preTreasureConfig.m_configs) {
    EXPECT_LT(last, row.fakeLevelIndexChest);
    EXPECT_LT(row.fakeLevelIndexChest, row.fakeLevelIndexKey);
    last = row.fakeLevelIndexKey;
    EXPECT_EQ(row.preTreasureID, fmt::format("{}-{}", row.fakeLevelIndexChest, row.fakeLevelIndexKey));
    EXPECT_EQ(looks(row.fakeLevelIndexChest, "pre-treasure-chest", "m_skin"), std::to_string(row.chestLevel));
    EXPECT_EQ(looks(row.fakeLevelIndexKey, "pre-treasure-key", "m_type"), std::to_string(row.chestLevel));
  }
}
