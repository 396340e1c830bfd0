// What the stick fighter's enemies throw, and what it leaves behind.
#include "core/st_game_controller.h"
#include "modes/stick/enemies/st_enemy_bullet.h"
#include "modes/stick/enemies/st_enemy_bullet_attackable.h"
#include "modes/stick/enemies/st_object_bomb.h"
#include "modes/stick/enemies/st_object_bullet_wave.h"
#include "modes/stick/enemies/st_object_magic_line.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "objects/level_objects.h"

struct StickBulletsTest : LevelObjectTest {
  StickBulletsTest() { STGameController::Init(); }

  // Init gives the shot its way, the speed 10 and a blow of 10; a shot that is only Put has no
  // blow, which one case below uses.
  STEnemyBulletAttackable* Throw(Vec2 from, Vec2 way, const char* shot = "ink-shot") {
    auto* bullet = Put(shot, from)->Get<STEnemyBulletAttackable>();
    bullet->Init(way, 10, MakeBlow(10, bullet->object));
    return bullet;
  }
  STObjectMonster* PutMonster(Vec2 place) {
    Object* made = Make(R"({"tag": "monster", "layer": "monster", "components": [
      {"class": "Body", "type": "Kinematic"}, {"class": "BoxCollider", "size": [1, 1]}, {"class": "STObjectMonster"}]})",
                        level);
    made->SetPosition(place);
    return made->Get<STObjectMonster>();
  }
  Object* PutFighter(Vec2 place) {
    Object* fighter = Put("stick-fighter", place);
    fighter->Get<Body>()->SetGravityScale(0);
    return fighter;
  }
  void Beat(const Component* bullet) { Strike(bullet->object, MakeBlow(10, level)); }
  // Runs the game for 0.1 s to measure, so each call also uses up that much of the times in a
  // test. It gives no direction, only how fast.
  float SpeedOf(const Component* bullet) {
    Vec2 before = bullet->object->Position();
    RunSeconds(0.1f);
    return Distance(before, Vec2(bullet->object->Position())) / 0.1f;
  }
};

TEST_F(StickBulletsTest, ABulletIsAsFastAtAnyFrameRate) {
  for (float frame : {0.02f, 0.1f}) {
    auto* bullet = Make(R"({"components": [{"class": "STEnemyBullet"}]})")->Get<STEnemyBullet>();
    // The way is 3 long but the speed still 10, so its length doesn't count: 125 steps of 0.02 s
    // or 25 of 0.1 s both end at 10 * 2.5 = 25.
    bullet->Init({3, 0}, 10);
    Steps(static_cast<int>(std::lround(2.5f / frame)), frame);
    EXPECT_NEAR(bullet->object->Position().x, 25, 0.01f) << frame;
  }
}

// A first blow turns the shot and makes it 1.5 times as fast, 10 to 15; a further one halves that
// to 7.5 for a while.
TEST_F(StickBulletsTest, TheFirstBlowSendsTheBossesShotBackAndFurtherOnesSlowIt) {
  auto* shot = Throw({0, 0}, {1, 0});
  RunSeconds(0.5f);
  Beat(shot);
  RunSeconds(0.1f);
  EXPECT_LT(shot->object->Position().x, 5);
  EXPECT_NEAR(SpeedOf(shot), 15, 0.1f);
  Beat(shot);
  EXPECT_NEAR(SpeedOf(shot), 7.5f, 0.1f);
  RunSeconds(0.5f);
  // The second blow is 0.6 s old here. The slow time must start over: at the next measure that
  // blow is 1.1 s old, and the third, at the same age, is found to have worn off.
  Beat(shot);
  RunSeconds(0.5f);
  EXPECT_NEAR(SpeedOf(shot), 7.5f, 0.1f) << "it begins anew, but isn't slower still";
  RunSeconds(0.5f);
  EXPECT_NEAR(SpeedOf(shot), 15, 0.1f);
}

TEST_F(StickBulletsTest, AReturnedShotStrikesTheMonsterThatItPassed) {
  auto* monster = PutMonster({2, 0});
  Ref<STEnemyBulletAttackable> shot = Throw({0, 0}, {1, 0});
  // At 10 a second it is at x = 5 by now, past the monster at 2 without harm; back at 15 it needs
  // only a fifth of a second.
  RunSeconds(0.5f);
  ASSERT_TRUE(shot);
  EXPECT_EQ(monster->currentHP(), 100);
  Beat(shot);
  RunSeconds(0.5f);
  EXPECT_EQ(monster->currentHP(), 90);
  EXPECT_FALSE(shot);
}

