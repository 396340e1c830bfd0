/*
 * Fights the boss of the red and blue mode twice over: in a small arena where the heroes are set
 * in place by hand, and in its real level, where keys chosen from its state play it to the win.
 * The arena's fixture fills the boss's lamp, holders and lasers before the first steps run. Begin
 * then wakes it with the red hero and waits until it is ready. From there tests mostly poll its
 * state with Until, and events gather in a log that Take empties.
 */
#include "modes/redblue/object_boss_red_blue.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "modes/redblue/red_blue_hero.h"
#include "objects/hazards/object_laser.h"
#include "objects/hazards/shooters/object_bullet_circular.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/movers/object_lamp.h"
#include "support/boss_fight.h"
#include "support/game.h"

// The boss in the middle of a closed arena, 20 wide and 12 high, with the heroes hanging in the air.
class RedBlueBossTest : public GameTest {
 protected:
  RedBlueBossTest() {
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    // Three lives, which the checks on health count down from.
    MainModel::InitGameInfo(3, 0, PlayMode::RedBlue);
    MainModel::levelResult = std::make_shared<LevelResult>();
    level = NewObject("level");
    Ground({0, -6}, {24, 2}, level);
    Ground({0, 8}, {24, 2}, level);
    for (float x : {-11.0f, 11.0f}) Ground({x, 8}, {2, 16}, level);
    // Both start beyond the walls, whose inner sides are at -10 and 10, so nothing wakes the boss
    // before a test moves them. Without gravity they stay where they are put.
    for (auto [hero, name, x] : {std::tuple{&red, "hero-red", -30.0f}, std::tuple{&blue, "hero-blue", 30.0f}}) {
      *hero = Put(name, {x, 0})->Get<HeroView>();
      (*hero)->Get<Body>()->SetGravityScale(0);
    }
    boss = Put("boss-jester", {0, 0})->Get<ObjectBossRedBlue>();
    boss->m_lamp = Put("ghost-lamp", {0, -40})->Get<ObjectLamp>();
    boss->m_lamp->object->SetActive(false);
    // The lamp's places and the lasers lie far outside the arena, so a hero meets a lamp only when
    // a test brings them together. The places for the orbs are inside, near the walls.
    for (int i = 0; i < 2; ++i) {
      boss->m_lampHolder.emplace_back(Place({i ? 40.0f : -40.0f, -40}));
      boss->m_energyHolder.emplace_back(Place({i ? 9.0f : -9.0f, -5}));
      boss->m_lasers.emplace_back(Put("laser", {40.0f * static_cast<float>(i + 1), 40})->Get<ObjectLaser>());
    }
    log.Watch(GameController::bossAppearEvent, "appears");
    log.Watch(GameController::activeSwapRedBlueEvent, "switch");
    Steps(2);
    // Takes the event of the start out of the log, so tests begin with an empty one.
    EXPECT_EQ(log.Take(), "switch 1\n");
  }

  Object* Put(const std::string& address, Vec2 place) {
    return Instantiate(Load<Template>(address).Shared(), Vec3(place), level);
  }
  Object* Place(Vec2 place) {
    Object* made = NewObject("place", level);
    made->SetPosition(place);
    return made;
  }
  // Stops the hero as well, and two steps let a contact at the new place count. A visit and a move
  // away make one touch.
  void Move(HeroView* hero, Vec2 place) {
    hero->object->SetPosition(place);
    hero->Get<Body>()->SetVelocity({});
    Steps(2);
  }
  // The first move wakes the boss. The second takes the hero out of reach, at the height the next
  // crossing will follow.
  void Begin(float redHeight) {
    Move(red, {0, 4});
    Move(red, {-30, redHeight});
    for (int i = 0; i < 500 && !m_began; ++i) Steps(1);
    ASSERT_TRUE(m_began);
  }
  // Running out of time is no failure here, so callers check the condition again or look at the
  // time returned.
  template <class Condition>
  float Until(Condition condition, float seconds = 30) {  // how long it took
    float start = Time::Now();
    while (!condition() && Time::Now() < start + seconds) Steps(1);
    return Time::Now() - start;
  }
  float Alpha() const { return boss->spine->color.a; }
  Vec2 BossPlace() const { return boss->object->Position(); }
  // It has sideways speed only during a crossing; while it waits at a side or throws, this is
  // false.
  bool Crosses() const { return boss->m_rigidbody->Velocity().x != 0; }
  static std::vector<ObjectEnemyBullet*> Bullets() { return FindAll<ObjectEnemyBullet>(); }
  // It throws at the upper right after two crossings.
  void WaitForBullets() {
    // Two crossings come before the throw, so this may take longer than the usual limit.
    Until([] { return !Bullets().empty(); }, 60);
    ASSERT_EQ(Bullets().size(), 1u);
  }

  RaiseLog log;
  Object* level;
  HeroView *red = nullptr, *blue = nullptr;
  Ref<ObjectBossRedBlue> boss;

