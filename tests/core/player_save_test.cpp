/*
 * Checks what the player's save holds at a first start, after a reload and when records are
 * damaged, and how stars advance the daily challenge and the skin ladder. MainModel keeps the
 * state in static members and Store the saved texts and numbers, so the tests change one side and
 * look at the other.
 */
#include "core/main_model.h"
#include "support/game.h"

struct PlayerSaveTest : GameTest {};

TEST_F(PlayerSaveTest, AFirstStartWritesEveryKeyWithItsDefault) {
  // The fallback 99 is none of the defaults, so a match proves that the key was written.
  for (auto [key, value] : std::vector<std::pair<const char*, int>>{
           {"user-heart", 3}, {"spin-quantity", 1}, {"available-pre-treasure", -1}})
    EXPECT_EQ(Store::GetInt(key, 99), value) << key;
  for (auto [key, value] : std::vector<std::pair<const char*, const char*>>{{"current-skin", "1"},
                                                                            {"unlock-skins", "1"},
                                                                            {"intro-world-target", "-1"},
                                                                            {"got-unique-skins", "-1"},
                                                                            {"skin-bundle-save-data", "0;0;False"}})
    EXPECT_EQ(Store::GetText(key, "absent"), value) << key;
  EXPECT_FALSE(Store::Has("daily-challenge-data"));
}

TEST_F(PlayerSaveTest, ComesBackAsItWas) {
  MainModel::UpdateTotalCoin(120);
  MainModel::BuySkin("7");
  MainModel::SetCurrentSkin("7");
  // One spin is there at the start, and the count stops at 0 instead of going to -4.
  MainModel::UpdateSpin(-5);
  // Spoils the model on purpose, so that the right values below can only come from the save.
  MainModel::totalCoin = MainModel::spinQuatity = 77;
  MainModel::unlockSkins.clear();
  MainModel::LoadUserInfo();
  EXPECT_EQ(MainModel::totalCoin, 120);
  EXPECT_EQ(MainModel::currentSkin(), "7");
  EXPECT_EQ(MainModel::unlockSkins, (MainModel::Texts{"1", "7"}));
  EXPECT_EQ(MainModel::spinQuatity, 0);
}

TEST_F(PlayerSaveTest, NothingIsSavedBeforeTheSaveWasRead) {
  MainModel::UpdateTotalCoin(120);
  // While this is false SaveAllInfo writes nothing, or the empty model would replace the 120
  // coins.
  MainModel::configLoaded = false;
  MainModel::totalCoin = 0;
  MainModel::SaveAllInfo();
  EXPECT_EQ(Store::GetInt("user-coin"), 120);
}

TEST_F(PlayerSaveTest, DamagedRecordsDoNotStopTheStart) {
  Store::SetText("daily-challenge-data", "6;x;1");
  // One unreadable field does not stop the load, and the count comes back as 0.
  Store::SetText("skin-bundle-save-data", "a;0;maybe");
  Store::SetText("skin-unlock-data", "12;4");  // no such step on the ladder
  MainModel::LoadUserInfo();
  EXPECT_FALSE(MainModel::dailyChallengeInfo);
  EXPECT_EQ(MainModel::skinBundleSaveData.adWatchCount, 0);
  EXPECT_EQ(MainModel::skinUnlockData.currentSkinUnlockId, -1);
}

TEST_F(PlayerSaveTest, ADailyChallengeKeepsTwelveStarsAndItsStart) {
  DailyChallengeInfo challenge(6);
  // Five stars are held to three, and the lower result afterwards changes nothing.
  challenge.UpdateStarCollected(3, 5);
  challenge.UpdateStarCollected(3, 1);
  // One step more than there are levels; the count stays at 12.
  for (int i = 0; i < 13; ++i) challenge.ProgressLevel();
  DailyChallengeInfo back(challenge.ToString());
  EXPECT_EQ(back.ToString(), challenge.ToString());
  EXPECT_EQ(back.GetStarLevel(3), 3);
  EXPECT_EQ(back.m_currentLevel, 12);
  EXPECT_TRUE(back.RewardAvailable());
  EXPECT_EQ(DailyChallengeInfo("6;3;1;0;3,2").TotalStars(), 5);  // a short list
}

TEST_F(PlayerSaveTest, StarsClimbTheSkinLadder) {
  RemoteConfig::popupCompleteLevelConfig.showCompleteLevel = 1;
  // Each row is a step, its skin and its price in stars. Skin 1 is owned from the first start.
  progress->unlockSkinConfig.m_unlockSkinConfigData = {{0, "20", "", 10}, {1, "1", "", 5}, {2, "21", "", 15}};
  MainModel::skinUnlockData = CompleteLevelSkinUnlockData("0;8");
  // 8 + 3 = 11 stars pay for the first step at 10, and 1 is left for the step that comes next.
  MainModel::UpdateTotalStar(3);
  EXPECT_EQ(MainModel::currentSkin(), "20");
  MainModel::skinUnlockData.ProgressUnlockSkin();
  EXPECT_EQ(MainModel::skinUnlockData.ToString(), "2;1");  // the owned step is passed over, the surplus kept
  // Static as well, so it is put back for the tests that follow.
  RemoteConfig::popupCompleteLevelConfig = {};
}
