/*
 * Checks the fire turret and the hopping fireball. The turret is watched over time: first a
 * warning without bullets, then one bullet that flies ahead until it meets the ball or a wall.
 * Hearts and immunity are reset between touches, so that a loss can be put down to one cause.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_fire.h"
#include "enemies/monsters/object_monster_fire_ball.h"
#include "enemies/monsters/object_monster_fire_bullet.h"
#include "objects/level_objects.h"

class FireTest : public LevelObjectTest {};

TEST_F(FireTest, ATurretBreathesFireTheWayItFaces) {
  Ground({0, -2}, {40, 2}, level)->tag = "ground";
  for (float side : {1.0f, -1.0f}) {
    SCOPED_TRACE(side);
    Object* turret = Put("monster-fire", {0, 0});
    // At scale 1 it shoots to the left. Products with side turn the checks around for the mirrored
    // one.
    turret->SetLocalScale({side, 1});
    RunSeconds(turret->Get<ObjectMonsterFire>()->m_timeShoot + 0.2f);
    EXPECT_TRUE(FindAll<ObjectMonsterFireBullet>().empty()) << "it shows what comes";
    RunSeconds(0.8f);
    auto bullets = FindAll<ObjectMonsterFireBullet>();
    ASSERT_EQ(bullets.size(), 1u);
    float x = bullets[0]->object->Position().x;
    EXPECT_LT(x * side, -0.5f);
    // Two units ahead of the bullet: from x -1 that is -3 for side 1, and from 1 it is 3 for side
    // -1.
    PutBall({x - side * 2, bullets[0]->object->Position().y});
    RunSeconds(0.5f);
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    EXPECT_TRUE(FindAll<ObjectMonsterFireBullet>().empty());
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;
    Destroy(ball->object);
    Destroy(turret);
  }
}

TEST_F(FireTest, AWallStopsItsFire) {
  // The wall covers x -3.5 to -2.5 and y -2 to 2, across the bullet's way.
  Ground({-3, 2}, {1, 4}, level)->tag = "ground";
  Put("monster-fire", {0, 0});
  RunSeconds(2.8f);
  ASSERT_TRUE(FindFirst<ObjectMonsterFireBullet>());
  RunSeconds(0.8f);
  EXPECT_FALSE(FindFirst<ObjectMonsterFireBullet>());
}

TEST_F(FireTest, ATurretBurnsUntilLevelDataBeatsIt) {
  Object* turret = Put("monster-fire", {0, 0});
  PutBall({-3, 0});
  MoveBall({0, 0});
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  MoveBall({-3, 0});
  // Without this, the next touch would cost nothing even if the turret still burned.
  MainModel::gameInfo->startImmortalTime = -100;
  Ref<Object> rest = turret;
  Send(turret, "Hurt", 1);
  MoveBall({0, 0});
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  RunSeconds(1.5f);
  EXPECT_FALSE(rest);
  EXPECT_TRUE(FindAll<ObjectMonsterFireBullet>().empty());
}

TEST_F(FireTest, AFireballHopsInItsRhythm) {
  auto* fireball = Put("monster-fire-ball", {0, 0})->Get<ObjectMonsterFireBall>();
  fireball->m_jumpDuration = 1;
  fireball->m_jumpTime = 1;
  fireball->m_jumpHeight = 4;
  // The waits add up to 0.9, 1.55, 2.2, 2.8 and 3.55 seconds. It is up at 1.55 and 3.55, a round
  // of 2 seconds: 1 of rest and 1 of flight.
  const struct { float wait, height; } rows[] = {{0.9f, 0}, {0.65f, 4}, {0.65f, 0}, {0.6f, 0}, {0.75f, 4}};
  for (auto& row : rows) {
    RunSeconds(row.wait);
    EXPECT_NEAR(fireball->object->Position().y, row.height, 0.3f);
  }
  PutBall({0, fireball->object->Position().y});
  Steps(2);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
}
