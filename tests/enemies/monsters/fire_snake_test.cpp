/*
 * Checks the fire snake's hops, its burning touch, its death by gold and its pause. The tests read
 * its head, whose place changes as it hops, and the last of its child objects as the end of its
 * tail. Deaths and keys go to the log, where a second death would show.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_fire_snake.h"

#include "enemies/trigger_controller.h"
#include "objects/level_objects.h"

class FireSnakeTest : public LevelObjectTest {
 protected:
  FireSnakeTest() {
    Ground({0, 0}, {40, 2}, level);
    snake = Put("monster-fire-snake", {0, 0.5f})->Get<ObjectMonsterFireSnake>();
    snake->Get<TriggerController>()->SetTriggerDead({"out"});
    log.Watch(GameController::monsterDeadEvent, "dead");
    log.Watch(GameController::triggerEvent, "key");
  }

  ObjectMonsterFireSnake* snake;
  RaiseLog log;
};

TEST_F(FireSnakeTest, ItHopsToAndFroWithItsTailBehind) {
  snake->m_jumpDuration = 1.5f;
  float left = 0, right = 0, tail = 0;
  for (int i = 0; i < 900; ++i) {
    Steps(1);
    Vec2 head = snake->m_head->Position();
    left = std::min(left, head.x);
    right = std::max(right, head.x);
    // The greatest height of the head over the tail's end. It passes 1 only if the tail lags
    // behind in a hop.
    tail = std::max(tail, head.y - snake->object->Children().back()->Position().y);
  }
  EXPECT_GT(right, 2.5f) << "it turns only where it lands";
  EXPECT_LT(right, 7);
  EXPECT_LT(left, -0.1f);
  EXPECT_GT(left, -7);
  EXPECT_GT(tail, 1);
}

TEST_F(FireSnakeTest, ItBurnsOncePerTouchAndSecond) {
  // Without hops the snake stays at x 0, where the touches are aimed.
  snake->m_jumpDuration = 0;
  PutBall({-5, 0.5f});
  Steps(2);
  auto touch = [&] {
    MoveBall({-5, 0.5f});
    // The ball's own immunity is over, so a touch that costs nothing is due to the snake.
    MainModel::gameInfo->startImmortalTime = -100;
    MoveBall({0, 0.9f});
    return MainModel::gameInfo->health;
  };
  EXPECT_EQ(touch(), 2);
  EXPECT_EQ(touch(), 2);
  RunSeconds(1.1f);
  EXPECT_EQ(MainModel::gameInfo->health, 2) << "it only stays there";
  EXPECT_EQ(touch(), 1);
  EXPECT_FALSE(snake->IsDead());
}

TEST_F(FireSnakeTest, GoldPutsItOutAndItFallsThroughTheGround) {
  Steps(5);
  Ref<Object> rest = snake->object;
  EXPECT_FALSE(snake->Transform());
  // The second call must not count as another death, as the log shows next.
  EXPECT_FALSE(snake->Transform());
  EXPECT_EQ(log.Take(), "dead …\nkey out 1 …\n");
  RunSeconds(1);
  // The ground reaches from 0 down to -2, so the head has passed right through it.
  EXPECT_LT(snake->m_head->Position().y, -3);
  RunSeconds(1.1f);
  EXPECT_FALSE(rest);
}

TEST_F(FireSnakeTest, AWaveHoldsItInTheAir) {
  Object* held = Put("monster-fire-snake", {5, 3});
  held->Get<ObjectBase>()->PauseBehaviour();
  RunSeconds(1);
  EXPECT_NEAR(held->Find("head")->Position().y, 3, 0.1f);
  held->Get<ObjectBase>()->StartBehaviour();
  RunSeconds(1);
  EXPECT_NEAR(held->Find("head")->Position().y, 0.5f, 0.1f);
}
