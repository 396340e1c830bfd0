/*
 * Tests the doors that end a level, the checkpoints and the things the ball picks up. Each test
 * places its objects away from the ball, waits a few steps, and then moves the ball onto them. A
 * good part of the checks is about what happens the second time, since most of these things may
 * count just once.
 */
#include "core/main_model.h"
#include "objects/flow/doors/object_home.h"
#include "objects/flow/doors/object_home2.h"
#include "objects/flow/doors/object_save_point.h"
#include "objects/level_objects.h"
#include "objects/pickups/object_heal.h"

using GoalDoorTest = LevelObjectTest;
using CheckpointTest = LevelObjectTest;
using PickupTest = LevelObjectTest;

TEST_F(GoalDoorTest, OpensForTheBallAndEndsTheLevelOnce) {
  RaiseLog log;
  log.Watch(GameController::finishEvent, "finish");
  auto* door = Put("goal-door", {0, 0})->Get<FigureView>();
  PutBall({20, 0.5f});
  Steps(2);
  EXPECT_EQ(door->ClipOn(0), "idle");
  MoveBall({2, 0.5f});
  EXPECT_EQ(door->ClipOn(0), "open");
  RunSeconds(1.5f);
  EXPECT_EQ(door->ClipOn(0), "open2");
  MoveBall({20, 0.5f});
  EXPECT_EQ(door->ClipOn(0), "close");
  MoveBall({0, 0.5f});
  EXPECT_EQ(log.Take(), "finish … …\n");

  // The door has taken the ball's body out of the simulation, so it must be put back before the
  // ball can touch the door again.
  ball->Get<Body>()->SetSimulated(true);
  std::string shown(door->ClipOn(0));
  MoveBall({20, 0.5f});
  MoveBall({0, 0.5f});
  EXPECT_EQ(log.Take(), "");
  EXPECT_EQ(door->ClipOn(0), shown) << "a door that ended the level stays as it is";
}

TEST_F(GoalDoorTest, ALockedOneAsksForItsKeyAndAllStars) {
  RaiseLog log;
  log.Watch(GameController::finishEvent, "finish");
  log.Watch(GameController::playerWinEvent, "win");
  Put("locked-door", {0, -0.7f})->Get<ObjectHome2>()->m_key = "gold";
  PutBall({0, 0});
  Steps(3);
  GameController::PickupKey("gold");
  Steps(3);
  EXPECT_EQ(log.Take(), "") << "a star is missing";
  // The first value is the number of stars that remain. At 0 both conditions are met, and the door
  // ends the level though the ball hasn't moved.
  GameController::updatePointEvent(0, std::nullopt, 0);
  Steps(3);
  EXPECT_EQ(log.Take(), "finish … …\n");

  // Neither the right key let go nor another key pressed may break the door open. Only "gold" with
  // true does, and the second time nothing more comes.
  GameController::DoTrigger("gold", false, nullptr);
  GameController::DoTrigger("silver", true, nullptr);
  Steps(3);
  EXPECT_EQ(log.Take(), "");
  for (int i = 0; i < 2; ++i) GameController::DoTrigger("gold", true, nullptr);
  RunSeconds(1);
  EXPECT_EQ(log.Take(), "win\n") << "it breaks open once";
}

TEST_F(CheckpointTest, TheLastOneTakenHoldsTheRevivalPointAndRestoresItsObjects) {
  auto crate = [this](float x) {
    Object* made = NewObject("crate", level);
    made->SetPosition(Vec2{x, 50});
    return made;
  };
  Object *first = crate(0), *second = crate(10);
  Object *a = Put("checkpoint", {0, 0}), *b = Put("checkpoint", {10, 0});
  a->Get<ObjectSavePoint>()->m_resetObjects = {first};
  b->Get<ObjectSavePoint>()->m_resetObjects = {second};
  PutBall({-20, 0});
  Steps(3);
  // The crates are moved before either flag is taken, so what comes back is their place from the
  // start of the level, not the one at the time of saving.
  first->SetPosition(Vec2{5, 5});
  second->SetPosition(Vec2{5, 5});

  RaiseLog log;
  log.Watch(GameController::checkedPointEvent, "saved");
  // The ball ends on the first flag, but that one was used already, so the second stays the one to
  // return to.
  for (float x : {0, 10, 0}) MoveBall({x, 0.5f});
  EXPECT_EQ(log.Take(), "saved\nsaved\n") << "each one only once";
  // A crate that rolls must be stopped as well as put back, or it would have left its place again
  // in the three steps after the loading.
  auto* rolling = second->Add<Body>();
  rolling->SetGravityScale(0);
  rolling->SetVelocity({3, 0});
  GameController::loadSavePointEvent(std::nullopt);
  Steps(3);
  EXPECT_EQ(first->Position(), Vec3(5, 5, 0));
  EXPECT_EQ(second->Position(), Vec3(10, 50, 0));
}

