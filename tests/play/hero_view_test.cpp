/*
 * Plays deaths, revivals, the level's door, the big form and boosts on the game's own ball. Tests
 * put the ball in, act through GameController as the rest of the game would, and look again after
 * set times, because a death or a finish runs through several timed stages. Several of them break
 * in between two stages, by leaving the level, removing a carrier or dying, to see that what was
 * under way still ends properly.
 */
#include "core/game_controller.h"
#include "core/level_types.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "play/hero/object_followable.h"
#include "play/hero/passive_skills.h"
#include "play/hero/player_movement.h"
#include "play/hero/player_view.h"
#include "support/game.h"

// The game's own ball in a running level, on a long floor.
class HeroViewTest : public GameTest {
 protected:
  HeroViewTest() {
    // MainModel's values are static, so those the tests depend on are set here anew.
    MainModel::levelFreeLive = -1;
    MainModel::m_currentSkin = "1";
    MainModel::m_trySkin = "";
    MainModel::totalHeart = 2;
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    // Both skins bring a free life; "148" brings a coin bonus as well, so it has two skills to
    // show.
    progress->uniqueSkinConfig.configs = {{"55", {BoosterType::FreeLive}},
                                          {"148", {BoosterType::FreeLive, BoosterType::BonusCoin}}};
    level = NewObject("level");
    Ground({0, 0}, {400, 2}, level);
    RunSeconds(2);  // a hit in the first moments counts as a second one
  }

  // The skin is set before the ball is made, so that the ball starts out with it. The three
  // pointers belong to the newest ball and must not be used between its destruction and the next
  // call.
  void PutBall(const std::string& skin = "1") {
    MainModel::m_currentSkin = skin;
    ball = Instantiate(Load<Template>("ball").Shared(), Vec3(0, 0.5f, 0), level);
    view = ball->Get<PlayerView>();
    movement = ball->Get<PlayerMovement>();
    Steps(5);
  }
  // Asks the movement, not the view. During a death the view's own isDead is set at once, while
  // the ball is expected to be stopped later.
  bool Stopped() const { return movement->isDead(); }

  // What the camera and the heart's flight do after a death with a checkpoint.
  void AnswerRevival() {
    // Does both parts immediately, heart before revival. It listens through the view, so it has to
    // come after PutBall.
    GameController::updateRevivalCameraEvent.Listen(view, [](Vec3) {
      GameController::BuffHeart();
      GameController::DoRevival();
    });
  }

  Object* level;
  Object* ball = nullptr;
  PlayerView* view = nullptr;
  PlayerMovement* movement = nullptr;
};

TEST_F(HeroViewTest, AHitBlinksAndADeathLeadsBackToTheCheckpoint) {
  PutBall();
  AnswerRevival();
  GameController::SavePoint({7, 3});

  GameController::UpdateHealth(-1);
  EXPECT_FALSE(view->m_spine->visible);
  RunSeconds(1);
  EXPECT_TRUE(view->m_spine->visible);
  EXPECT_FALSE(Stopped());

  // Keeps the second blow well apart from the first, so that it is not taken as part of the same
  // hit.
  RunSeconds(2);
  GameController::UpdateHealth(-kFullHealth);
  EXPECT_TRUE(view->isDead());
  // This is the middle of the death: the ball is hidden and stopped, but the heart is not yet
  // paid. One second later the ball is back at the checkpoint with full health and one heart less.
  RunSeconds(1.5f);
  EXPECT_TRUE(Stopped());
  EXPECT_FALSE(view->m_spine->visible);
  EXPECT_EQ(MainModel::totalHeart, 2) << "paid before the death was over";

  RunSeconds(1);
  EXPECT_EQ(MainModel::totalHeart, 1);
  EXPECT_EQ(MainModel::gameInfo->health, kFullHealth);
  EXPECT_NEAR(ball->Position().x, 7, 0.1f);
  EXPECT_TRUE(view->m_spine->visible);
  EXPECT_FALSE(Stopped());
  EXPECT_FALSE(view->isDead());
}

TEST_F(HeroViewTest, ADeathOnACarrierThatGoesStillLeadsToTheRevival) {
  PutBall();
  AnswerRevival();
  GameController::SavePoint({7, 3});
  Object* carrier = NewObject("carrier", level);
  movement->SetParent(carrier);
  GameController::UpdateHealth(-kFullHealth);
  // The ball moves off the carrier first, or it would be destroyed along with it. The death began
  // on the carrier and has to go on without it.
  movement->SetParent(level);
  Destroy(carrier);
  RunSeconds(2.5f);
  EXPECT_FALSE(view->isDead());
}

