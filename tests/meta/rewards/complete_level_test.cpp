/*
 * Checks the popup at the end of a level: its star bar, its claim with or without a video, and the
 * swinging arrow of its multiplier. Numbers go into the shared model and the remote config first;
 * then Open or OpenReady builds a popup from its template and steps the game, and the tests read
 * its widgets, the coin total and the log of close events.
 */
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "meta/rewards/multiplier_bar.h"
#include "meta/rewards/popup_complete_level.h"
#include "support/ads.h"
#include "support/game.h"

struct CompleteLevelTest : GameTest {
  CompleteLevelTest() {
    // Entry 0 offers skin "2" for 10 stars, which is where the "/10" in the expected texts comes
    // from.
    progress->unlockSkinConfig.m_unlockSkinConfigData = {{0, "2", "avatar-2", 10}, {1, "3", "avatar-3", 15}};
    MainModel::InitGameInfo(4, 0, PlayMode::Normal);
    // The claim button shows these 7 coins as 35, the base of the sums expected below.
    MainModel::levelResult->coin = 7;
    MainModel::totalCoin = 1000;
    raised.Watch(MainController::closePopupEvent, "close");
  }
  // The config is static and would otherwise reach the tests that run later.
  ~CompleteLevelTest() override { RemoteConfig::popupCompleteLevelConfig = {}; }

  // With this many stars for the next skin, of which the level has just brought some.
  PopupCompleteLevel* Open(int stars, int won) {
    // The count already includes the stars just won, so the bar starts at the difference: 5 stars
    // with 3 won start at 2.
    MainModel::skinUnlockData.currentStarCollectedCount = stars;
    MainModel::levelResult->actualCollectStarCount = won;
    if (popup) Destroy(popup->object);
    popup = Instantiate(Load<Template>("popup-complete-level").Shared(), canvas)->Get<PopupCompleteLevel>();
    Steps(1);
    return popup;
  }
  void OpenReady(float multiplierAtRest = 0) {
    Open(0, 0);
    auto ready = [&] { return popup->m_buttonList[0]->interactable; };
    // The button stays locked while the bar fills. The loop after this one has no step limit and
    // compares floats exactly, so multiplierAtRest must be a value the bar really takes; 0 skips
    // it.
    for (int i = 0; i < 500 && !ready(); ++i) Steps(1);
    while (multiplierAtRest > 0 && popup->m_rewardMultiplier->GetCurrentMultiplier() != multiplierAtRest) Steps(1);
  }
  std::string Ladder() const {
    const Object* ladder = popup->object->Find("panel/rows/ladder");
    if (!ladder->Active()) return "none";
    return ladder->Find("bar/text")->Get<TextView>()->text + (ladder->Find("card/light")->Active() ? " full" : "");
  }

  AskedAds* ads = AskedAds::Make();
  Object* canvas = NewObject("canvas")->Add<Canvas>()->object;
  Ref<PopupCompleteLevel> popup;
  RaiseLog raised;
};

TEST_F(CompleteLevelTest, TheLevelsStarsFillTheBarToTheNextSkin) {
  struct Row {
    int skin, stars, won;
    bool shown;
    const char *before, *after;
    int nextSkin, left;
  };
  // In the third row 12 - 3 starts the bar at 9, it stops at 10, and the 2 stars left over count
  // towards entry 1. With the ladder switched off, or no next skin (-1), it is hidden and the
  // stars stay as they were.
  for (const Row& row : {Row{0, 5, 3, true, "2/10", "5/10", 0, 5},
                         {0, 5, 0, true, "5/10", "5/10", 0, 5},
                         {0, 12, 3, true, "9/10", "10/10 full", 1, 2},
                         {0, 5, 3, false, "none", "none", 0, 5},
                         {-1, 5, 3, true, "none", "none", -1, 5}}) {
    RemoteConfig::popupCompleteLevelConfig.showNewSkin = row.shown;
    MainModel::skinUnlockData.currentSkinUnlockId = row.skin;
    if (row.stars >= 10) MainModel::BuySkin("2");  // as the level did
    Open(row.stars, row.won);
    EXPECT_EQ(Ladder(), row.before);
    EXPECT_FALSE(popup->m_buttonList[0]->interactable);
    RunSeconds(6);
    EXPECT_EQ(Ladder(), row.after);
    EXPECT_TRUE(popup->m_buttonList[0]->interactable);
    EXPECT_EQ(MainModel::skinUnlockData.currentSkinUnlockId, row.nextSkin);
    EXPECT_EQ(MainModel::skinUnlockData.currentStarCollectedCount, row.left);
  }
}