 private:
  // A member, so it listens before the fixture's constructor makes the boss and can't miss the
  // event.
  struct Began {
    Began() {
      GameController::bossReadyEvent.Listen(NewObject("watch")->Add<Sprite>(), [this] { began = true; });
    }
    explicit operator bool() const { return began; }
    bool began = false;
  } m_began;
};

TEST_F(RedBlueBossTest, OnlyTheRedHeroWakesItAndIsHurtByIt) {
  Move(blue, {0, 4});
  EXPECT_EQ(log.Take(), "") << "the blue one doesn't";
  Move(blue, {30, 0});
  Begin(-3);
  EXPECT_EQ(log.Take(), "appears\n");
  Until([this] { return Crosses(); });
  // Puts the start of the immortal time far into the past, so the next touch can hurt.
  MainModel::gameInfo->startImmortalTime = -100;
  Move(blue, BossPlace());
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  Move(red, BossPlace());
  EXPECT_EQ(MainModel::gameInfo->health, 2);
}

TEST_F(RedBlueBossTest, CrossesTwiceAtTheRedHerosHeightThenThrowsThreeBullets) {
  Begin(4);
  for (bool high : {true, false}) {
    // The boss takes up the hero's height within a limit: at 4 it comes at 3, at -3 it comes at
    // -3.
    Move(red, {-30, high ? 4.0f : -3.0f});
    // The sign turns the test around: the first crossing starts from the right at 12, the second
    // from the left at -12.
    Until([this, high] { return BossPlace().x * (high ? 1 : -1) > 11.5f; });
    EXPECT_NEAR(BossPlace().x, high ? 12 : -12, 0.1f);
    EXPECT_NEAR(BossPlace().y, high ? 3 : -3, 0.1f);
    // It waits about two seconds at the side before it sets off.
    EXPECT_NEAR(Until([this] { return Crosses(); }), 2, 0.2f);
    EXPECT_EQ(boss->m_rigidbody->Velocity().x < 0, high);
    Until([this] { return !Crosses(); });
    EXPECT_EQ(BossPlace().x < 0, high) << "it went all the way";
  }
  WaitForBullets();
  EXPECT_NEAR(BossPlace().x, 8, 0.01f);
  RunSeconds(2.1f);
  EXPECT_EQ(Bullets().size(), 3u);
  Destroy(Bullets()[1]->object);  // burst in its orbit
  Move(red, {0, -2});
  RunSeconds(2);
  int flying = 0;
  // A bullet in orbit hangs under another parent and moves to the level when it is let go. After
  // two seconds one of the two left is flying.
  for (auto* bullet : Bullets()) flying += bullet->object->Parent() == level;
  EXPECT_EQ(flying, 1);
  EXPECT_NEAR(Until([] { return MainModel::gameInfo->health < 3; }, 5), 2, 1);
  // The boss fades out after its throw, and the lamp must be off by then.
  Until([this] { return Alpha() < 0.05f; });
  EXPECT_FALSE(boss->m_lamp->object->Active());
}

TEST_F(RedBlueBossTest, ALampStunsItAndPutsTheLasersOut) {
  Begin(-3);
  WaitForBullets();
  Object* lamp = boss->m_lamp->object;
  ASSERT_TRUE(lamp->Active());
  // Five below the boss, a place where a hero can touch it without touching the boss.
  lamp->SetPosition(BossPlace() - Vec2{0, 5});
  Move(blue, lamp->Position());
  Move(blue, {30, 0});
  Until([this] { return boss->spine->ClipOn(0) == "shy"; }, 3);
  ASSERT_EQ(boss->spine->ClipOn(0), "shy");
  Steps(1);
  EXPECT_TRUE(Bullets().empty());
  RunSeconds(0.5f);
  // A laser that is out has a first line without width.
  auto shines = [](auto& laser) { return laser->m_lines[0]->size.x > 0; };
  EXPECT_FALSE(shines(boss->m_lasers[0]) || shines(boss->m_lasers[1]));
  EXPECT_TRUE(boss->m_stunProcessBar->Active());
  // When the stun is over, the lasers light up again, the bar goes, and the boss takes up its
  // crossings.
  RunSeconds(boss->m_stunTime);
  EXPECT_TRUE(shines(boss->m_lasers[0]) && shines(boss->m_lasers[1]));
  EXPECT_FALSE(boss->m_stunProcessBar->Active());
  Until([this] { return Crosses(); });
  EXPECT_TRUE(Crosses());
}

