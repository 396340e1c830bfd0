/*
 * Checks a roller that is driven towards the ball by force: when it starts, how often its touch
 * costs a heart, and how it takes damage. The ball begins above the ground, out of the roller's
 * level, so it stays put until a test lowers the ball.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_follow.h"
#include "objects/level_objects.h"

class RollerTest : public LevelObjectTest {
 protected:
  RollerTest() {
    Ground({0, 0}, {60, 2}, level);
    PutBall({-10, 4});
    roller = Put("monster-roller", {0, 0.65f})->Get<ObjectMonsterFollow>();
  }
  float X() const { return roller->object->Position().x; }

  Ref<ObjectMonsterFollow> roller;
};

TEST_F(RollerTest, RollsTowardsABallThatIsLevelWithIt) {
  RunSeconds(0.5f);
  EXPECT_NEAR(X(), 0, 0.05f);
  for (float side : {-1.0f, 1.0f}) {
    MoveBall({20 * side, 0.6f});
    // Speed left from the first side would eat into the distance measured on the second.
    // Multiplying by side makes both directions positive.
    roller->Get<Body>()->SetVelocity({0, 0});
    float from = X();
    RunSeconds(1);
    EXPECT_GT((X() - from) * side, 1.5f);
  }
}

TEST_F(RollerTest, TakesAHeartAtOnceAndOneASecondWhileTheyTouch) {
  // Without force and frozen, the roller can't move away while the ball is pressed against it step
  // by step.
  roller->m_force = 0;
  roller->Get<Body>()->Freeze(Constraints::All);
  Steps(2);
  ball->object->SetPosition(Vec2{-1, 0.65f});
  for (int health : {2, 1}) {
    for (int i = 0; i < 50; ++i) {
      ball->Get<Body>()->SetVelocity({2, 0});
      Steps(1);
    }
    EXPECT_EQ(MainModel::gameInfo->health, health);
    MainModel::gameInfo->startImmortalTime = -100;
  }
  MoveBall({-5, 4});
  RunSeconds(2);
  EXPECT_EQ(MainModel::gameInfo->health, 1);
}

TEST_F(RollerTest, LeavesWhenItsHealthIsGone) {
  roller->Hurt(1);
  Steps(5);
  EXPECT_TRUE(roller);
  // One point is gone already, so these two use up the remaining health of three.
  roller->Hurt(2);
  Steps(1);
  EXPECT_FALSE(roller);
}

TEST_F(RollerTest, HiddenWhileAHitHurtsItRollsOnLater) {
  MoveBall({-6, 0.6f});
  roller->Hurt(1);
  Steps(2);
  roller->object->SetActive(false);
  RunSeconds(1);
  roller->object->SetActive(true);
  float x = X();
  RunSeconds(1);
  EXPECT_LT(X(), x - 0.3f);
}
