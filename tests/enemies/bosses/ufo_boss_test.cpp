/*
 * Tests the saucer's cycle without a built level: it hovers over the ball and shoots, goes to the
 * middle, summons bombs, and flies home. The constructor sets the middle, the bomb places and the
 * two keys, then announces the boss and steps until it moves towards the ball. Tests wait for
 * clips to know the stage; only during the summoning may a touch hurt the boss. The log holds the
 * triggered keys in their order.
 */
#include "core/main_controller.h"
#include "core/main_model.h"
#include "enemies/bosses/object_boss_ufo.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/hazards/shooters/object_ufo_bomb.h"
#include "objects/level_objects.h"

class UfoTest : public LevelObjectTest {
 protected:
  UfoTest() {
    MainModel::levelResult = std::make_shared<LevelResult>();
    PutBall({6, 30});
    log.Watch(GameController::triggerEvent, "key");
    boss = Put("boss-ufo", {0, 8})->Get<ObjectBossUFO>();
    boss->centerMap = {0, 5};
    boss->spawnPositions = {{-4, 2}, {4, 2}, {8, 2}};
    boss->keyExecute = "won";
    boss->m_keyExecute = "fallen";
    Steps(2);
    GameController::BossAppear();
    // The boss starts at 0 and the ball is at 6, so passing x = 1 shows that it has set out for
    // the ball.
    for (int i = 0; i < 500 && boss->object->Position().x < 1; ++i) Steps(1);  // the fight has begun
  }
  void WaitFor(std::string_view clip) {
    for (int i = 0; i < 1500 && boss->spine->ClipOn(0) != clip; ++i) Steps(1);
    ASSERT_EQ(boss->spine->ClipOn(0), clip);
  }
  // The bullets that leave it until it shows that clip, by their direction.
  std::string ShotsUntil(std::string_view clip) {
    // A bullet's first sight gives its start and the second its direction, as an angle from
    // straight down; later ones are ignored. Serials are kept instead of pointers, since a bullet
    // may be gone by the next step.
    std::map<std::uint64_t, Vec2> starts;
    std::set<std::uint64_t> done;
    std::string directions;
    for (int i = 0; i < 1500 && boss->spine->ClipOn(0) != clip; ++i) {
      Steps(1);
      for (auto* bullet : FindAll<ObjectEnemyBullet>()) {
        Vec2 place = bullet->object->Position();
        auto [start, isNew] = starts.try_emplace(bullet->Serial(), place);
        if (isNew || !done.insert(bullet->Serial()).second) continue;
        directions += fmt::format("{:.0f} ", SignedAngle({0, -1}, place - start->second));
      }
    }
    return directions;
  }
  // The ball touches its side for a moment.
  void Touch() {
    MainModel::gameInfo->startImmortalTime = -100;
    MoveBall(boss->object->Position() + Vec3(1, 0.6f, 0));
    MoveBall({6, 30});
    ball->Get<Body>()->SetVelocity({});
  }

  Ref<ObjectBossUFO> boss;
  RaiseLog log;
};

TEST_F(UfoTest, ItShootsFromAboveTheBallAndThenSummonsBombsFromTheMiddle) {
  WaitFor("attack");
  EXPECT_NEAR(boss->object->Position().x, 6, 0.2f);
  // Two single shots straight down, then a fan of five, 18 degrees apart.
  EXPECT_EQ(ShotsUntil("attack2_loop"), "0 0 -36 -18 0 18 36 ");
  EXPECT_LT(Distance(Vec2(boss->object->Position()), Vec2(0, 5)), 0.5f);
  std::vector<ObjectUFOBomb*> bombs = FindAll<ObjectUFOBomb>();
  ASSERT_EQ(bombs.size(), 3u);
  RunSeconds(2.1f);
  // The bombs come down to the height of 2 given in spawnPositions. After 2.1 seconds the last has
  // arrived while the one before it is still above.
  EXPECT_NEAR(bombs[2]->object->Position().y, 2, 0.05f);
  EXPECT_GT(bombs[1]->object->Position().y, 2.05f) << "later bombs land sooner";
  RunSeconds(9);
  EXPECT_TRUE(FindAll<ObjectUFOBomb>().empty());
  EXPECT_EQ(boss->currentHp(), 3);
  WaitFor("attack");  // it begins anew
  EXPECT_NEAR(boss->object->Position().y, 8, 0.35f);
}

TEST_F(UfoTest, ItReachesTheGateButNotTheCheckpoint) {
  MoveBall({14, 30});
  WaitFor("attack");
  EXPECT_NEAR(boss->object->Position().x, 14, 0.2f);
  MoveBall({-40, 30});  // back at its checkpoint
  WaitFor("idle");
  WaitFor("attack");
  // The ball is at -40, but the boss goes no farther from the middle than its visible range.
  EXPECT_NEAR(boss->object->Position().x, -boss->visibleRange, 0.2f);
}

TEST_F(UfoTest, OnlyWhileItSummonsATouchHurtsItAndOnlyOne) {
  Touch();
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  for (int left = 2; left >= 0; --left) {
    WaitFor("attack2_loop");
    MainModel::gameInfo->health = 3;
    Touch();
    // The second touch in the same summoning must cost neither side anything: the boss loses one
    // health in all, and the ball keeps its 3 hearts.
    Touch();
    EXPECT_EQ(MainModel::gameInfo->health, 3);
    ASSERT_EQ(boss->currentHp(), left);
  }
  RunSeconds(3);
  EXPECT_FALSE(boss);
  EXPECT_TRUE(FindAll<ObjectUFOBomb>().empty());
  // The boss's own key comes first, as it falls, and the one for the victory after it.
  EXPECT_EQ(log.Take(), "key fallen 1 …\nkey won 1 …\n");
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

TEST_F(UfoTest, AfterASummoningThatNobodyUsedItIsDangerousOnItsWayHome) {
  WaitFor("attack2_loop");
  WaitFor("idle");
  Touch();
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_EQ(boss->currentHp(), 3);
}