TEST_F(CheckpointTest, ItsHealOrbRisesAndThenFliesToTheBall) {
  Put("checkpoint", {0, 0})->Get<ObjectSavePoint>()->m_healValue = 1;
  PutBall({0, 0.5f});
  MainModel::gameInfo->health = 1;
  // The ball waits right where the orb appears, so its health would already be 2 here if a rising
  // orb could be touched.
  RunSeconds(1.5f);
  ASSERT_TRUE(FindFirst<ObjectHeal>());
  EXPECT_EQ(MainModel::gameInfo->health, 1) << "it can't be taken while it rises";
  RunSeconds(2);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_FALSE(FindFirst<ObjectHeal>());
}

TEST_F(PickupTest, CoinsAndStarsCountOnce) {
  RaiseLog log;
  log.Watch(GameController::objectDestroyedEvent, "destroyed");
  log.Watch(GameController::updatePointEvent, "point");
  Put("coin", {5, 0});
  Put("star", {10, 0});
  PutBall({0, 0});
  // With one star in the level, taking it leaves 0, as the log shows.
  MainModel::levelResult->maxPoint = 1;
  Steps(2);
  ball->SetFaceDirection(1);
  // Both places are visited twice, and the second visit must neither pay nor raise anything.
  for (float x : {5, 10, 5, 10}) MoveBall({x, 0});
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 1);
  EXPECT_EQ(log.Take(), "destroyed …\npoint 0 some 1\n");
  auto* label = FindFirst<WorldText>();
  ASSERT_TRUE(label) << "outlives its star";
  EXPECT_EQ(label->text, "500");
  RunSeconds(1.5f);
  EXPECT_FALSE(FindFirst<WorldText>());
}

TEST_F(PickupTest, TheMagnetPullsACoinToTheBall) {
  Object* coin = Put("coin", {5, 0});
  Object* magnet = Make(R"({"tag": "magnet", "components": [
    {"class": "Body", "gravityScale": 0}, {"class": "CircleCollider", "isTrigger": true, "radius": 6}]})");
  // Two steps let the contact begin before the place is measured.
  Steps(2);
  float before = coin->Position().x;
  Steps(3);
  // Each step leaves four fifths of the distance to the magnet at 0, so a coin at 4 would be at
  // 2.048 after three.
  EXPECT_NEAR(coin->Position().x, before * 0.8f * 0.8f * 0.8f, 0.01f);
  EXPECT_TRUE(magnet);
}

TEST_F(PickupTest, TheMagnetBoosterPullsCoinsAndNothingElse) {
  Put("coin", {2, 0});
  // The saw is about as near as the coin but out of touch. If the booster pulled it too, it would
  // reach the ball and cost health.
  Put("saw", {0, 2.5f});
  PutBall({0, 0});
  Steps(3);
  GameController::UseBooster(BoosterType::Magnet);
  RunSeconds(1);
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 1);
  EXPECT_EQ(MainModel::gameInfo->health, kFullHealth) << "a saw beside the ball has hurt it";
}

TEST_F(PickupTest, ThrownCoinsAndHeartsPay) {
  // The total isn't assumed to be 0 at the start, so only the difference is checked.
  int hearts = MainModel::totalHeart;
  Put("physics-coin", {0, 0});
  Put("physics-heart", {5, 0});
  PutBall({-10, 0});
  Steps(1);
  MoveBall({0, 0});
  MoveBall({5, 0});
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 1);
  EXPECT_EQ(MainModel::totalHeart, hearts + 1);
}