TEST_F(RedBlueBossTest, OrbsOfEitherHeroBeatItInEveryStateAndTheLastOneEndsItOnce) {
  // Touches an orb and sends the hero back outside, then gives the orb time to reach the boss.
  auto setOff = [this](HeroView* hero) {
    auto* orb = FindFirst<ObjectBulletCircular>();
    ASSERT_TRUE(orb);
    Move(hero, orb->object->Position());
    Move(hero, {hero == red ? -30.0f : 30.0f, -3});
    RunSeconds(0.4f);
  };
  setOff(blue);
  EXPECT_EQ(boss->currentHp(), boss->health) << "not before the fight";
  Begin(-3);
  RunSeconds(0.5f);
  // Drops the events of the waking, so the log at the end holds just what the defeat raises.
  log.Take();
  // Makes blue the current player, so the check for red below shows that the defeat switches back.
  GameController::ChangePlayer(PlayerType::Blue, blue->object);
  for (int hits = 1; hits <= boss->health; ++hits) {
    setOff(hits % 2 ? blue : red);
    if (!boss || boss->IsDead()) break;
    EXPECT_EQ(boss->currentHp(), boss->health - hits);
    // The wait grows by 2.2 seconds with each hit, so the orbs find the boss in different parts of
    // its round.
    RunSeconds(2.2f * static_cast<float>(hits));
  }
  ASSERT_TRUE(boss->IsDead());
  EXPECT_EQ(MainModel::currentPlayer, PlayerType::Red);
  // A hit on a dead boss must not end it again: one "switch 0" and three points remain.
  boss->OnHit();
  RunSeconds(0.4f);
  EXPECT_NEAR(Alpha(), 1, 0.01f) << "it is seen, wherever it hid";
  EXPECT_LT(std::abs(BossPlace().x), 9);
  RunSeconds(3);
  EXPECT_FALSE(boss);
  EXPECT_EQ(log.Take(), "switch 0\n");
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

// It crosses above the red hero or below it, wherever that isn't. When it throws, the lamp is lit; while it is stunned,
// the way to the orb is free.
class JesterFight : public BossFight {
 protected:
  static constexpr float kMiddle = 1.5f;

  // The order is the plan: run in, then the orb while it is stunned, then the lamp while it is
  // lit, and otherwise dodge. A low crossing is dodged by climbing, a high one by dropping off the
  // planks.
  Keys Choose() {
    Vec2 me = ball->Position();
    m_grounded = ball->Get<BallMovement>()->isGrounded();
    // Kept during a jump, so Climb still knows whether it started from the floor or a plank.
    if (m_grounded) m_stoodAt = me.y;
    auto* jester = boss->Get<ObjectBossRedBlue>();
    if (me.x < 15) return {1, false};
    if (auto* orb = FindFirst<ObjectBulletCircular>(); orb && boss->spine->ClipOn(0) == "shy")
      return Climb(orb->object->Position().x);
    if (Object* lamp = jester->m_lamp->object; lamp->Active()) return {Toward(lamp->Position().x), false};
    bool comes = boss->spine->color.a > 0.02f;
    if (comes && boss->object->Position().y < kMiddle) return Climb(24);
    return {comes && me.y > 0 ? Toward(me.x < 24 ? 18 : 30) : 0, false};
  }
  // From the floor over the lower planks to an upper one.
  Keys Climb(float x) const {
    Vec2 me = ball->Position();
    // The lower planks lie 3.6 to either side of the middle at 24. A goal to the right takes the
    // right one; for the middle itself the ball's own side decides.
    float step = x > 24 || (x == 24 && me.x > 24) ? 27.6f : 20.4f;
    // From the floor it walks to the plank and jumps within 0.6 of it; from there it jumps on
    // towards the goal.
    if (m_stoodAt < -1) return {Toward(step), m_grounded && std::abs(me.x - step) < 0.6f};
    return {Toward(x), m_grounded && me.y < 2};
  }

  bool m_grounded = false;
  float m_stoodAt = 0;
};

TEST_F(JesterFight, CanBeWonAlsoAfterTheHeroesWereLost) {
  Open("red-blue-10_bossJester");
  auto player = [this] { return Choose(); };
  // The ball walks to 24, from where the way out takes it beyond 40, and then on to the doors at
  // 54.5.
  auto leave = [this] { return Keys{Toward(ball->Position().x < 40 ? 24 : 54.5f)}; };
  // In this mode the keys are written down as a way, and the checks below are skipped.
  if (kWays) {
    m_outlivesBoss = true;
    return WriteWay([&] { return boss ? player() : leave(); });
  }
  // Two hits come first, so the ball is lost in the middle of the fight and has to win it after
  // coming back.
  EXPECT_TRUE(Play(
      player, [this] { return boss && boss->currentHp() <= boss->health - 2; }, 150));
  LoseBall();
  EXPECT_TRUE(Play(player, Beaten(), 200));
  // Play goes on after the boss is gone, so this has to be set before the next one starts.
  m_outlivesBoss = true;
  EXPECT_TRUE(Play(
      leave, [this] { return ball->Position().x > 40; }, 20));
  LoseBall();  // the way out opens again
  EXPECT_TRUE(Play(
      leave, [] { return MainModel::levelResult->isComplete; }, 20))
      << "only the red hero can be driven, and both are in their doors";
  ExpectCleanWin();
}