TEST_F(HeroViewTest, AFreeLifeIsSpentOnceWhereverItsHeartFollows) {
  PutBall("55");
  AnswerRevival();
  GameController::SavePoint({7, 3});
  ASSERT_EQ(MainModel::freeLiveIngame, 1);
  auto* heart = FindFirst<PassiveSkillHeart>();
  // Puts a key in front of the heart, so code that takes the first follower for the heart would
  // fail here.
  movement->RemoveFollowingObject(heart);  // something else came first
  movement->AddFollowingObject(NewObject("key", level)->Add<ObjectFollowable>());
  movement->AddFollowingObject(heart);

  GameController::UpdateHealth(-kFullHealth);
  // An ordinary death is over after 2.5 seconds; with a free life the ball is still stopped then
  // and is back by 4.5.
  RunSeconds(2.5f);
  EXPECT_TRUE(Stopped()) << "the heart breaks first";
  RunSeconds(2);
  EXPECT_FALSE(Stopped());
  EXPECT_TRUE(view->m_spine->visible);
  EXPECT_EQ(MainModel::totalHeart, 2);
  EXPECT_EQ(MainModel::freeLiveIngame, 0);
  EXPECT_EQ(FindFirst<PassiveSkillHeart>(), nullptr);
  // The key still follows, so just the heart has been taken from the list.
  EXPECT_EQ(movement->GetAllFollowingObject().size(), 1u);

  GameController::UpdateHealth(-kFullHealth);
  RunSeconds(2.5f);
  EXPECT_EQ(MainModel::totalHeart, 1) << "the second death costs a heart";
}

TEST_F(HeroViewTest, TheDoorTakesTheBallInAndCompletesTheLevelOnce) {
  PutBall();
  RaiseLog log;
  log.Watch(GameController::quitEvent, "quit");
  // The shared pointer keeps this level's result readable after the quit has put another in its
  // place.
  auto result = MainModel::levelResult;  // the next level has its own
  GameController::Finish({2, 0.5f}, {3, 0.5f});
  // At 0.9 seconds the ball has reached the second point but the level is not yet over. At 1.9 it
  // has shrunk to nothing and the quit has been raised exactly once.
  RunSeconds(0.9f);
  EXPECT_EQ(log.Take(), "");
  EXPECT_NEAR(ball->Position().x, 3, 0.01f);
  RunSeconds(1);
  EXPECT_EQ(ball->Scale().x, 0);
  EXPECT_TRUE(result->isComplete);
  EXPECT_EQ(log.Take(), "quit Continue 0\n");
}

TEST_F(HeroViewTest, WhoLeavesWhileTheBallIsInTheDoorHasNotCompletedTheLevel) {
  struct Row {
    const char* way;
    void (*leave)();
  };
  // Lambdas without captures convert to the plain function pointer in Row. The first entry names
  // the type so that the list can be deduced.
  for (auto [way, leave] : {Row{"home", [] { GameController::QuitLevel(); }},
                            {"again", [] { GameController::ReplayGame(true); }},
                            {"restart", [] { GameController::Quit(QuitGameReason::Restart, false); }}}) {
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    PutBall();
    GameController::Finish({2, 0.5f}, {3, 0.5f});
    RunSeconds(0.7f);
    leave();
    // A finish that arrives after leaving must not complete the level, nor may the one that was
    // already under way.
    GameController::Finish({2, 0.5f}, {3, 0.5f});  // it rolls on while the curtain closes
    RunSeconds(2);
    // Leaving may have cleared the result, so a null one counts as not completed.
    EXPECT_TRUE(!MainModel::levelResult || !MainModel::levelResult->isComplete) << way;
    EXPECT_EQ(progress->fakeMapLevel(), 0) << way;
    Destroy(ball);
    Steps(1);
  }
}

TEST_F(HeroViewTest, ARevivalUnderWayEndsWithTheLevel) {
  PutBall();
  GameController::UpdateHealth(-kFullHealth);
  RunSeconds(3);
  GameController::Quit(QuitGameReason::Replay, true);
  // This ball has no AnswerRevival, so the revival comes by hand, after the quit. It must leave
  // the ball stopped.
  GameController::DoRevival();  // its heart was already flying
  EXPECT_TRUE(Stopped());
}

