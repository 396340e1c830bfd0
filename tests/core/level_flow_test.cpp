/*
 * Follows a level from its start to its end: hits, stars, death, win, skip and leaving. Play makes
 * the record of a level in MainModel, calls to GameController change it, and the events raised are
 * gathered as text and compared together with the model. MainModel and the controllers are static,
 * so what one level leaves behind can reach the next, and several tests are about just that.
 */
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "support/ads.h"
#include "support/game.h"

struct LevelFlowTest : GameTest {
  // Takes the level first and then the world, while Reach takes the world first.
  void Play(int level, int world, PlayMode mode = PlayMode::Normal) {
    MainModel::InitGameInfo(level, world, mode);
    MainModel::levelResult->fakeLevelIndex = MainModel::gameInfo->FakeLevel();  // as the level loader does
  }
  // Take hands out the events raised since the last Take, one to a line and in their order.
  RaiseLog raised;
};

TEST_F(LevelFlowTest, HitsWithinTheImmunityCountOnce) {
  struct Row {
    PlayMode mode;
    float between;
    int left;
  };
  // Health starts at 3. The second hit counts after 0.6 s but not after 0.3 s; in red-blue levels
  // it counts after 1.1 s but not yet after 0.8 s.
  for (auto [mode, between, left] : std::vector<Row>{{PlayMode::Normal, 0.3f, 2},
                                                     {PlayMode::Normal, 0.6f, 1},
                                                     {PlayMode::RedBlue, 0.8f, 2},
                                                     {PlayMode::RedBlue, 1.1f, 1}}) {
    // Longer than either immunity, so the last hit of one row can't swallow the first of the next.
    RunSeconds(2);
    Play(0, 0, mode);
    GameController::UpdateHealth(-1);
    RunSeconds(between);
    GameController::UpdateHealth(-1);
    EXPECT_EQ(MainModel::gameInfo->health, left) << EnumName(mode) << " " << between;
  }
}

TEST_F(LevelFlowTest, OnlyABoughtBoostLeadsAboveThree) {
  RunSeconds(2);
  Play(0, 0);
  raised.Watch(GameController::updateHealthEvent, "health");
  raised.Watch(GameController::ballHurtEvent, "hurt");
  auto boost = std::make_shared<BoostHealthItem>();
  boost->ratio = 2;
  GameController::ActiveBoostItem(boost);  // the offer alone
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  GameController::UseBoostItem(boost);
  // From 6: a hit leaves 5, healing by 1 leaves it at 5 because it is above three, -3 gives 2, +3
  // stops at 3, and -4 gives -1. The last +3 raises no event. The number after "hurt" is 1 for the
  // deadly blow.
  for (int change : {-1, 1, -3, 3, -4, 3}) {  // the dead are not healed
    GameController::UpdateHealth(change);
    // Lets the immunity run out, or the next hit would not count.
    RunSeconds(1);
  }
  EXPECT_EQ(raised.Take(), "health 6\nhealth 5\nhurt 0\nhealth 5\nhealth 2\nhurt 0\nhealth 3\nhealth -1\nhurt 1\n");
}

TEST_F(LevelFlowTest, SeveralStarsAreCountedDownOneByOne) {
  Play(0, 0);
  MainModel::levelResult->maxPoint = 3;
  raised.Watch(GameController::updatePointEvent, "left");
  // The first star is told at once and the other two follow 0.2 s apart, so both have come after
  // 0.5 s. The result holds all three from the start.
  GameController::UpdatePoint(3, {}, 0, 0.2f);
  EXPECT_EQ(raised.Take(), "left 2 some 0\n");
  EXPECT_EQ(MainModel::levelResult->point, 3);
  RunSeconds(0.5f);
  EXPECT_EQ(raised.Take(), "left 1 some 0\nleft 0 some 0\n");
}

TEST_F(LevelFlowTest, ADeathSpendsWhatThePlayerHas) {
  raised.Watch(MainController::openPopupEvent, "popup");
  raised.Watch(GameController::quitEvent, "quit");
  raised.Watch(GameController::updateRevivalCameraEvent, "revival");
  struct Row {
    const char* what;
    PlayMode mode;
    int hearts, freeLife;
    bool checkpoint;
    const char* expected;
    int heartsLeft;
  };
  // A free life goes before a heart. A heart is spent with or without a checkpoint, but without
  // one the level starts over instead of reviving the hero. With neither, the popup depends on the
  // mode.
  for (auto& row : std::vector<Row>{{"a heart", PlayMode::Normal, 2, 0, true, "revival …\n", 1},
                                    {"no checkpoint", PlayMode::Normal, 2, 0, false, "quit AutoReplay 0\n", 1},
                                    {"a free life", PlayMode::Normal, 2, 1, true, "revival …\n", 2},
                                    {"nothing", PlayMode::Normal, 0, 0, true, "popup Revive 1\n", 0},
                                    {"nothing", PlayMode::RedBlue, 0, 0, true, "popup ReviveRedBlue 1\n", 0},
                                    {"nothing", PlayMode::Bonus, 0, 0, false, "popup LevelBonusFail 1\n", 0}}) {
    Play(0, 0, row.mode);
    MainModel::totalHeart = row.hearts;
    MainModel::freeLiveIngame = row.freeLife;
    // Set after Play has made the new record; the checkpoint of the row before must not count for
    // this one.
    if (row.checkpoint) GameController::SavePoint({1, 2});
    GameController::RestartLevel();
    EXPECT_EQ(raised.Take(), row.expected) << row.what << " in " << EnumName(row.mode);
    EXPECT_EQ(MainModel::totalHeart, row.heartsLeft) << row.what;
  }
}