TEST_F(StickBulletsTest, AShotHurtsTheFighterOrOnlyBurstsWithoutABlow) {
  Object* fighter = PutFighter({3, -0.7f});
  Ref<Object> lying = Put("ink-shot", {3, 0});
  // Lets the shot act without Init; it bursts on the fighter but carries no blow, so the health
  // stays at 200.
  lying->Get<STEnemyBulletAttackable>()->m_noNeedInit = true;
  RunSeconds(0.5f);
  EXPECT_FALSE(lying);
  EXPECT_EQ(STGameModel::m_hp, 200);
  for (const char* kind : {"ink-shot", "ink-shot-big"}) {
    // Health is shared by both rounds, so each starts again from 200, and the fighter is put back
    // where the shot will pass.
    STGameController::Init();
    fighter->SetPosition({3, -0.7f});
    fighter->Get<Body>()->SetVelocity({});
    Ref<STEnemyBulletAttackable> shot = Throw({0, 0}, {1, 0}, kind);
    RunSeconds(1.2f);
    EXPECT_EQ(STGameModel::m_hp, 190) << kind;
    EXPECT_FALSE(shot);
  }
}

TEST_F(StickBulletsTest, ABigShotRaisesAWaveWhereItLands) {
  Ground({0, 0}, {60, 2}, level)->tag = "ground";
  PutFighter({-3.5f, 0.05f});
  auto* shot = Throw({0, 3}, {0, -1}, "ink-shot-big");
  // Differs from the shot's own 10, so 200 - 25 = 175 tells the wave's blow from a direct hit.
  shot->m_waveDamage = 25;
  RunSeconds(0.5f);
  auto* wave = FindFirst<STObjectBulletWave>();
  ASSERT_TRUE(wave);
  EXPECT_NEAR(wave->object->Position().y, 0, 0.1f);
  EXPECT_EQ(STGameModel::m_hp, 200) << "it isn't there yet";
  RunSeconds(0.94f);  // the time stands still for a third of a second when it hits
  EXPECT_EQ(STGameModel::m_hp, 175);
  EXPECT_EQ(wave->m_left->Children().size(), 5u);
  EXPECT_NEAR(wave->m_right->Children().back()->Position().x, 5, 0.1f);
  RunSeconds(2);
  EXPECT_FALSE(FindFirst<STObjectBulletWave>());
}

TEST_F(StickBulletsTest, ABlastReachesEachOnce) {
  PutFighter({0.5f, -0.5f});
  auto *near = PutMonster({-1, 0}), *other = PutMonster({0, 1.5f}), *far = PutMonster({5, 0});
  Object* bomb = Make(R"({"components": [{"class": "CircleCollider", "isTrigger": true, "radius": 2},
    {"class": "STObjectBomb", "m_contactFilter2D": {"layers": ["player", "monster"], "triggers": false}}]})",
                      level);
  // The blast happens inside Init, with no step after it, so the colliders get their steps before.
  Steps(2);
  bomb->Get<STObjectBomb>()->Init(40, 1);
  EXPECT_EQ(STGameModel::m_hp, 160);
  EXPECT_EQ(near->currentHP(), 60);
  EXPECT_EQ(other->currentHP(), 60);
  EXPECT_EQ(far->currentHP(), 100);
}

TEST_F(StickBulletsTest, ATetherHoldsUntilItsMonsterIsGone) {
  for (bool dies : {true, false}) {
    Ref<Object> monster = PutMonster({0, 4})->object, line = Put("ink-tether", {});
    line->Get<STObjectMagicLine>()->Init(level, monster);
    EXPECT_EQ(line->LocalScale().x, 0);
    RunSeconds(1.1f);
    EXPECT_NEAR(line->LocalScale().x, 7, 0.01f);
    EXPECT_NEAR(line->Right().y, 1, 0.01f);
    // The tether has to let go on the event alone as well, while the monster's object still
    // exists.
    dies ? GameController::MonsterDead(monster) : Destroy(monster.Get());
    RunSeconds(0.3f);
    ASSERT_TRUE(line);
    EXPECT_LT(line->LocalScale().x, 6);
    RunSeconds(0.4f);
    EXPECT_FALSE(line);
  }
}

TEST_F(StickBulletsTest, AThrownShotOnlyGoesWhenItFallsOutOfView) {
  Make(R"({"tag": "MainCamera", "components": [{"class": "Camera", "size": 5}]})");
  Ref<Object> shot = Make(R"({"components": [{"class": "Body"}],
    "children": [{"components": [{"class": "Sprite", "image": "ink-shot"}, {"class": "STObjectAutoDestroyBullet"}]}]})",
                          level);
  shot->Get<Body>()->SetVelocity({0, 14});
  float highest = 0;
  // Thrown up at 14, it rises above 8 and comes down again in these 140 steps, and it must exist
  // in each of them.
  for (int i = 0; i < 140; ++i) {
    Steps(1);
    ASSERT_TRUE(shot) << i;
    highest = std::max(highest, shot->Position().y);
  }
  EXPECT_GT(highest, 8);
  RunSeconds(1);
  EXPECT_FALSE(shot);
}