TEST_F(CompleteLevelTest, ASkinIsGivenOnceThoughTheNextLevelBeginsWithoutThePopup) {
  RemoteConfig::popupCompleteLevelConfig.showCompleteLevel = 1;
  MainModel::unlockSkins = {"1"};
  // Entry 0 with 8 stars: 3 more make 11, which gives skin "2", puts it on and leaves 1. The next
  // 3 make 4 towards entry 1 and don't put "2" on again.
  MainModel::skinUnlockData = CompleteLevelSkinUnlockData("0;8");
  MainModel::UpdateTotalStar(3);
  EXPECT_EQ(MainModel::currentSkin(), "2");
  MainController::SelectSkin("1");
  MainModel::UpdateTotalStar(3);
  EXPECT_EQ(MainModel::currentSkin(), "1");
  EXPECT_EQ(Join(MainModel::unlockSkins, ","), "1,2");
  EXPECT_EQ(MainModel::skinUnlockData.ToString(), "1;4");
}

TEST_F(CompleteLevelTest, AVideoPaysWhatTheArrowPromised) {
  struct Row {
    std::vector<float> multipliers;
    float below;
    const char* promised;
    int paid;
  };
  // A video adds only what exceeds the 35 of the plain claim: 35 * 3 = 105 pays 70. 35 * 1.5 =
  // 52.5 is promised as 50 and pays 15. An empty list still offers a 5.
  for (const Row& row : {Row{{}, 5, "175", 140},
                         {{2, 3, 4, 5}, 3, "105", 70},
                         {{2, 3, 4, 5}, 2, "70", 35},
                         {{1.5f, 3, 4, 5}, 1.5f, "50", 15}}) {
    RemoteConfig::popupCompleteLevelConfig.multiplierValue = row.multipliers;
    OpenReady(row.below);
    Steps(1);
    EXPECT_EQ(popup->m_adClaimButtonLabel->text, row.promised);
    EXPECT_EQ(popup->m_claimButtonLabel->text, "35");
    const int before = MainModel::totalCoin;
    popup->OnClaim(true);
    popup->OnClaim(false);  // the choice is made
    // The popup must not close before the video has paid.
    EXPECT_EQ(raised.Take(), "");
    ads->Pay();
    EXPECT_EQ(MainModel::totalCoin - before, row.paid);
    EXPECT_EQ(raised.Take(), "close CompleteLevel\n");
  }
}

TEST_F(CompleteLevelTest, WithoutAVideoTheCoinsStayAsTheyAre) {
  for (bool video : {false, true}) {
    if (video) AdsManager::api = NewObject("ads")->Add<AdsManager>();  // there is never one
    OpenReady();
    popup->OnClaim(video);
    // This second claim is ignored, so the log holds a single close.
    popup->OnClaim(true);
    EXPECT_EQ(MainModel::totalCoin, 1000);
    EXPECT_EQ(raised.Take(), "close CompleteLevel\n");
  }
}

TEST_F(CompleteLevelTest, TheArrowSwingsToBothEnds) {
  OpenReady();
  auto& arrow = *popup->m_rewardMultiplier->m_arrow;
  const float end = popup->m_rewardMultiplier->m_multiplierContainer->ActualSize().x / 2;
  // A full swing takes four seconds. Positions count from the middle, so half the container's
  // width is an end.
  for (float x : {end, 0.0f, -end, 0.0f, end}) {
    RunSeconds(1);
    EXPECT_NEAR(arrow.Anchored().x, x, end / 8);
  }
}
