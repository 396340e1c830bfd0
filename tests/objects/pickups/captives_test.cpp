/*
 * Checks the three ways to free a captive: touching a cage, killing the monster that holds it, and
 * cutting a hanging cage loose. The reward and the captive's disappearance come at different
 * times, so the tests look at the level result or the event log first and at the Ref later.
 */
#include "objects/pickups/captives.h"
#include "core/main_model.h"

#include "enemies/monsters/object_monster_square.h"
#include "objects/level_objects.h"

using CaptiveTest = LevelObjectTest;

TEST_F(CaptiveTest, WhateverTouchesACageOpensIt) {
  // The fake rescue goes first: a real one leaves 12 in the level result, and the check for -1
  // would then fail.
  for (bool fake : {true, false}) {
    Ref<ObjectSaveBall> cage = Put("cage", {0, 0})->Get<ObjectSaveBall>();
    cage->m_skin = 12;
    cage->m_fakeRescue = fake;
    Steps(2);
    EXPECT_EQ(cage->m_ball->skin, "12");
    Object* box = Put("box", {0, 1});
    Steps(2);
    EXPECT_EQ(MainModel::levelResult->skin, fake ? -1 : 12);
    // Otherwise the box would still be lying there to open the cage of the next round.
    Destroy(box);
    RunSeconds(1.8f);
    EXPECT_TRUE(cage) << "jumps for joy";
    // The jump lasts about two seconds: the captive is still there after 1.8 and gone after 2.2.
    RunSeconds(0.4f);
    EXPECT_FALSE(cage);
  }
}

TEST_F(CaptiveTest, OutlivesTheMonsterThatHeldIt) {
  Ground({0, 0});
  Object* monster = Put("monster-captor", {0, 0.7f});
  Ref<ObjectSaveBall2> captive = monster->GetInChildren<ObjectSaveBall2>();
  captive->m_skin = 5;
  Steps(2);
  Ref<Object> gold;
  // The gold form is a new object, and the event is where the test gets hold of it. The old
  // monster is destroyed next, and the captive must not go with it.
  GameController::monsterTransformEvent.Listen(captive.Get(), [&](Object*, Object* form) { gold = form; });
  ASSERT_TRUE(monster->Get<ObjectMonsterSquare>()->Transform());
  Destroy(monster);
  Steps(2);
  ASSERT_TRUE(captive) << "goes over to the gold form";
  gold->Get<ObjectMonsterSquare>()->OnKilled();
  RunSeconds(1);
  EXPECT_FALSE(gold);
  ASSERT_TRUE(captive);
  EXPECT_EQ(MainModel::levelResult->skin, 5);
  // Clearing the result makes a second payout visible: if Rescue worked twice, 5 would be back.
  MainModel::levelResult->skin = -1;
  captive->Rescue();
  EXPECT_EQ(MainModel::levelResult->skin, -1) << "once";
  RunSeconds(2.1f);
  EXPECT_FALSE(captive);
}

TEST_F(CaptiveTest, TheBallCutsAHangingCageLooseAndItsSkinIsTheirsOnceItLands) {
  RaiseLog log;
  log.Watch(GameController::buySkinIngameEvent, "skin");
  Ground({0, 0})->tag = "ground";
  Object* hanging = Put("hanging-cage", {0, 6});
  Ref<ObjectRescueImmediate> cage = hanging->GetInChildren<ObjectRescueImmediate>();
  cage->m_skin = 7;
  PutBall({-9, 3});
  RunSeconds(1);
  EXPECT_NEAR(cage->object->Position().y, 2.6f, 0.1f) << "hangs";
  MoveBall({0, 3});
  RunSeconds(1);
  EXPECT_NEAR(cage->object->Position().y, 0, 0.1f);
  // A solid cage falling on the ball would have pushed it aside.
  EXPECT_NEAR(ball->object->Position().x, 0, 0.1f) << "it fell through the ball";
  // The cage is already down, yet the skin is not given until its rescue has run its course during
  // the next two seconds.
  EXPECT_EQ(log.Take(), "");
  RunSeconds(2);
  EXPECT_EQ(log.Take(), "skin 7 …\n");
  EXPECT_FALSE(cage);
}
