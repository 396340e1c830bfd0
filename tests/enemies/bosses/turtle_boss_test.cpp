/*
 * Tests the turtle's cycle of shots, a charge into two walls and a stun in which its head can be
 * hit. The fixture's constructor already wakes the boss and waits through its roar, so the tests
 * start from the idle clip. From there they step to a clip, touch a part of the body with the
 * ball, and read health, hearts and logged shakes. The last test plays the level itself with a
 * player that dodges until the stun.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_turtle.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/level_objects.h"
#include "support/boss_fight.h"

class TurtleTest : public LevelObjectTest {
 protected:
  TurtleTest() {
    Ground({0, 0}, {24, 2}, level);
    for (float x : {-11.0f, 11.0f}) Ground({x, 9}, {2, 10}, level);
    PutBall({0, 30});
    turtle = Put("boss-turtle", {0, 0.95f})->Get<ObjectBossTurtle>();
    log.Watch(GameController::shakeCameraEvent, "shake");
    Steps(2);
    MoveBall({0, 8});
    MoveBall({0, 30});
    RunSeconds(1.2f);
    EXPECT_TRUE(Plays("attack_1")) << "it roars";
    EXPECT_TRUE(RunUntil("idle", 4));
  }

  bool Plays(std::string_view clip) const { return turtle->spine->ClipOn(0) == clip; }
  bool RunUntil(std::string_view clip, float seconds) {
    for (float t = 0; t < seconds && !Plays(clip); t += kPhysicsStep) Steps(1);
    return Plays(clip);
  }
  // The bullets that it fires until it begins to charge.
  int ShotsBeforeCharge() {
    int shots = 0;
    for (std::size_t before = FindAll<ObjectEnemyBullet>().size(); !Plays("attack_3_1") && shots < 9;) {
      Steps(1);
      std::size_t flying = FindAll<ObjectEnemyBullet>().size();
      shots += flying > before;
      before = flying;
    }
    return shots;
  }
  // The ball comes from afar to that part, and is taken away again. Returns the hearts that it lost.
  int Touch(const char* part) {
    MainModel::gameInfo->health = kFullHealth;
    // Ends any immunity left from an earlier touch, so that each touch is judged by itself.
    MainModel::gameInfo->startImmortalTime = -100;
    MoveBall(Vec2(turtle->object->Find(part)->Position()) + Vec2{0, 0.5f});
    ball->Get<Body>()->SetVelocity({});
    MoveBall({0, 30});
    return kFullHealth - MainModel::gameInfo->health;
  }

  ObjectBossTurtle* turtle;
  RaiseLog log;
};

TEST_F(TurtleTest, ItShootsTwiceAndChargesIntoTwoWalls) {
  for (int round = 0; round < 2; ++round) {
    EXPECT_EQ(ShotsBeforeCharge(), 2);
    EXPECT_EQ(Touch("body"), 1);
    log.Take();
    ASSERT_TRUE(RunUntil("attack_3_3_stun", 12));
    EXPECT_EQ(log.Take(), "shake\nshake\n");
    EXPECT_EQ(Touch("body"), 0);
    // A turn flips the sign of the scale, so after two it is positive again.
    EXPECT_GT(turtle->object->LocalScale().x, 0) << "it has turned twice";
    ASSERT_TRUE(RunUntil("attack_3_5_stun_end_idle", 5.2f)) << "nobody hit it in time";
  }
}

TEST_F(TurtleTest, OnlyTheHeadOfAStunnedOneCanBeHit) {
  // Health left after the hit, and the shots before the next charge. It starts with 4, so the
  // third shot is due from 2 on.
  const struct { int left, shots; } rows[] = {{3, 2}, {2, 3}, {1, 3}};
  // Before the stun the head is no weak spot: the health must stay at 4.
  Touch("head");
  EXPECT_EQ(turtle->currentHp(), 4);
  for (auto [left, shots] : rows) {
    ASSERT_TRUE(RunUntil("attack_3_4_stun_loop", 25));
    EXPECT_EQ(Touch("head"), 0);
    EXPECT_EQ(turtle->currentHp(), left);
    EXPECT_TRUE(Plays("attack_3_5_stun_end_idle")) << "it wakes at once";
    EXPECT_EQ(ShotsBeforeCharge(), shots) << "half beaten it fires a volley";
  }
  ASSERT_TRUE(RunUntil("attack_3_4_stun_loop", 25));
  Ref<Object> rest = turtle->object;
  Touch("head");
  EXPECT_TRUE(Plays("dead"));
  RunSeconds(3);
  EXPECT_FALSE(rest);
}

TEST_F(TurtleTest, ABallThatItPinsToTheWallTurnsItAsWell) {
  ASSERT_TRUE(RunUntil("attack_3_2_loop", 12));
  ball->Get<Body>()->SetGravityScale(3);
  // The wall's face is at 10, so the ball lies between it and the turtle. The charge must still
  // turn there and count as one of the two impacts.
  MoveBall({9.5f, 0.5f});
  log.Take();
  RunSeconds(4);
  EXPECT_EQ(log.Take(), "shake\nshake\n");
}

// --- As it is played ---

class TurtleFight : public BossFight {};

TEST_F(TurtleFight, ItIsBeaten) {
  Open("w3-4_bossTurtle", Vec2{2, 0.6f});
  auto player = [this] {
    Vec2 me = ball->Position(), turtle = boss->object->Position();
    if (me.x < 14 || me.y > -1) return Keys{1, false};
    float way = turtle.x - me.x, speed = boss->m_rigidbody->Velocity().x;
    if (boss->spine->ClipOn(0) == "attack_3_4_stun_loop") {  // its head shows where it looks
      float head = turtle.x + 2 * Sign(boss->object->LocalScale().x);
      // The ball is behind when head and ball lie on different sides of the turtle's middle. As
      // way runs from ball to turtle, that gives a positive product: turtle at 20, head at 22 and
      // ball at 17 give 2 * 3, and it jumps over the shell.
      bool behind = (head - turtle.x) * way > 0;
      return Keys{Toward(head, 0), behind && std::abs(way) < 3.5f};
    }
    bool bullet = std::ranges::any_of(FindAll<ObjectEnemyBullet>(),
                                      [me](auto* shot) { return Distance(Vec2(shot->object->Position()), me) < 2.5f; });
    if (std::abs(speed) < 1) return Keys{std::abs(way) < 7 ? (turtle.x < 25 ? 1 : -1) : 0, bullet};
    // Opposite signs mean approach: with the turtle 4 to the right at a speed of -8 the product is
    // -32. The ball then runs against it and jumps.
    bool comes = speed * way < 0 && std::abs(way) < 5;
    return Keys{comes ? (speed > 0 ? -1 : 1) : 0, comes};
  };
  WinLosingInEveryPhase(player);
  EXPECT_LE(m_lost, 2) << "a fair fight";
}
