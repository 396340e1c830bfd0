/*
 * Checks the fish's walk, its leap and where it can be hit. Its rhythm is followed by time: it
 * walks, shows a sign, readies itself, leaps and walks on. Throw sends the ball at it from a
 * chosen side, and hearts, health and the ball's bounce tell which of the two was hurt.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_fish.h"

#include "objects/level_objects.h"

class FishTest : public LevelObjectTest {
 protected:
  FishTest() {
    Ground({0, 0}, {20, 2}, level);
    fish = Put("monster-fish", {0, 0.63f})->Get<ObjectMonsterFish>();
  }
  void Throw(Vec2 from, Vec2 velocity) {
    // The ball is made at the first throw, so a test without one leaves the fish alone.
    if (!ball) PutBall(from);
    ball->object->SetPosition(from);
    Steps(1);
    ball->Get<Body>()->SetVelocity(velocity);
    Steps(12);
  }

  ObjectMonsterFish* fish;
};

TEST_F(FishTest, ItTurnsAtWallsAndLeapsInPlaceAfterASign) {
  // The wall's right face is at x -2.5, so the fish has to turn before its middle reaches -1.7.
  Make(R"({"layer": "wall", "position": [-3, 2], "components": [{"class": "BoxCollider", "size": [1, 6]}]})", level);
  RunSeconds(2.1f);
  EXPECT_FALSE(fish->m_alert->Active());
  EXPECT_GT(fish->object->Position().x, -1.7f);
  EXPECT_LT(fish->object->LocalScale().x, 0) << "looks right";
  RunSeconds(0.3f);
  EXPECT_TRUE(fish->m_alert->Active());
  RunSeconds(0.7f);
  float x = fish->object->Position().x, top = 0;
  for (int i = 0; i < 50; ++i) {
    Steps(1);
    top = std::max(top, fish->object->Position().y);
    EXPECT_NEAR(fish->object->Position().x, x, 0.01f);
  }
  // It starts at 0.63 and leaps 3 units high.
  EXPECT_NEAR(top, 3.63f, 0.2f);
  RunSeconds(0.7f);
  EXPECT_NEAR(fish->object->Position().y, 0.63f, 0.05f);
  EXPECT_NE(fish->object->Position().x, x);
  EXPECT_EQ(fish->spine->ClipOn(0), "idle");
}

TEST_F(FishTest, AHitWhileItReadiesItsLeapDoesntEndItsRhythm) {
  fish->health = 9;
  // Takes over the health that was set just now; the hit below then leaves 8 of 9.
  fish->Created();
  fish->m_moveSpeed = 0;
  RunSeconds(3.1f);
  ASSERT_EQ(fish->spine->ClipOn(0), "ready_attack");
  Throw(fish->object->Position() + Vec3(0, 1.6f, 0), {0, -10});
  EXPECT_EQ(fish->currentHp(), 8);
  float top = 0;
  for (int i = 0; i < 260; ++i) {
    Steps(1);
    // The first 150 steps are left out, as a leap that was already being readied would prove
    // nothing about the next.
    if (i > 150) top = std::max(top, fish->object->Position().y);
  }
  EXPECT_GT(top, 3) << "the next leap";
}

TEST_F(FishTest, OnlyItsTopIsSoft) {
  fish->m_moveSpeed = 0;
  Steps(3);
  Throw({-1.6f, 0.5f}, {8, 0});
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_LT(ball->Get<Body>()->Velocity().x, 0);
  EXPECT_FALSE(fish->IsDead());
  MainModel::gameInfo->startImmortalTime = -100;
  Ref<Object> rest = fish->object;
  Throw({0, 2.5f}, {0, -10});
  EXPECT_GT(ball->Get<Body>()->Velocity().y, 5);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  RunSeconds(0.8f);
  EXPECT_FALSE(rest);
}
