/*
 * Checks how a ghost wakes, chases the ball and takes hearts, and how an orb's light stops it and
 * lets a touch hurt it. The fixture puts one ghost at the origin and the ball far to its left, so
 * a chase starts only when a test moves the ball. Results are read from X(), the clip on track 0,
 * the health and the logged events.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_ghost.h"
#include "enemies/trigger_controller.h"
#include "objects/level_objects.h"

class GhostTest : public LevelObjectTest {
 protected:
  GhostTest() {
    PutBall({-15, 0});
    ghost = Put("monster-ghost", {0, 0})->Get<ObjectMonsterGhost>();
    ghost->Get<TriggerController>()->SetTriggerDead({"gone"});
    Steps(2);
  }
  float X() const { return ghost->object->Position().x; }

  Ref<ObjectMonsterGhost> ghost;
};

TEST_F(GhostTest, FollowsWhoComesNearThroughWallsAndGivesUpFarAway) {
  Ground({-3, 5}, {1, 10}, level);
  MoveBall({-4, 0});
  RunSeconds(0.5f);
  EXPECT_EQ(X(), 0);
  // At 4 units the ghost slept on, at 2.5 it wakes, and then it keeps after a ball 5 units away.
  // The wall covers x -3.5 to -2.5, so ending near -3 means being inside it.
  MoveBall({-2.5f, 0});
  MoveBall({-5, 0});
  RunSeconds(1);
  EXPECT_NEAR(X(), -3, 0.3f);
  MoveBall({-15, 0});
  float stopped = X();
  RunSeconds(0.5f);
  MoveBall({stopped - 4, 0});
  RunSeconds(0.5f);
  EXPECT_NEAR(X(), stopped, 0.1f) << "it waits to be woken again";
}

TEST_F(GhostTest, HurtsOnceASecondWhileItTouches) {
  MoveBall({-1, 0});
  RunSeconds(0.6f);
  for (int health : {2, 1}) {
    EXPECT_EQ(MainModel::gameInfo->health, health);
    // Puts the start of the immunity far into the past, so it can't swallow the next touch.
    MainModel::gameInfo->startImmortalTime = -100;
    RunSeconds(1);
  }
}

TEST_F(GhostTest, InAnOrbsLightItStandsStillAndATouchHurtsIt) {
  RaiseLog log;
  log.Watch(GameController::monsterDeadEvent, "dead");
  log.Watch(GameController::triggerEvent, "key");
  Object* orb = Put("energy-orb", {-5, 0});
  RunSeconds(0.1f);
  EXPECT_EQ(ghost->spine->ClipOn(0), "idle") << "its range may lie in the light";
  orb->SetPosition(Vec2{-2, 0});
  Steps(2);
  EXPECT_EQ(ghost->spine->ClipOn(0), "idle_cry");
  // Health is read before each touch, so it goes 3, 2, 1 and the third touch is the deadly one.
  // Moving out to 3 makes the next approach a new touch.
  for (int touch = 0; touch < 3; ++touch) {
    EXPECT_EQ(ghost->currentHp(), 3 - touch);
    MoveBall({0.6f, 0});
    MoveBall({3, 0});
  }
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
  orb->SetPosition(Vec2{-20, 0});
  RunSeconds(2);
  EXPECT_LT(X(), -5) << "drifts away";
  RunSeconds(1.5f);
  EXPECT_FALSE(ghost);
}

TEST_F(GhostTest, FollowsAgainSomeTimeAfterTheLightHasGone) {
  Object* orb = Put("energy-orb", {0, 2});
  // Five units is more than wakes a sleeping ghost, so the later chase must come from the light's
  // end.
  MoveBall({-5, 0});
  RunSeconds(2);
  EXPECT_EQ(X(), 0);
  orb->SetPosition(Vec2{0, 20});
  RunSeconds(0.9f);
  EXPECT_EQ(X(), 0);
  RunSeconds(0.6f);
  EXPECT_LT(X(), -0.5f);
}

TEST_F(GhostTest, HiddenInTheLightItFollowsAgainOnceItIsShown) {
  Object* orb = Put("energy-orb", {0, 2});
  MoveBall({-5, 0});
  RunSeconds(0.5f);
  ASSERT_EQ(ghost->spine->ClipOn(0), "idle_cry");
  ghost->object->SetActive(false);
  // The light leaves while the ghost is inactive, so the chase has to resume even then.
  orb->SetPosition(Vec2{0, 20});
  RunSeconds(0.2f);
  ghost->object->SetActive(true);
  RunSeconds(1.5f);
  EXPECT_LT(X(), -0.5f);
}
