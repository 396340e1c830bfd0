/*
 * Puts the ball into water, lava and toxic pools and checks health, input, the pause block and the
 * ball's mass over time. Water takes hearts one by one and lets go of a ball that leaves, while
 * the other two kill after a delay even if it gets out. The pools run on timers, so the tests also
 * end the level, destroy the pool or kill the ball midway to see that nothing lingers.
 */
#include "core/main_model.h"
#include "objects/level_objects.h"

class LiquidTest : public LevelObjectTest {
 protected:
  // Places the ball outside first and starts listening before it goes in, so the loss of input on
  // entry is noticed. Freezing keeps it from drifting out.
  void PutIn(const char* liquid) {
    pool = Put(liquid, {0, 0});
    PutBall({-20, 0});
    Steps(2);
    ball->playerRigidbody->Freeze(Constraints::All);
    input = true;
    GameController::activeInputEvent.Listen(ball, [this](bool active) { input = active; });
    ball->object->SetPosition(Vec2{0, 0});
    Steps(1);
  }
  int Health() const { return MainModel::gameInfo->health; }

  Object* pool = nullptr;
  bool input = true;
};

TEST_F(LiquidTest, WaterTakesAHeartASecondAndLetsGoOfWhoGetsOut) {
  PutIn("water");
  // Leaving at 0.8 s comes before the first heart is due, so health stays at 3 and the mass
  // returns to 4.
  RunSeconds(0.8f);
  MoveBall({20, 0});
  RunSeconds(2);
  EXPECT_EQ(Health(), 3);
  EXPECT_TRUE(input);
  EXPECT_EQ(ball->playerRigidbody->Mass(), 4);

  MoveBall({0, 0});
  for (int lost = 0; lost < 3; ++lost) {
    EXPECT_EQ(Health(), 3 - lost);
    // Input is still free on entry and is gone once the first heart has been lost.
    EXPECT_EQ(input, lost == 0);
    RunSeconds(1);
  }
  EXPECT_EQ(Health(), 0);
}

TEST_F(LiquidTest, WhereTwoLiquidsMeetTheBallStaysAsHeavyAsItWas) {
  Put("water", {6, 0});
  PutIn("water");
  RunSeconds(0.8f);
  // At 3 and 5 the ball passes from one pool to the next. The mass restored at the end must be the
  // one from before the first pool, not the one a pool had set.
  for (float x : {3, 5, 20}) MoveBall({x, 0});
  EXPECT_EQ(ball->playerRigidbody->Mass(), 4);
}

TEST_F(LiquidTest, DeadlyPoolsKillAfterTheirTime) {
  struct {
    const char* address;
    float seconds;
    bool blocksPause;
  } cases[] = {{"lava", 2, true}, {"toxic", 3, false}};
  for (auto [address, seconds, blocksPause] : cases) {
    SCOPED_TRACE(address);
    MainModel::gameInfo->health = 3;
    PutIn(address);
    RunSeconds(seconds - 0.2f);
    EXPECT_EQ(MainModel::blockPause, blocksPause);
    EXPECT_FALSE(input);
    MoveBall({20, 0});  // too late
    // A hit of one just before the deadline starts immunity. For lava, due at 2 s, health is still
    // 2 at about 2.1 s and reaches 0 by about 2.6 s: the death is put off, not dropped.
    GameController::UpdateHealth(-1);
    RunSeconds(0.3f);
    EXPECT_EQ(Health(), 2) << "still immune";
    RunSeconds(0.5f);
    EXPECT_EQ(Health(), 0);
    EXPECT_FALSE(MainModel::blockPause);
    Destroy(pool);
    Destroy(ball->object);
    Steps(1);
  }
}

TEST_F(LiquidTest, NothingIsTakenAfterTheEndOrWhenTheLiquidGoes) {
  for (const char* address : {"water", "lava", "toxic"}) {
    for (bool finish : {true, false}) {
      SCOPED_TRACE(address);
      PutIn(address);
      RunSeconds(0.5f);
      if (finish)
        GameController::finishEvent({}, {});
      else
        Destroy(pool);
      // Longer than the slowest pool's 3 s, so a timer left running would show.
      RunSeconds(4);
      EXPECT_EQ(Health(), 3);
      EXPECT_FALSE(MainModel::blockPause);
      // Input has to come back when the pool goes, but not after the finish.
      EXPECT_TRUE(finish || input);
      if (finish) Destroy(pool);
      Destroy(ball->object);
      Steps(1);
    }
  }
}

TEST_F(LiquidTest, CratesSoakAndAPoolIsAsWideAsItIsSet) {
  Put("lava", {0, 0});
  Object* box = Put("box", {0, 0});
  Steps(2);
  EXPECT_EQ(box->Get<Body>()->Mass(), 40);
}

TEST_F(LiquidTest, WhatTheBallDiedOfDoesNotKillItAgainAfterwards) {
  // Enough hearts for the six revivals of the loops, with the save point well away from the pool
  // at 0.
  MainModel::totalHeart = 9;
  MainModel::gameInfo->savePoint = Vec2{-30, 0};
  for (const char* address : {"water", "lava", "toxic"}) {
    for (bool diesInside : {true, false}) {
      SCOPED_TRACE(fmt::format("{} {}", address, diesInside));
      // Clears the immunity of the previous round, or the loss of 3 below might not count.
      MainModel::gameInfo->startImmortalTime = -100;
      pool = Put(address, {0, 0});
      PutBall({-20, 0});
      Steps(2);
      if (diesInside) MoveBall({0, 0});
      GameController::UpdateHealth(-3);
      // In both cases the dead ball ends up in the pool, and 3.5 s outlasts the longest kill time,
      // so a pool that still counted would take health again.
      MoveBall({0, 0});
      RunSeconds(3.5f);  // its heart is still on the way to it
      EXPECT_EQ(Health(), 3);
      GameController::DoRevival();
      Steps(2);
      EXPECT_EQ(ball->playerRigidbody->Mass(), 4);
      EXPECT_FALSE(MainModel::blockPause);
      Destroy(pool);
      Destroy(ball->object);
      Steps(1);
    }
  }
}
