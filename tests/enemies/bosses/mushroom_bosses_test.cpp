/*
 * Tests the two mushroom bosses first alone in a bare arena, then in their levels. In the arena,
 * Fight puts a boss down, sets its health and wakes it; the tests then step the physics and read
 * the boss's state from the clip on track 0. The ball is parked at height 30 and comes down only
 * for a Touch or as a target, so contacts happen when a test wants them. The log collects camera
 * shakes, which stand for impacts, and Take empties it between stages. The played fights use
 * Hunter, which picks keys from the boss's place, speed and clip.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_mushroom_baby.h"
#include "enemies/bosses/object_boss_mushroom_daddy.h"
#include "objects/hazards/shooters/object_bullet_mushroom.h"
#include "objects/level_objects.h"
#include "support/boss_fight.h"

// An arena of its own for each of them: 20 wide, its floor at 0.
class MushroomBossTest : public LevelObjectTest {
 protected:
  MushroomBossTest() {
    Ground({0, 0}, {24, 2}, level)->tag = "ground";
    for (float x : {-11.0f, 11.0f}) Ground({x, 19}, {2, 20}, level)->tag = "wall";
    PutBall({0, 30});
    log.Watch(GameController::shakeCameraEvent, "shake");
  }

  // Lowers the boss to the wanted health by hurting it for the difference, then shows it the ball
  // at height 8 for a moment to start the fight. It returns once the first attack clip plays, or
  // with a failed expectation after 8 seconds.
  template <class Boss>
  Boss* Fight(const std::string& name, float height, int health, std::string_view firstClip) {
    auto* boss = Put(name, {0, height})->Get<Boss>();
    boss->health = health;
    boss->Hurt(boss->currentHp() - health);
    Steps(2);
    MoveBall({0, 8});
    MoveBall({0, 30});
    EXPECT_TRUE(RunUntil([&] { return Plays(boss, firstClip); }, 8));
    return boss;
  }
  // The condition is asked before each step and once more at the end, so it must bear being called
  // twice in the same state.
  template <class Condition>
  bool RunUntil(Condition condition, float seconds) {
    for (float t = 0; t < seconds && !condition(); t += kPhysicsStep) Steps(1);
    return condition();
  }
  static bool Plays(const ObjectBoss* boss, std::string_view clip) { return boss->spine->ClipOn(0) == clip; }
  // The ball comes from afar, touches it, and is taken away again. Returns the hearts that it lost.
  int Touch(const ObjectBoss* boss) {
    MainModel::gameInfo->health = kFullHealth;
    // Moves the start of the ball's immunity far into the past, or an earlier touch could still
    // shield it.
    MainModel::gameInfo->startImmortalTime = -100;
    MoveBall(Vec2(boss->object->Position()) + Vec2{0.4f, 0.5f});
    EXPECT_GT(ball->Get<Body>()->Velocity().Length(), 10) << "pushed away";
    // Without this the push would carry the ball away from its parking place.
    ball->Get<Body>()->SetVelocity({});
    MoveBall({0, 30});
    return kFullHealth - MainModel::gameInfo->health;
  }

  RaiseLog log;
};

TEST_F(MushroomBossTest, TheBabyRollsIntoTwoWallsAndBouncesUntilItLiesStunned) {
  auto* baby = Fight<ObjectBossMushroomBaby>("boss-mushroom-baby", 0.9f, 2, "skill_1");
  EXPECT_FALSE(baby->m_fakeGround) << "its mound is gone";
  EXPECT_EQ(Touch(baby), 1);
  // Drops the shakes of the start, so the next Take counts only the two walls.
  log.Take();
  ASSERT_TRUE(RunUntil([&] { return Plays(baby, "skill_2_1"); }, 10));
  EXPECT_EQ(log.Take(), "shake\nshake\n");
  float top = 0;
  // The condition also works as a probe: at each step it checks the speed on both axes and keeps
  // the greatest height.
  ASSERT_TRUE(RunUntil(
      [&] {
        Vec2 velocity = baby->m_rigidbody->Velocity();
        EXPECT_LE(std::max(std::abs(velocity.x), std::abs(velocity.y)), 30.1f);
        top = std::max(top, baby->object->Position().y);
        return Plays(baby, "stun");
      },
      15));
  EXPECT_GT(top, 1.5f);
  EXPECT_EQ(log.Take(), "shake\nshake\nshake\nshake\n");

  // Lifts the stunned boss off the ground: in the air it must still hurt the ball, and it may be
  // hit only after it has dropped straight down.
  baby->object->SetPosition(baby->object->Position() + Vec3(0, 6, 0));
  EXPECT_EQ(Touch(baby), 1) << "it hasn't come down yet";
  float x = baby->object->Position().x;
  ASSERT_TRUE(RunUntil([&] { return baby->object->Position().y < 1; }, 2.5f));
  EXPECT_NEAR(baby->object->Position().x, x, 0.01f);
  EXPECT_EQ(Touch(baby), 0);
  EXPECT_EQ(baby->currentHp(), 1);
  EXPECT_TRUE(Plays(baby, "skill_1")) << "it rolls on at once";

  ASSERT_TRUE(RunUntil([&] { return Plays(baby, "stun"); }, 25));
  // The ball goes to the far side, so rolling towards it gives a positive product: with the boss
  // at 4, side is -10 and the velocity must be negative.
  float side = baby->object->Position().x > 0 ? -10 : 10;
  MoveBall({side, 30});
  ASSERT_TRUE(RunUntil([&] { return Plays(baby, "skill_1"); }, 4)) << "not beaten in time";
  RunSeconds(0.1f);
  EXPECT_GT(baby->m_rigidbody->Velocity().x * side, 0) << "towards the ball";
}

TEST_F(MushroomBossTest, TheDaddyLeapsToWhereTheBallWas) {
  auto* daddy = Fight<ObjectBossMushroomDaddy>("boss-mushroom-daddy", 1.35f, 5, "skill_1_1");
  // The wall's inner face is at 10 and the boss reaches 1.35 to each side, so a ball at 9.4 can
  // only draw it to 10 - 1.35 = 8.65.
  const struct { float ball, landing; } rows[] = {{-3, -3}, {9.4f, 8.65f}};  // beside the wall it needs room
  for (auto [x, landing] : rows) {
    MoveBall({x, 0.5f});
    ASSERT_TRUE(RunUntil([&] { return Plays(daddy, "skill_2_1"); }, 10));
    // The ball may have moved during the wait, so it is put back before the leap takes its aim.
    // Once the leap has begun it is removed, which shows that the target stays fixed.
    MoveBall({x, 0.5f});
    ASSERT_TRUE(RunUntil([&] { return Plays(daddy, "skill_2_2"); }, 2));
    MoveBall({0, 30});
    log.Take();
    ASSERT_TRUE(RunUntil([&] { return Plays(daddy, "stun"); }, 4));
    EXPECT_EQ(log.Take(), "shake\n");
    EXPECT_NEAR(daddy->object->Position().x, landing, 0.1f);
    EXPECT_NEAR(daddy->object->Position().y, 1.35f, 0.1f);
    ASSERT_TRUE(RunUntil([&] { return Plays(daddy, "skill_1_1"); }, 4));
  }
}

TEST_F(MushroomBossTest, TheDaddyThrowsSporesWhenHalfBeaten) {
  auto* daddy = Fight<ObjectBossMushroomDaddy>("boss-mushroom-daddy", 1.35f, 5, "skill_1_1");
  // Health after the hit and the clip that follows. Of 5, a rest of 3 is still more than half; 2
  // is less and brings the spores.
  const struct {
    int left;
    std::string_view then;
  } rows[] = {{4, "skill_1_1"}, {3, "skill_1_1"}, {2, "skill_3"}, {1, "skill_3"}};
  for (auto [left, then] : rows) {
    // From the second round on, the boss was hit a moment ago and must do no harm; 1.1 seconds
    // later a touch costs a heart again.
    if (left < 4) {
      EXPECT_EQ(Touch(daddy), 0) << "it spares a ball that has just hit it";
    }
    RunSeconds(1.1f);
    EXPECT_EQ(Touch(daddy), 1);
    ASSERT_TRUE(RunUntil([&] { return Plays(daddy, "stun"); }, 15));
    EXPECT_EQ(Touch(daddy), 0);
    EXPECT_EQ(daddy->currentHp(), left);
    EXPECT_TRUE(Plays(daddy, then)) << left;
  }
  ASSERT_TRUE(RunUntil([&] { return !FindAll<ObjectBulletMushroom>().empty(); }, 2));
  EXPECT_EQ(FindAll<ObjectBulletMushroom>().size(), daddy->m_shotPoints.size());
  RunSeconds(0.3f);
  for (auto* spore : FindAll<ObjectBulletMushroom>()) EXPECT_TRUE(spore->m_bulletIcon->Active()) << "it flies";
  ASSERT_TRUE(RunUntil([&] { return Plays(daddy, "skill_2_2"); }, 15));
  // The Ref turns empty when the object is destroyed, so it can be asked after the boss is gone.
  Ref<Object> rest = daddy->object;
  daddy->OnHurt();  // in the middle of its leap
  RunSeconds(1);
  ASSERT_TRUE(rest);
  EXPECT_LT(rest->Position().y, 1.5f) << "it falls";
  RunSeconds(2);
  EXPECT_FALSE(rest);
}

// --- As it is played ---

class MushroomFight : public BossFight {
 protected:
  static constexpr float kFloor = -8;

  // Over it when it comes along the ground, away from where it will land, and onto it while it is stunned.
  Player Hunter(float radius) {
    // The radius is the boss's height above the floor when it rests, as in the arena tests. For a
    // boss of 0.9, a stunned one counts as landed below -8 + 0.9 + 0.2 = -6.9.
    return [this, radius] {
      Vec2 me = ball->Position(), mushroom = boss->object->Position();
      if (me.x < 13) return Keys{1, false};
      std::string_view does = boss->spine->ClipOn(0);
      if (does == "stun" && mushroom.y < kFloor + radius + 0.2f) return Keys{Toward(mushroom.x), false};
      float speed = boss->m_rigidbody->Velocity().x, way = mushroom.x - me.x;
      // While the boss stands, the ball backs off to the side with more room, taking 25 as the
      // middle.
      if (std::abs(speed) < 1) return Keys{std::abs(way) < 6 ? (mushroom.x < 25 ? 1 : -1) : 0, false};
      bool near = std::abs(way) < 4.5f;
      // Runs against the boss's direction, to get past it instead of being chased to a wall.
      return Keys{near ? (speed > 0 ? -1 : 1) : 0, ComesLow(way, radius)};
    };
  }
  // Estimates when they meet and whether the boss will then be low enough to jump over. With
  // radius 0.9, way 4 and the boss coming at 10, wait is (4 - 0.9 - 0.5) / 15 = 0.17 seconds,
  // under the limit of 0.4; it jumps if the boss will then be below -5.6.
  bool ComesLow(float way, float radius) {
    constexpr float kBallSpeed = 5;
    Vec2 velocity = boss->m_rigidbody->Velocity();
    float closing = -velocity.x * Sign(way);
    float wait = (std::abs(way) - radius - 0.5f) / (closing + kBallSpeed);
    return closing > 0 && wait < 0.58f - 0.2f * radius &&
           boss->object->Position().y + velocity.y * wait < kFloor + radius + 1.5f;
  }
};

TEST_F(MushroomFight, TheBaby) {
  Open("premium-4_bossMushroomBaby", Vec2{3, 0.6f});
  WinLosingInEveryPhase(Hunter(0.9f));
  EXPECT_LE(m_lost, 3) << "a fair fight";
}

TEST_F(MushroomFight, TheDaddy) {
  Open("w2-12_bossMushroomDaddy", Vec2{8, 2});
  WinLosingInEveryPhase(Hunter(1.35f));
  EXPECT_LE(m_lost, 3) << "a fair fight";
}