TEST_F(LevelFlowTest, ALevelIsCreditedOnce) {
  Reach(0, 5);
  progress->SavePoint(0, 5, 1);
  Play(5, 0);
  raised.Watch(GameController::quitEvent, "quit");
  MainModel::hasBonusLevelCoin = true;
  MainModel::gameInfo->levelCoin = 7;
  MainModel::levelResult->point = 3;
  GameController::CompleteLevel(false);
  // The second call must add nothing: one quit event, and coins, stars and progress as after a
  // single win.
  GameController::CompleteLevel(false);
  EXPECT_EQ(raised.Take(), "quit Win 0\n");
  EXPECT_EQ(MainModel::totalCoin, 45);
  // Three stars now against a saved best of one add two.
  EXPECT_EQ(MainModel::totalStar, 2);
  EXPECT_EQ(progress->mapLevel, 6);

  Play(4, 0, PlayMode::Premium);
  MainModel::levelResult->point = 3;
  GameController::CompleteLevel(false);
  // A premium level adds nothing to the total, whatever was collected in it.
  EXPECT_EQ(MainModel::totalStar, 2);
  EXPECT_EQ(MainModel::levelResult->actualCollectStarCount, 0) << "the ladder to the next skin shows these";
}

TEST_F(LevelFlowTest, WhereAWonLevelLeads) {
  // 12 is a global level number: with ten levels in the first world it means level 2 of world 1,
  // which is played further down.
  progress->config.m_bonusLevelLevels = {{1, 12, "bonus-1"}};
  progress->config.Init();
  raised.Watch(GameController::quitEvent, "quit");
  struct Row {
    int reached, level;
    const char* expected;
    PlayMode next;
  };
  // The second level goes straight on when it is the one reached, but leads home when the player
  // is already further. The sixth leads home even when it is the one reached.
  for (auto [reached, level, expected, next] : std::vector<Row>{{1, 1, "quit Continue 0\n", PlayMode::Normal},
                                                                {3, 1, "quit Win 0\n", PlayMode::Normal},
                                                                {5, 5, "quit Win 0\n", PlayMode::Normal}}) {
    Reach(0, reached);
    Play(level, 0);
    GameController::CompleteLevel(false);
    EXPECT_EQ(raised.Take(), expected) << level;
  }
  Reach(1, 2);
  Play(2, 1);
  GameController::CompleteLevel(false);
  EXPECT_EQ(raised.Take(), "quit SkipToBonus 1\n");
  EXPECT_EQ(MainModel::gameInfo->playMode, PlayMode::Bonus);
  // The record is already that of the bonus level, so this call completes the bonus level and not
  // the one before it again.
  GameController::CompleteLevel(false);
  EXPECT_EQ(raised.Take(), "quit Win 0\n");

  // Other modes have levels of the same numbers. Theirs lead home.
  for (PlayMode mode : {PlayMode::Premium, PlayMode::Ramadan, PlayMode::RedBlue, PlayMode::StickFight,
                        PlayMode::PremiumMode, PlayMode::DailyChallenge, PlayMode::Survival})
    for (auto [world, level] : {std::pair{1, 2}, {0, 0}}) {
      Reach(world, level);
      Play(level, world, mode);
      // Rules out that the way home is due to a replay.
      MainModel::levelResult->isReplay = false;
      GameController::CompleteLevel(false);
      EXPECT_EQ(raised.Take(), "quit Win 0\n") << EnumName(mode) << level;
    }
}

TEST_F(LevelFlowTest, ASkinsCoinBonusEndsWithItsLevel) {
  Play(0, 0, PlayMode::StickFight);
  MainModel::hasBonusLevelCoin = true;  // from a ball's level before
  // Has to drop the bonus, so that ten coins are worth the plain 50.
  GameController::Init();
  EXPECT_EQ(LevelCoinWorth(10), 50);
}

TEST_F(LevelFlowTest, ABlowWhileTheLastLevelClosesDoesntCountInTheNext) {
  RunSeconds(2);
  Play(0, 0);
  GameController::ReplayGame(false);  // the next record is made while the hero still stands in the old level
  // The blow hits the record of the next level, and Init has to bring it back to full health.
  GameController::UpdateHealth(-kFullHealth);
  GameController::Init();
  EXPECT_EQ(MainModel::gameInfo->health, kFullHealth);
}

