/*
 * Checks the underground boss in a bare arena and then in its own level. The small tests follow
 * its animation clips: they step the physics until a named clip plays, then look at bullets,
 * places and hearts. Touch brings the ball to a part of the boss and returns the price in hearts,
 * while the boss's own loss is read from currentHp. The last test steers the ball by a rule that
 * looks afresh at the boss and its bullets whenever it is asked.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_underground.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/level_objects.h"
#include "support/boss_fight.h"

class UndergroundTest : public LevelObjectTest {
 protected:
  UndergroundTest() {
    // The point is the middle of a block's top. The floor's top is thus at y 0, and the walls'
    // inner faces are at x -11 and 11.
    Ground({0, 0}, {40, 2}, level);
    for (float x : {-12.0f, 12.0f}) Ground({x, 12}, {2, 13}, level);
    PutBall({0, 40});
    mole = Put("boss-underground", {0, 6})->Get<ObjectBossUnderground>();
    Steps(2);
    MoveBall({0, 14});
    MoveBall({0, 40});
    RunSeconds(5.3f);
  }
  bool Plays(std::string_view clip) const { return mole->spine->ClipOn(0) == clip; }
  bool RunUntil(std::string_view clip, float seconds) {
    // A clip that already plays counts at once, without a step. Whoever waits for the same clip
    // twice must let the first showing pass in between.
    for (float t = 0; t < seconds && !Plays(clip); t += kPhysicsStep) Steps(1);
    return Plays(clip);
  }
  // The ball comes to that part from above or from its side, and is taken away again. Returns the hearts that it lost.
  int Touch(const std::string& part) {
    // Full hearts and an immunity that began long ago make touches independent of each other;
    // otherwise a second one soon after the first would cost nothing.
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;
    MoveBall(Vec2(mole->object->Find(part)->Position()) + (part == "head" ? Vec2{0, 0.5f} : Vec2{-1, -0.2f}));
    ball->Get<Body>()->SetVelocity({});
    MoveBall({0, 40});
    return 3 - MainModel::gameInfo->health;
  }
  static std::size_t Bullets() { return FindAll<ObjectEnemyBullet>().size(); }

  ObjectBossUnderground* mole;
};

TEST_F(UndergroundTest, ItShootsTwiceAndRunsFromWallToWallWithinItsRing) {
  for (int shot = 0; shot < 2; ++shot) {
    ASSERT_TRUE(RunUntil("attack1", 4));
    // Compared as a difference, since the first shot's bullet may still fly when the second is
    // counted.
    std::size_t before = Bullets();
    RunSeconds(0.7f);
    EXPECT_EQ(Bullets(), before + 1);
    RunSeconds(0.4f);
  }
  ASSERT_TRUE(RunUntil("attack2", 3));
  EXPECT_NEAR(mole->object->Position().y, 0, 0.31f);
  ASSERT_TRUE(RunUntil("run", 3));
  RunSeconds(0.2f);
  auto ring = mole->m_objectRotate->GetAllInChildren<ObjectEnemyBullet>();
  ASSERT_EQ(ring.size(), 3u);
  for (auto* gem : ring)
    EXPECT_NEAR(Distance(gem->object->Position(), mole->m_objectRotate->Position()), mole->m_circularBulletRadius,
                0.01f);
  EXPECT_EQ(Touch("body"), 1);
  float left = 0, right = 0;
  while (!Plays("idle")) {
    Steps(1);
    left = std::min(left, mole->object->Position().x);
    right = std::max(right, mole->object->Position().x);
  }
  // It turns 2 units before the walls' inner faces at -11 and 11.
  EXPECT_NEAR(left, -9, 0.2f);
  EXPECT_NEAR(right, 9, 0.2f);
  EXPECT_NEAR(mole->object->Position().y, 6, 0.31f);
  EXPECT_TRUE(mole->m_objectRotate->GetAllInChildren<ObjectEnemyBullet>().empty());
}

TEST_F(UndergroundTest, ATouchOfItsHeadSendsItBackUnharmedAndHarmless) {
  ASSERT_TRUE(RunUntil("attack2", 15));
  ASSERT_TRUE(RunUntil("run", 3));
  RunSeconds(1);
  // With 3 health, left runs 2, 1, 0. The first touch of a round costs one health; the second
  // finds the boss on its way back and costs none. Later rounds strike it as soon as it idles.
  for (int left = mole->health - 1; left >= 0; --left) {
    EXPECT_EQ(Touch("head"), 0);
    EXPECT_EQ(mole->currentHp(), left);
    EXPECT_TRUE(mole->m_objectRotate->GetAllInChildren<ObjectEnemyBullet>().empty());
    Touch("head");
    EXPECT_EQ(mole->currentHp(), left);
    EXPECT_EQ(Touch("body"), 0);
    // After the last blow there is no idle to wait for.
    EXPECT_TRUE(left == 0 || RunUntil("idle", 6));
  }
  EXPECT_TRUE(Plays("dead"));
  Ref<Object> rest = mole->object;
  RunSeconds(2.2f);
  EXPECT_FALSE(rest);
}

// --- As it is played ---

class UndergroundFight : public BossFight {};

TEST_F(UndergroundFight, ItIsBeaten) {
  Open("w4-4_bossUnderground", Vec2{-2, 0.6f});
  auto player = [this] {
    Vec2 me = ball->Position(), mole = boss->object->Position();
    if (me.x < 14) return Keys{1};
    auto threatens = [me](auto* shot) { return Distance(Vec2(shot->object->Position()), me) < 2; };
    bool bullet = std::ranges::any_of(FindAll<ObjectEnemyBullet>(), threatens);
    float way = mole.x - me.x, speed = boss->m_rigidbody->Velocity().x;
    // While the mole is high up or plays attack2, the ball keeps 7 units away, toward the end of
    // the arena on its own side of x 26, and jumps when a bullet is within 2 units.
    if (mole.y > -4 || boss->spine->ClipOn(0) == "attack2")
      return Keys{std::abs(way) < 7 ? (me.x > 26 ? 1 : -1) : 0, bullet};
    // From above it aims at where the mole will be in 0.2 seconds: at x 20 with speed 5, that is
    // 21.
    if (me.y > mole.y + 1.6f) return Keys{Toward(mole.x + speed * 0.2f)};
    return Keys{std::abs(way) < 4 ? Toward(mole.x) : 0, std::abs(way) < 4};
  };
  WinLosingInEveryPhase(player);
  m_outlivesBoss = true;
  EXPECT_TRUE(Play([] { return Keys{1}; }, [this] { return ball->Position().x > 42; }, 15)) << "the way is open";
  EXPECT_LE(m_lost, 2) << "a fair fight";
}
