/*
 * Checks what happens around a boss fight, using the rock: how it begins, what bought help does,
 * who pays the stars and how a lost ball interrupts it. The rock's own hops are measured by its
 * height. Events are written to a log as text, and each Take() is compared with what was raised
 * since the one before, so the order of those calls matters.
 */
#include "core/main_controller.h"
#include "core/main_model.h"
#include "enemies/bosses/object_boss_rock.h"
#include "objects/level_objects.h"
#include "objects/pickups/object_coin_physic.h"

class BossTest : public LevelObjectTest {
 protected:
  BossTest() {
    Ground({0, 0}, {24, 2}, level);
    for (float x : {-11.0f, 11.0f}) Ground({x, 9}, {2, 10}, level);
    PutBall({0, 30});
    MainModel::levelResult = std::make_shared<LevelResult>();
    log.Watch(GameController::bossAppearEvent, "appear");
    log.Watch(GameController::bossReadyEvent, "ready");
    log.Watch(MainController::openPopupEvent, "popup");
    log.Watch(GameController::triggerEvent, "key");
  }

  ObjectBossRock* PutRock(float x, const std::string& key = "won") {
    auto* boss = Put("boss-rock", {x, 1.2f})->Get<ObjectBossRock>();
    boss->keyExecute = key;
    return boss;
  }
  void Fight() {
    Steps(2);
    MoveBall({0, 4});
    MoveBall({0, 30});
    RunSeconds(4.5f);
    // Drops the events of the beginning, so that tests see only what comes after it.
    log.Take();
  }
  // Whether it leaves the ground in that time.
  bool Hops(Ref<ObjectBoss> boss, float seconds) {
    for (float t = 0; t < seconds && boss; t += kPhysicsStep) {
      Steps(1);
      // The step may have destroyed the boss, so it is asked for again before its height is read.
      // The rock is put at 1.2, and 1.6 is clearly off the ground.
      if (boss && boss->object->Position().y > 1.6f) return true;
    }
    return false;
  }

  RaiseLog log;
};

TEST_F(BossTest, TheyComeOnceWhenTheBallIsNearAndTheLastOneStartsTheFight) {
  auto *left = PutRock(-5), *right = PutRock(5);
  Steps(2);
  EXPECT_EQ(left->spine->object->LocalScale().x, 0);
  MoveBall({-1, 3});
  EXPECT_EQ(log.Take(), "appear\n");
  MoveBall({0, 30});
  // The ball comes near a second time, and the empty log further down shows that nothing appeared
  // again.
  MoveBall({1, 3});
  MoveBall({0, 30});
  left->OnHurt();
  EXPECT_EQ(left->currentHp(), left->health) << "the fight hasn't begun";
  RunSeconds(1);
  // Beaten during the entry, it raises its key only later, together with the start of the other
  // one's fight.
  right->Hurt(9);  // by what it may be: the other one begins alone
  EXPECT_EQ(log.Take(), "");
  RunSeconds(4);
  EXPECT_EQ(left->spine->object->LocalScale().x, 1);
  EXPECT_EQ(log.Take(), "key won 1 …\nready\n");
  EXPECT_TRUE(Hops(left, 2));
}

TEST_F(BossTest, BoughtHelpLowersItsHealthButNeverToNothing) {
  // The results fit the ten points divided by the ratio: 10 / 3 gives 3, 10 / 50 would give 0 and
  // is kept at 1, and a ratio of 0 changes nothing.
  const struct { int ratio, health; } rows[] = {{3, 3}, {0, 10}, {50, 1}};
  for (auto [ratio, health] : rows) {
    Object* old = Put("boss-rock", {0, 1.2f});
    auto* boss = old->Get<ObjectBossRock>();
    boss->health = 10;
    boss->itemDamage.ratio = ratio;
    boss->itemDamage.active = true;
    // A rock comes with five points, so a negative hurt of 5 raises it to the ten set above.
    boss->Hurt(-5);  // as many points as it may have
    Steps(2);
    GameController::BossAppear();
    RunSeconds(4.5f);
    // No "ready" yet: the fight waits while the offer is open.
    EXPECT_EQ(log.Take(), "appear\npopup BoostItems 1\n");
    GameController::UseBoostItem(boss->Offers().front());
    EXPECT_EQ(boss->health, health);
    EXPECT_EQ(boss->currentHp(), health);
    // The next row needs an arena with a single boss.
    Destroy(old);
    Steps(1);
  }
}

