/*
 * Checks three kinds of flyers, from their path through their touches to their death. PutFlyer
 * gives them a known path, which most tests then empty so that the target stays in place, and
 * Throw sends the ball at them from a chosen side. Hearts and the ball's bounce show who was hurt.
 * The log must hold one death and one key, even for a monster that changes into its gold form
 * first.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_fire_bullet.h"
#include "enemies/monsters/object_monster_fly1.h"
#include "enemies/monsters/object_monster_fly2.h"
#include "enemies/monsters/object_monster_fly3.h"
#include "enemies/trigger_controller.h"
#include "objects/level_objects.h"

class FlyerTest : public LevelObjectTest {
 protected:
  FlyerTest() {
    log.Watch(GameController::monsterDeadEvent, "dead");
    log.Watch(GameController::triggerEvent, "key");
  }

  template <class T>
  T* PutFlyer(const std::string& address) {
    auto* flyer = Put(address, {0, 10})->Get<T>();
    // From x 0 to 6 at height 10. The checks of turning points and throws below build on these
    // numbers.
    flyer->m_path = {{0, 10, 0}, {6, 10, 0}};
    flyer->m_moveTime = 2;
    return flyer;
  }
  void Throw(Vec2 from, Vec2 velocity, int steps = 12) {
    if (!ball) {
      // Made far away and given two steps, so that it is ready before it gets its place and speed.
      PutBall({-50, 50});
      Steps(2);
    }
    ball->object->SetPosition(from);
    ball->Get<Body>()->SetVelocity(velocity);
    Steps(steps);
  }

  RaiseLog log;
};

TEST_F(FlyerTest, ItFliesToAndFroAndLooksWhereItGoes) {
  auto* flyer = PutFlyer<ObjectMonsterFly2>("monster-flyer");
  float right = 0;
  for (int i = 0; i < 95; ++i) {
    Steps(1);
    right = std::max(right, flyer->object->Position().x);
  }
  EXPECT_LT(flyer->object->LocalScale().x, 0);
  RunSeconds(1);
  EXPECT_GT(flyer->object->LocalScale().x, 0);
  EXPECT_NEAR(right, 5.7f, 0.3f);
  EXPECT_LT(flyer->object->Position().x, 4.5f);
}

TEST_F(FlyerTest, OneThatGrowsOutOfAPortalKeepsItsSize) {
  Object* holder = Make(R"({"children": [
    {"template": "monster-wave", "components": [{"class": "ObjectTriggerMonster", "m_key": "go", "m_monsters": ["a", "b"]}]},
    {"template": "monster-flyer", "name": "a", "components": [{"class": "ObjectMonsterFly2", "m_path": [[0, 0, 0], [9, 0, 0]]}]},
    {"template": "monster-stargazer", "name": "b"}]})",
                        level);
  Steps(2);
  GameController::DoTrigger("go", true, nullptr);
  PutBall({3, -2});
  RunSeconds(3);
  // Looking left or right changes only the sign of the scale, so its size is compared without it.
  for (auto* name : {"a", "b"}) EXPECT_FLOAT_EQ(std::abs(holder->Find(name)->LocalScale().x), 1) << name;
}

TEST_F(FlyerTest, ItDiesFromAboveAndHurtsFromTheSide) {
  auto* flyer = PutFlyer<ObjectMonsterFly2>("monster-flyer");
  flyer->m_path = {};
  flyer->Get<TriggerController>()->SetTriggerDead({"gone"});
  // At y 9.9 the ball meets the side of a flyer at 10.
  Throw({-2, 9.9f}, {8, 0});
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_LT(ball->Get<Body>()->Velocity().x, 0);
  EXPECT_FALSE(flyer->IsDead());
  // Ends the immunity from the first touch; otherwise the hearts would stay the same even if the
  // top hurt as well.
  MainModel::gameInfo->startImmortalTime = -100;
  Throw({0.3f, 12}, {0, -15});
  EXPECT_TRUE(flyer->IsDead());
  EXPECT_GT(ball->Get<Body>()->Velocity().y, 0);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  Ref<Object> rest = flyer->object;
  RunSeconds(1.2f);
  EXPECT_FALSE(rest);
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
}

TEST_F(FlyerTest, AHarmlessOneIsThrownAwayByAnyTouch) {
  auto* flyer = PutFlyer<ObjectMonsterFly2>("monster-flyer");
  flyer->m_path = {};
  // With no harm to give, even a touch of its side kills it.
  flyer->m_healthReduce = 0;
  Throw({-2, 9.9f}, {8, 0});
  EXPECT_TRUE(flyer->IsDead());
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  // The ball came from the left, so the flyer goes right.
  EXPECT_GT(flyer->object->Position().x, 0.2f);
}

TEST_F(FlyerTest, TheBigBallKillsItWithATouchOfItsSide) {
  auto* flyer = PutFlyer<ObjectMonsterFly2>("monster-flyer");
  flyer->m_path = {};
  flyer->health = 5;
  // Takes over the five health, so a plain hit of one wouldn't be enough.
  flyer->Created();
  Throw({-6, 9.9f}, {0, 0});
  // This makes the ball big; the time after it lets the growth finish.
  GameController::EatZazErorObject(10, "", "", false);
  RunSeconds(1.2f);
  // The big ball starts farther away than in the other throws and so needs more steps to arrive.
  Throw({-5, 9.9f}, {8, 0}, 40);
  EXPECT_TRUE(flyer->IsDead());
  EXPECT_EQ(MainModel::gameInfo->health, 3);
}

TEST_F(FlyerTest, ItsGoldFormFallsStandsStillAndPaysAtATouch) {
  Ground({0, 8}, {20, 2}, level);
  auto* flyer = PutFlyer<ObjectMonsterFly2>("monster-flyer");
  flyer->Get<TriggerController>()->SetTriggerDead({"gone"});
  Steps(2);
  ASSERT_TRUE(flyer->Transform());
  // The gold form is an object of its own. With the old one gone, the search below can find no
  // other.
  Destroy(flyer->object);
  RunSeconds(1.5f);
  auto* gold = FindFirst<ObjectMonsterFly2>();
  ASSERT_TRUE(gold);
  // The floor's top is at 8, and it rests 0.63 above that.
  EXPECT_NEAR(gold->object->Position().y, 8.63f, 0.1f);
  Vec2 place = gold->object->Position();
  Throw(place + Vec2{-2.5f, 0}, {10, 0});
  EXPECT_TRUE(gold->IsDead());
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  RunSeconds(1.2f);
  // One death over the whole test: the change itself isn't counted, and the gold form has taken
  // over the key.
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
}

TEST_F(FlyerTest, AThornyOneFallsToAWeaponAndBreaksOnTheGround) {
  Ground({0, 8}, {40, 2}, level)->tag = "ground";
  // Turns false once the flyer is destroyed, which the last check relies on.
  Ref<ObjectMonsterFly1> flyer = PutFlyer<ObjectMonsterFly1>("monster-thorn-flyer");
  flyer->m_path = {};
  Throw({0, 12}, {0, -10});
  // Even from above its thorns hurt the ball, and it survives.
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_FALSE(flyer->IsDead());
  Object* weapon = Make(R"({"tag": "weapon", "layer": "box", "components": [
      {"class": "Body", "type": "Kinematic"}, {"class": "CircleCollider"}]})",
                        level);
  // The weapon touches it from the left, so it is thrown to the right.
  weapon->SetPosition(Vec2{-0.5f, 10});
  Steps(2);
  EXPECT_TRUE(flyer->IsDead());
  Steps(5);
  EXPECT_GT(flyer->object->Position().x, 0);
  RunSeconds(4);
  EXPECT_FALSE(flyer);
}

TEST_F(FlyerTest, ASpitterShootsDownOrAheadUntilItDies) {
  for (bool ahead : {false, true}) {
    SCOPED_TRACE(ahead);
    auto* flyer = PutFlyer<ObjectMonsterFly3>("monster-spitter");
    flyer->m_path = {};
    flyer->m_timeShoot = 0.5f;
    flyer->m_fireDirectionX = ahead;
    RunSeconds(1.5f);
    auto* fire = FindFirst<ObjectMonsterFireBullet>();
    ASSERT_TRUE(fire);
    Vec2 place = fire->object->Position();
    // The fire must be more than 1 unit to the left, or more than 1 below the flyer's height of
    // 10.
    EXPECT_LT(ahead ? place.x : place.y - 10, -1);
    if (!ball) Throw({-50, 50}, {0, 0}, 1);
    MoveBall(fire->object->Position());
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    MoveBall({-50, 50});
    // The second pass expects a loss from 3 to 2 again, so hearts and immunity go back to their
    // start.
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;

    flyer->Hurt(1);
    Ref<Object> rest = flyer->object;
    RunSeconds(1.5f);
    EXPECT_FALSE(rest);
    // No fire may be left over; the next pass would take it for that of its own flyer.
    EXPECT_FALSE(FindFirst<ObjectMonsterFireBullet>());
  }
}
