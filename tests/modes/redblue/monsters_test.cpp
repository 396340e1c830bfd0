/*
 * Throws two heroes at single monsters and checks who loses: the monster, or the hearts that both
 * heroes share. The fixture lays a floor and holds both heroes; PutMonster sets a monster down,
 * Throw launches one hero at it from a chosen side, and the checks read the speed after the
 * bounce, IsDead and MainModel::gameInfo. Since hearts and immortality are global state, Heal has
 * to come between two contacts that are to be judged apart.
 */
#include "modes/redblue/monsters_red_blue.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "enemies/monsters/monster_bomb.h"
#include "enemies/trigger_controller.h"
#include "modes/redblue/red_blue_hero.h"
#include "support/game.h"

// Both heroes far above a floor, and monsters on it.
class RedBlueMonstersTest : public GameTest {
 protected:
  RedBlueMonstersTest() {
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    MainModel::InitGameInfo(3, 0, PlayMode::RedBlue);
    level = NewObject("level");
    Ground({0, 0}, {60, 2}, level);
    red = Put("hero-red", {-9, 40})->Get<HeroView>();
    blue = Put("hero-blue", {9, 40})->Get<HeroView>();
    RunSeconds(0.1f);
    log.Watch(GameController::monsterDeadEvent, "dead");
  }

  Object* Put(const std::string& address, Vec2 place) {
    return Instantiate(Load<Template>(address).Shared(), Vec3(place), level);
  }
  // Clears both heroes away first, so the new monster meets nobody while it settles. A
  // GroundWalker is stopped, since Throw aims at where it was put.
  template <class T = Monster>
  T* PutMonster(const std::string& kind, Vec2 place = {0, 0.63f}) {
    Rest(red);
    Rest(blue);
    auto* monster = Put("red-blue-monster-" + kind, place)->Get<T>();
    if (auto* walker = As<GroundWalker>(monster)) walker->m_moveSpeed = 0;
    Heal();
    Steps(3);
    return monster;
  }
  // Moves the start of the immortal time far into the past too; otherwise a hit soon after another
  // would cost nothing and prove nothing.
  static void Heal() {
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;
  }
  void Throw(HeroView* hero, Vec2 from, Vec2 velocity, int steps) {
    Rest(red);
    Rest(blue);
    hero->object->SetPosition(from);
    // The hero settles at its new place before it gets its speed. At about 0.02 s a step, 14 steps
    // at speed 9 cover some 2.5 units, enough to reach a monster at 0 from -2.2.
    Steps(1);
    hero->Get<Body>()->SetVelocity(velocity);
    Steps(steps);
  }
  void Rest(HeroView* hero) {  // beside them
    hero->object->SetPosition(Vec2{hero == red ? -20.0f : 20.0f, 0.5f});
    hero->Get<Body>()->SetVelocity({});
  }
  static Vec2 Speed(const HeroView* hero) { return hero->Get<Body>()->Velocity(); }

  RaiseLog log;
  Object* level;
  HeroView *red = nullptr, *blue = nullptr;
};

TEST_F(RedBlueMonstersTest, EitherHeroBeatsThemFromAboveAndIsHurtFromTheSide) {
  for (std::string kind : {"square", "jumper", "bomb", "flyer"})
    for (auto* hero : {red, blue}) {
      SCOPED_TRACE(kind + (hero == red ? " red" : " blue"));
      Ref<Monster> monster = PutMonster(kind, {0, kind == "flyer" ? 0.9f : 0.63f});
      Throw(hero, {-2.2f, 0.5f}, {9, 0}, 14);
      EXPECT_EQ(MainModel::gameInfo->health, 2);
      EXPECT_LT(Speed(hero).x, 0);
      EXPECT_FALSE(monster->IsDead());
      Heal();
      // Falls from 1.8 above. Thanks to Heal the hero could be hurt here, so the 3 hearts
      // afterwards show that a blow from above is free.
      Throw(hero, monster->object->Position() + Vec3(0.1f, 1.8f, 0), {0, -8}, 8);
      EXPECT_TRUE(monster->IsDead());
      EXPECT_GT(Speed(hero).y, 3);
      EXPECT_EQ(MainModel::gameInfo->health, 3);
      EXPECT_EQ(log.Take(), "dead …\n");
      RunSeconds(2.5f);
      EXPECT_FALSE(monster);
    }
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(RedBlueMonstersTest, GoldFormsHurtNobodyAndAnyTouchBeatsThem) {
  for (std::string kind : {"square", "jumper", "bomb", "flyer"}) {
    SCOPED_TRACE(kind);
    auto* monster = PutMonster(kind);
    ASSERT_TRUE(monster->Transform());
    // With the first form gone, FindFirst meets what Transform left behind.
    Destroy(monster->object);
    RunSeconds(1.5f);
    auto* gold = FindFirst<Monster>();
    ASSERT_TRUE(gold && gold->m_isGold);
    Throw(blue, gold->object->Position() - Vec3(2.2f, 0.1f, 0), {9, 0}, 14);
    EXPECT_TRUE(gold->IsDead());
    EXPECT_LT(Speed(blue).x, 0);
    EXPECT_EQ(MainModel::gameInfo->health, 3);
    // Lets the beaten one vanish, or the next FindFirst could return it.
    RunSeconds(2.5f);
  }
}

TEST_F(RedBlueMonstersTest, OnlyTheBigHeroRunsThemOver) {
  GameController::EatZazErorObjectRedBlue(60, "", "", false, blue->object);
  RunSeconds(1.5f);
  for (std::string kind : {"square", "flyer"}) {
    SCOPED_TRACE(kind);
    auto* monster = PutMonster(kind, {0, 1});
    Throw(red, {-2.2f, 0.5f}, {9, 0}, 14);
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    EXPECT_FALSE(monster->IsDead());
    Heal();
    Throw(blue, {-5, 2.1f}, {9, 0}, 30);
    EXPECT_TRUE(monster->IsDead());
    EXPECT_EQ(MainModel::gameInfo->health, 3);
    Destroy(monster->object);
  }
}

TEST_F(RedBlueMonstersTest, AHarmlessFlyerOnlyPushes) {
  auto* flyer = PutMonster<ObjectMonsterFly2>("flyer");
  flyer->m_healthReduce = 0;
  Throw(red, {-2.2f, 0.5f}, {9, 0}, 14);
  EXPECT_LT(Speed(red).x, 0);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  EXPECT_FALSE(flyer->IsDead());
}

TEST_F(RedBlueMonstersTest, TheBombTakesAllHeartsOfBoth) {
  auto* bomb = PutMonster<ObjectMonsterGroundBoom>("bomb");
  bomb->m_explosionTime = 0.5f;
  Throw(blue, {-4, 0.5f}, {}, 1);
  // The bomb's object goes away by itself, so this Ref is asked before each look through the plain
  // pointer.
  Ref<Object> rest = bomb->object;
  while (rest && bomb->spine->ClipOn(0) != "dead") Steps(1);
  // Only blue stands near; red is 20 units off, yet no heart is left, since both draw on one
  // count.
  Throw(blue, {-1.6f, 0.5f}, {}, 1);
  for (int i = 0; i < 200 && rest; ++i) Steps(1);
  Steps(2);
  EXPECT_FALSE(rest);
  EXPECT_EQ(MainModel::gameInfo->health, 0);
}