TEST_F(BossTest, OnlyTheLastOneBeatenPaysTheStars) {
  auto *first = PutRock(-5, "first"), *last = PutRock(5, "last");
  Fight();
  for (auto* boss : {first, last}) {
    // Asked before each one is beaten, so the second round proves that the first boss paid
    // nothing.
    EXPECT_EQ(MainModel::levelResult->point, 0);
    Ref<Object> rest = boss->object;
    boss->Hurt(boss->health);
    RunSeconds(4);
    EXPECT_FALSE(rest);
  }
  EXPECT_EQ(MainModel::levelResult->point, 3);
  EXPECT_EQ(log.Take(), "key first 1 …\nkey last 1 …\n");
  EXPECT_EQ(FindAll<ObjectCoinPhysic>().size(), 2u);
}

TEST_F(BossTest, TheRockStaysInItsArenaAndIsBeatenOnItsHead) {
  auto* rock = PutRock(0);
  Fight();
  float left = 0, right = 0;
  for (int i = 0; i < 900; ++i) {
    Steps(1);
    left = std::min(left, rock->object->Position().x);
    right = std::max(right, rock->object->Position().x);
  }
  // It must use the arena, past 6 on both sides, without its middle getting to the walls' faces at
  // 10.
  EXPECT_LT(left, -6);
  EXPECT_GT(right, 6);
  EXPECT_GT(left, -10);
  EXPECT_LT(right, 10);
  Ref<Object> rest = rock->object;
  for (int hits = 1; hits <= 5; ++hits) {
    ball->object->SetPosition(rock->object->Position() + Vec3(0, 2.6f, 0));
    ball->Get<Body>()->SetVelocity({0, -14});
    // Waits until the ball moves up again, for 40 steps at most.
    for (int i = 0; i < 40 && ball->Get<Body>()->Velocity().y <= 0; ++i) Steps(1);
    EXPECT_EQ(rock->currentHp(), 5 - hits);
    EXPECT_GT(ball->Get<Body>()->Velocity().y, 3) << "thrown back up";
    MoveBall({0, 30});
    RunSeconds(1);  // it hangs in the air, and falls
    // Hops() is false too for a boss that is gone, as after the fifth hit.
    EXPECT_EQ(Hops(rock, 3), hits < 5);
  }
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  RunSeconds(4);
  EXPECT_FALSE(rest);
  EXPECT_EQ(log.Take(), "key won 1 …\n");
}

TEST_F(BossTest, TheRockHopsOnFromABallThatHoldsItUp) {
  auto* rock = PutRock(0);
  Fight();
  ASSERT_TRUE(Hops(rock, 3));
  // Fixed sideways it can't slide off the ball, and the kinematic ball can't be pushed away, so
  // only a hop gets it free.
  rock->m_rigidbody->Freeze(Constraints::XAndRotation);
  ball->Get<Body>()->SetType(BodyType::Kinematic);
  ball->object->SetPosition(Vec2{rock->object->Position().x, 0.5f});
  RunSeconds(3);
  float top = 0;
  for (int i = 0; i < 100; ++i) {
    Steps(1);
    top = std::max(top, rock->object->Position().y);
  }
  EXPECT_GT(top, 3.5f);
}

TEST_F(BossTest, TheRockWaitsForALostBallAndFightsOn) {
  auto* rock = PutRock(0);
  Steps(2);
  GameController::BossAppear();
  RunSeconds(1);
  GameController::StopPlayer(false);  // lost while it appears
  RunSeconds(4);
  EXPECT_EQ(log.Take(), "appear\nready\n");
  EXPECT_TRUE(Hops(rock, 2));
  rock->OnHurt();  // frozen in the air
  GameController::StopPlayer(false);
  RunSeconds(2);
  // Though two seconds have passed since the hit, it stays down as long as the ball is lost.
  EXPECT_FALSE(Hops(rock, 2));
  GameController::loadSavePointEvent({});
  RunSeconds(0.5f);
  EXPECT_FALSE(Hops(rock, 0.1f));
  rock->OnHurt();
  EXPECT_TRUE(Hops(rock, 3));
  GameController::StopPlayer(false);
  rock->OnHurt();  // the lost ball falls on its head, and is back before the rock can move
  // Noted while the rock is both hurt and without a ball. Had one of the two waits swallowed the
  // other, it would still be here three seconds later.
  Vec2 place = rock->object->Position();
  GameController::loadSavePointEvent({});
  RunSeconds(3);
  EXPECT_NE(Vec2(rock->object->Position()), place);
}