TEST_F(LevelFlowTest, ABossReachedWhileTheLastLevelClosesDoesntHoldTheControlsOfTheNext) {
  Play(0, 0);
  GameController::ReplayGame(false);
  // Comes after ReplayGame, so it marks the new level as one with a boss until Init clears that.
  GameController::BossAppear();
  GameController::Init();
  bool active = false;
  // Listens only after Init, so that nothing but ReleaseInput can set the flag.
  GameController::activeInputEvent.Listen(progress, [&active](bool now) { active = now; });
  GameController::ReleaseInput();  // as a video does
  EXPECT_TRUE(active);
}

TEST_F(LevelFlowTest, TheFormerHeroStaysInTheModelDuringTheChange) {
  MainModel::currentPlayer = PlayerType::Red;
  PlayerType seen{};
  // The event comes before the model changes, so a listener can still read there whom the new hero
  // replaces.
  GameController::changePlayerEvent.Listen(progress, [&](PlayerType, Object*) { seen = MainModel::currentPlayer; });
  GameController::ChangePlayer(PlayerType::Blue, nullptr);
  EXPECT_EQ(seen, PlayerType::Red);
  EXPECT_EQ(MainModel::currentPlayer, PlayerType::Blue);
}

TEST_F(LevelFlowTest, WhereASkippedLevelLeads) {
  progress->config.m_bonusLevelLevels = {{1, 12, "bonus-1"}};
  progress->config.Init();
  raised.Watch(GameController::quitEvent, "quit");
  struct Row {
    PlayMode mode;
    int level, world, dailyLevel;
    const char* expected;
    PlayMode next;
    int nextLevel;
  };
  // Level 2 of world 1 is global level 12, where the bonus row applies. Skipping a red-blue level
  // leads to the campaign level reached, without advancing it. A skipped bonus level raises two
  // events and stays in its mode. The last of the twelve daily levels has no next one and leads
  // home.
  for (auto& row : std::vector<Row>{
           {PlayMode::Normal, 4, 0, 0, "quit Skip 1\n", PlayMode::Normal, 5},
           {PlayMode::Normal, 2, 1, 0, "quit SkipToBonus 1\n", PlayMode::Bonus, 2},
           {PlayMode::RedBlue, 2, 1, 0, "quit Skip 1\n", PlayMode::Normal, 2},
           {PlayMode::Bonus, 2, 1, 0, "quit Win 0\nquit Skip 1\n", PlayMode::Bonus, 2},
           {PlayMode::DailyChallenge, 3, 0, 3, "quit Skip 1\n", PlayMode::DailyChallenge, 4},
           {PlayMode::DailyChallenge, 11, 0, 11, "quit Win 0\n", PlayMode::DailyChallenge, 11},
       }) {
    Reach(row.world, row.level);
    MainModel::dailyChallengeInfo.emplace(row.world);
    // In the daily challenge the next level is counted from here, not from the campaign.
    MainModel::dailyChallengeInfo->m_currentLevel = row.dailyLevel;
    Play(row.level, row.world, row.mode);
    GameController::SkipLevel();
    EXPECT_EQ(raised.Take(), row.expected) << EnumName(row.mode) << row.level;
    EXPECT_EQ(MainModel::gameInfo->playMode, row.next) << EnumName(row.mode) << row.level;
    EXPECT_EQ(MainModel::gameInfo->level, row.nextLevel) << EnumName(row.mode) << row.level;
  }
}

TEST_F(LevelFlowTest, AVideoForASkipThatEndsAfterThePlayerLeftChangesNothing) {
  Play(4, 0);
  GameController::QuitLevel();
  // Watched from after the quit, so the log would show just what the late skip raises.
  raised.Watch(GameController::quitEvent, "quit");
  GameController::SkipLevel();
  EXPECT_EQ(raised.Take(), "");
}

TEST_F(LevelFlowTest, ACaptiveWhoIsFreeAfterThePlayerLeftChangesNothing) {
  Play(4, 0);
  GameController::QuitLevel();
  // The late calls have to get through without a level, and the purchase must not reach its
  // listeners.
  raised.Watch(GameController::buySkinIngameEvent, "skin");
  GameController::BuySkinIngame("9", {});
  GameController::SaveBall(9);
  GameController::AllowKeepSkin(9, 1);
  EXPECT_EQ(raised.Take(), "");
}

TEST_F(LevelFlowTest, WhichInterstitialComesBeforeALevel) {
  auto* ads = AskedAds::Make();
  struct Row {
    bool retry, showInterWin;
    const char* expected;
  };
  // A retry brings the same advertisement either way; the setting takes away only the one before a
  // fresh start.
  for (auto [retry, showInterWin, expected] : std::vector<Row>{{true, false, "INTERSTITIAL_LOSE"},
                                                               {true, true, "INTERSTITIAL_LOSE"},
                                                               {false, false, "INTERSTITIAL_PLAY"},
                                                               {false, true, ""}}) {
    RemoteConfig::showInterWin = showInterWin;
    MainController::TransitionSceneGame(retry);
    EXPECT_EQ(ads->Take(), expected);
  }
  // The setting is static and the last row left it on, which later tests would see.
  RemoteConfig::showInterWin = false;
}