TEST_F(HeroViewTest, NoRevivalIsOfferedToWhoLeftDuringADeath) {
  RaiseLog log;
  log.Watch(MainController::openPopupEvent, "popup");
  // With no hearts left, a death could end in the offer of a revival. Both moments lie before such
  // an offer, and the three seconds after leaving must stay without a popup.
  for (float seconds : {0.1f, 1.2f}) {  // while the ball bursts, and in the pause after it
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    MainModel::totalHeart = 0;
    PutBall();
    GameController::UpdateHealth(-kFullHealth);
    RunSeconds(seconds);
    GameController::QuitLevel();
    RunSeconds(3);
    EXPECT_EQ(log.Take(), "") << seconds;
    Destroy(ball);
    Steps(1);
  }
}

TEST_F(HeroViewTest, TheBigFormLastsWholeSecondsAndDiesWithTheBall) {
  PutBall();
  float speed = movement->moveSpeed();
  GameController::EatZazErorObject(2.5f, "", "", false);
  // The 2.5 seconds are rounded up to 3: the ball is still big at 2.9 and small again by 3.7.
  RunSeconds(2.9f);
  EXPECT_TRUE(view->ZazEror());
  EXPECT_NEAR(ball->Scale().x, 4, 0.01f);
  EXPECT_EQ(movement->moveSpeed(), 2 * speed);
  RunSeconds(0.8f);
  EXPECT_FALSE(view->ZazEror());
  EXPECT_NEAR(ball->Scale().x, 1, 0.01f);
  EXPECT_EQ(movement->moveSpeed(), speed);

  // Eaten again while shrinking, it is as fast as ever.
  GameController::EatZazErorObject(1, "", "", false);
  // The one second is over and the ball is shrinking. The speed must again be exactly twice the
  // normal one, not twice what it was at that moment.
  RunSeconds(1.2f);
  GameController::EatZazErorObject(5, "", "", false);
  RunSeconds(1.5f);
  EXPECT_EQ(movement->moveSpeed(), 2 * speed);
  EXPECT_EQ(movement->playerRigidbody->Type(), BodyType::Dynamic);

  // About 3.5 of the 5 seconds are left. The death ends the big form but keeps the rest, which
  // input coming back then resumes.
  GameController::UpdateHealth(-kFullHealth);
  RunSeconds(1.5f);
  EXPECT_FALSE(view->ZazEror());
  EXPECT_NEAR(ball->Scale().x, 1, 0.01f);

  GameController::ActiveInput(true);  // as the revival does
  EXPECT_TRUE(view->ZazEror()) << "the seconds left come back";
}

TEST_F(HeroViewTest, ABossFightBeginsWithAndWithoutBoughtItems) {
  PutBall();
  int ready = 0;
  GameController::bossReadyEvent.Listen(view, [&] { ++ready; });
  GameController::BoostItem();
  // Without items there is nothing to show, so the boss is ready within the call itself.
  EXPECT_EQ(ready, 1);

  GameController::UseBoostItem(std::make_shared<BoostDamageItem>());
  GameController::UseBoostItem(std::make_shared<BoostHealthItem>());
  GameController::BoostItem();
  // Two items hold the boss back for between 4.8 and 5.2 seconds.
  RunSeconds(4.8f);
  EXPECT_EQ(ready, 1);
  RunSeconds(0.4f);
  EXPECT_EQ(ready, 2);

  AnswerRevival();
  GameController::SavePoint({7, 3});
  GameController::UseBoostItem(std::make_shared<BoostDamageItem>());
  GameController::BoostItem();
  // The death falls into the time the single item is being shown. The ready event must still come,
  // once.
  RunSeconds(1);
  GameController::UpdateHealth(-kFullHealth);
  RunSeconds(4);
  EXPECT_EQ(ready, 3) << "a death while they are shown leaves the boss waiting";
}

TEST_F(HeroViewTest, SkillsShowOneIconAndGiveOneLifeALevel) {
  PutBall("148");
  EXPECT_TRUE(MainModel::hasBonusLevelCoin);
  // Two skills, yet the one icon is the coin bonus's crown; changing to "55" takes it away and
  // still leaves a single heart.
  EXPECT_EQ(FindObject("skill-icon")->Get<FigureView>()->ClipOn(0), "crown");
  MainController::changeSkinEvent("148", "55");
  Steps(1);
  EXPECT_EQ(FindObject("skill-icon"), nullptr);
  EXPECT_EQ(FindAll<PassiveSkillHeart>().size(), 1u);
}

TEST_F(HeroViewTest, TheGamesBallNamesOnlyWhatExists) {
  // Empties the log before the ball is made, so that lines written while it is created count as
  // well.
  TakeLog();
  PutBall();
  GameController::EatItem();
  GameController::SwapSkin("2");
  movement->jumpEvent();
  RunSeconds(2);
  EXPECT_EQ(TakeLog(), "");
}
