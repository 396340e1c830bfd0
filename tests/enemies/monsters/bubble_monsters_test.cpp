/*
 * Checks a flyer that shoots at the ball and a bomb that flies to it, both of which a touch can
 * pop. BallAt brings the ball into sight or touch without any speed of its own, and kFar takes it
 * out of reach. The log holds deaths, keys and hurts in order, which shows that a monster died
 * once and called its key.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_boom_universe.h"
#include "enemies/monsters/object_monster_fly_universe.h"
#include "enemies/trigger_controller.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/level_objects.h"

class BubbleMonsterTest : public LevelObjectTest {
 protected:
  BubbleMonsterTest() {
    log.Watch(GameController::monsterDeadEvent, "dead");
    log.Watch(GameController::triggerEvent, "key");
    log.Watch(GameController::ballHurtEvent, "hurt");
    PutBall(kFar);
  }

  template <class T>
  T* PutMonster(const std::string& address) {
    auto* monster = Put(address, {0, 0})->Get<T>();
    // The key makes a death visible in the log as "key gone 1 …".
    monster->template Get<TriggerController>()->SetTriggerDead({"gone"});
    Steps(2);
    return monster;
  }
  void BallAt(Vec2 place) {
    ball->Get<Body>()->SetVelocity({0, 0});
    MoveBall(place);
  }

  static constexpr Vec2 kFar{-50, 50};
  RaiseLog log;
};

TEST_F(BubbleMonsterTest, AFlyerStopsToShootWhileItSeesTheBall) {
  auto* flyer = Put("monster-stargazer", {0, 0})->Get<ObjectMonsterFlyUniverse>();
  flyer->m_path = {{0, 0, 0}, {0, 2, 0}};
  Steps(10);
  BallAt({4, 0});
  Vec2 place = flyer->object->Position();
  EXPECT_LT(flyer->object->LocalScale().x, 0) << "it looks at the ball";
  RunSeconds(1);
  // The ball leaves after 1 second and returns at once. The bullet must still be there 1.1 seconds
  // later, so a short absence may not hold the shot back much.
  BallAt({4, 20});
  BallAt({4, 0});
  RunSeconds(1.1f);
  auto* bullet = FindFirst<ObjectEnemyBullet>();
  ASSERT_TRUE(bullet) << "coming again, the ball put the shot off";
  EXPECT_EQ(Vec2(flyer->object->Position()), place);
  RunSeconds(1.2f);
  EXPECT_EQ(MainModel::gameInfo->health, 2);

  BallAt({4, 0});
  // The wall stands at x 2.5, between the flyer at 0 and the ball at 4, and takes the sight away.
  Make(R"({"layer": "wall", "position": [2.5, 0], "components": [{"class": "BoxCollider", "size": [0.5, 9]}]})", level);
  RunSeconds(4);
  EXPECT_NE(Vec2(flyer->object->Position()), place) << "it flies on";
  EXPECT_FALSE(FindFirst<ObjectEnemyBullet>());
}

TEST_F(BubbleMonsterTest, ATouchPutsAFlyerOffItsShotAndTheLastOnePopsIt) {
  auto* flyer = PutMonster<ObjectMonsterFlyUniverse>("monster-stargazer");
  BallAt({3, 0});
  // Long enough for the flyer to ready its shot, but the touch comes before it shoots.
  RunSeconds(1.2f);
  BallAt({1.1f, 0});
  EXPECT_EQ(flyer->currentHp(), 1);
  EXPECT_GT(ball->Get<Body>()->Velocity().x, 3);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  BallAt(kFar);
  RunSeconds(2.5f);
  EXPECT_FALSE(FindFirst<ObjectEnemyBullet>());
  BallAt({1.1f, 0});
  EXPECT_TRUE(flyer->IsDead());
  RunSeconds(1.5f);
  EXPECT_FALSE(FindFirst<ObjectMonsterFlyUniverse>());
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
}

TEST_F(BubbleMonsterTest, ABombFliesToWhereTheBallWasAndTakesAllHeartsThere) {
  for (bool stays : {false, true}) {
    SCOPED_TRACE(stays);
    auto* bomb = PutMonster<ObjectMonsterBoomUniverse>("monster-mine");
    bomb->m_explosionTime = 1;
    BallAt({6, 0});
    // The ball leaves at once, yet the bomb goes on along y 0 and is halfway to x 6 after a
    // second. Had it followed the ball, it would have risen.
    BallAt({6, 8});
    RunSeconds(1);
    EXPECT_NEAR(bomb->object->Position().x, 3, 0.2f);
    EXPECT_NEAR(bomb->object->Position().y, 0, 0.1f);
    for (int i = 0; i < 200 && FindFirst<ObjectMonsterBoomUniverse>(); ++i) {
      // Put back beside the bomb before each step, the ball is near whenever the blast comes. In
      // the other pass it stays away and nothing is hurt.
      if (stays && i > 40) ball->object->SetPosition(bomb->object->Position() + Vec3(2, 0, 0));
      Steps(1);
    }
    Steps(3);
    EXPECT_EQ(log.Take(), stays ? "dead …\nkey gone 1 …\nhurt 1\n" : "dead …\nkey gone 1 …\n");
    BallAt(kFar);
    RunSeconds(0.5f);
  }
}

TEST_F(BubbleMonsterTest, APoppedBombNeverBlowsUp) {
  auto* bomb = PutMonster<ObjectMonsterBoomUniverse>("monster-mine");
  bomb->m_explosionTime = 0.1f;
  BallAt({6, 0});
  RunSeconds(0.5f);
  EXPECT_FALSE(bomb->Transform()) << "gold pops it, too";
  EXPECT_TRUE(bomb->IsDead());
  Ref<Object> rest = bomb->object;
  for (int i = 0; i < 100 && rest; ++i) {
    // The ball stays close to the popped bomb until that is gone, so a late blast would cost
    // hearts.
    ball->object->SetPosition(rest->Position() + Vec3(1.5f, 0, 0));
    Steps(1);
  }
  EXPECT_FALSE(rest);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
}
