/*
 * Follows a walking bomb from waiting, through its walk towards the ball, to the explosion, and
 * checks that a hit prevents the blast. The fixture shortens the fuse and logs the death and its
 * trigger key, which the tests compare as text.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_ground_boom.h"

#include "enemies/monsters/monster_bomb.h"
#include "enemies/trigger_controller.h"
#include "objects/level_objects.h"

class GroundBoomTest : public LevelObjectTest {
 protected:
  GroundBoomTest() {
    Ground({0, 0}, {40, 2}, level);
    PutBall({-15, 0.6f});
    monster = Put("monster-bomb", {0, 0.63f})->Get<ObjectMonsterGroundBoom>();
    monster->m_explosionTime = 2;
    monster->Get<TriggerController>()->SetTriggerDead({"gone"});
    log.Watch(GameController::monsterDeadEvent, "dead");
    log.Watch(GameController::triggerEvent, "key");
  }

  Ref<ObjectMonsterGroundBoom> monster;
  RaiseLog log;
};

TEST_F(GroundBoomTest, StandsUntilItSeesTheBallThenWalksThereAndExplodes) {
  RunSeconds(1);
  EXPECT_NEAR(monster->object->Position().x, 0, 0.01f);
  MoveBall({-5, 0.6f});
  RunSeconds(1);
  EXPECT_NEAR(monster->object->Position().x, -2.5f, 0.3f);
  // The ball jumps to the other side, but at about 2.5 units a second to the left the bomb should
  // be near -7 after 2.8 s.
  MoveBall({15, 0.6f});
  RunSeconds(1.8f);
  ASSERT_TRUE(monster);
  float x = monster->object->Position().x;
  EXPECT_LT(x, -6) << "it doesn't look again";
  EXPECT_EQ(log.Take(), "");
  // Two units ahead of the bomb the ball is within the blast, which costs it one heart.
  MoveBall({x - 2, 0.6f});
  RunSeconds(1);
  EXPECT_FALSE(monster);
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
  EXPECT_EQ(MainModel::gameInfo->health, 2);
}

TEST_F(GroundBoomTest, AHitPutsTheFuseOut) {
  for (auto* death : {"OnHit", "OnKilled"}) {
    // The first pass ends with the monster gone, so the second one needs a new one.
    if (!monster) monster = Put("monster-bomb", {0, 0.63f})->Get<ObjectMonsterGroundBoom>();
    monster->m_explosionTime = 2;
    MoveBall({-5, 0.6f});
    RunSeconds(2.5f);
    EXPECT_EQ(monster->spine->ClipOn(0), "danger");
    Send(monster->object, death);
    MoveBall({monster->object->Position().x - 1.5f, 0.6f});
    MoveBall({-18, 0.6f});
    // The search runs after each single step, so even a short-lived bomb object would be noticed.
    for (int i = 0; i < 100; ++i) {
      Steps(1);
      EXPECT_FALSE(FindFirst<MonsterBomb>());
    }
    EXPECT_FALSE(monster);
  }
}

TEST_F(GroundBoomTest, HiddenForAWhileItExplodesAllTheSame) {
  MoveBall({-5, 0.6f});
  RunSeconds(0.5f);
  monster->object->SetActive(false);
  RunSeconds(0.5f);
  monster->object->SetActive(true);
  RunSeconds(3);
  EXPECT_FALSE(monster);
}
