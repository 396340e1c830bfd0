/*
 * Tests the walking monsters, square, jumper and mushroom, on a platform 12 units wide: turning,
 * stomps, side hits, drops, explosions, the gold form and waves. PutWalker() gives each one the
 * key "gone", so a death shows in the log as "dead" followed by that key. Tests either let the
 * ball strike or send OnHit and OnKilled straight to the object, which separates the reaction from
 * the physics. Many set the speed to 0 to keep the target in place.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_ground_jump.h"
#include "enemies/monsters/object_monster_mushroom.h"
#include "enemies/monsters/object_monster_square.h"
#include "enemies/object_trigger_monster.h"
#include "enemies/trigger_controller.h"
#include "objects/level_objects.h"
#include "objects/pickups/boxes/item_dropper.h"
#include "objects/pickups/object_single_pickups.h"

namespace {
// Counts its rescues instead of just noting one, so that being freed twice would be seen.
class Captive : public Component {
 public:
  void Rescue() { ++rescued; }
  int rescued = 0;
};
// The monsters can't know this local class, so Rescue has to be registered to be callable by name.
COMPONENT(Captive, Component) { METHODS(Rescue); }
}  // namespace

class WalkerTest : public LevelObjectTest {
 protected:
  WalkerTest() {
    Ground({0, 0}, {12, 2}, level);
    log.Watch(GameController::monsterDeadEvent, "dead");
    log.Watch(GameController::triggerEvent, "key");
  }

  // Returns the common base, so that one loop can set the speed of different kinds. The height
  // 0.63 is where they stand on ground whose top is at 0.
  GroundWalker* PutWalker(const std::string& address, float x) {
    Object* made = Put(address, {x, 0.63f});
    made->Get<TriggerController>()->SetTriggerDead({"gone"});
    return made->Get<GroundWalker>();
  }
  void DropBallOn(const GroundWalker* monster) {
    // The ball is made on first use and far away, so tests that never drop it run without one.
    if (!ball) {
      PutBall({-50, 50});
      Steps(2);
    }
    ball->object->SetPosition(monster->object->Position() + Vec3(0, 2, 0));
    // A set speed of 10 downwards makes it a clear stomp that lands within the ten steps.
    ball->Get<Body>()->SetVelocity({0, -10});
    Steps(10);
  }

  RaiseLog log;
};

TEST_F(WalkerTest, TheyTurnAtWallsAndEdges) {
  // The wall's near face is at 5.5, so on the right the walkers turn before it. On the left there
  // is no wall, and they turn at the platform's edge at -6.
  Make(R"({"layer": "ground", "position": [6, 2], "components": [{"class": "BoxCollider", "size": [1, 6]}]})", level);
  for (auto* address : {"monster-square", "monster-mushroom"}) {
    SCOPED_TRACE(address);
    auto* monster = PutWalker(address, 0);
    monster->m_moveSpeed = 4;
    float left = 0, right = 0;
    for (int i = 0; i < 400; ++i) {
      Steps(1);
      left = std::min(left, monster->object->Position().x);
      right = std::max(right, monster->object->Position().x);
    }
    EXPECT_NEAR(left, -5.5f, 0.3f);
    EXPECT_NEAR(right, 4.6f, 0.5f);
    EXPECT_NEAR(monster->object->Position().y, 0.63f, 0.1f);
    Destroy(monster->object);
  }
}

TEST_F(WalkerTest, TwoThatMeetTurnAround) {
  auto *left = PutWalker("monster-square", -2), *right = PutWalker("monster-square", 2);
  Send(right->object, "OnAttack");
  RunSeconds(2);
  // Both began 2 units from the middle. Walking through each other would bring them to the wrong
  // side of these limits.
  EXPECT_LT(left->object->Position().x, -1.2f);
  EXPECT_GT(right->object->Position().x, 1.2f);
}

TEST_F(WalkerTest, AJumperPacesItsSpanAndHops) {
  auto* jumper = PutWalker("monster-jumper", 0)->Get<ObjectMonsterGroundJump>();
  jumper->m_moveSpeed = 4;
  // A span of 4 around an offset of 1 reaches from 1 - 2 = -1 to 1 + 2 = 3.
  jumper->m_borderLenght = 4;
  jumper->m_borderOffset = 1;
  float left = 0, right = 0, top = 0;
  for (int i = 0; i < 300; ++i) {
    Steps(1);
    Vec3 place = jumper->object->Position();
    left = std::min(left, place.x);
    right = std::max(right, place.x);
    top = std::max(top, place.y);
  }
  EXPECT_NEAR(left, -1, 0.2f);
  EXPECT_NEAR(right, 3, 0.2f);
  EXPECT_GT(top, 1.5f);
}

TEST_F(WalkerTest, TheBallHurtsThemFromAboveAndIsHurtFromTheSide) {
  for (auto* address : {"monster-square", "monster-jumper", "monster-mushroom"}) {
    SCOPED_TRACE(address);
    auto* monster = PutWalker(address, 0);
    monster->m_moveSpeed = 0;
    Steps(5);
    DropBallOn(monster);
    EXPECT_TRUE(monster->IsDead());
    EXPECT_GT(ball->Get<Body>()->Velocity().y, 5) << "thrown back up";
    EXPECT_EQ(MainModel::gameInfo->health, 3);
    // The plain pointer can't tell when the object is gone, so a Ref is taken while it still
    // exists.
    Ref<Object> rest = monster->object;
    RunSeconds(2.5f);
    EXPECT_FALSE(rest);
    // Only the beginning is compared, because what follows the death differs between the kinds.
    EXPECT_EQ(log.Take().find("dead …"), 0u);

    monster = PutWalker(address, 0);
    monster->m_moveSpeed = 0;
    Steps(5);
    // Gravity keeps the ball low as it rolls in from the side, so it can't count as a stomp. It is
    // set back to 0 at the end of the pass.
    ball->Get<Body>()->SetGravityScale(3);
    ball->object->SetPosition(Vec2{-2, 0.5f});
    ball->Get<Body>()->SetVelocity({0, 0});
    Steps(3);
    ball->Get<Body>()->SetVelocity({8, 0});
    Steps(18);
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    EXPECT_LT(ball->Get<Body>()->Velocity().x, 0);
    EXPECT_FALSE(monster->IsDead());
    // Undoes the heart and the immunity from the side hit, or the next kind would start with them.
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;
    Destroy(monster->object);
    ball->Get<Body>()->SetGravityScale(0);
  }
}

TEST_F(WalkerTest, ASquareTakesItsHitsAndFreesItsCaptiveOnce) {
  auto* square = PutWalker("monster-square", 0)->Get<ObjectMonsterSquare>();
  auto* captive = NewObject("captive", level)->Add<Captive>();
  square->m_ballToSave = captive->object;
  Steps(1);
  Send(square->object, "OnHit");
  EXPECT_TRUE(square->IsDead());
  // More blows reach a square that is already dead. They may neither log a second death nor free
  // the captive again.
  Send(square->object, "OnKilled");
  Send(square->object, "OnHit");
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
  RunSeconds(1);
  EXPECT_EQ(captive->rescued, 1);
  EXPECT_EQ(log.Take(), "");
}

TEST_F(WalkerTest, EachDropsItsItemsInItsOwnDeaths) {
  // A square drops in both deaths, a jumper only when killed, and a mushroom in neither.
  const struct {
    const char *address, *death;
    bool drops;
  } rows[] = {{"monster-square", "OnHit", true},    {"monster-square", "OnKilled", true},
              {"monster-jumper", "OnHit", false},   {"monster-jumper", "OnKilled", true},
              {"monster-mushroom", "OnHit", false}, {"monster-mushroom", "OnKilled", false}};
  for (auto& row : rows) {
    auto* monster = PutWalker(row.address, 0);
    ItemToDrop heart{Load<Template>("physics-heart"), 5};
    // The same item stands in the list twice, and two hearts are expected, so every entry counts.
    monster->object->Add<ItemDropper>()->itemList = {heart, heart};
    Steps(1);
    Send(monster->object, row.death);
    RunSeconds(2);
    auto hearts = FindAll<ObjectSingleHeartPhysics>();
    EXPECT_EQ(hearts.size(), row.drops ? 2u : 0u) << row.address << " " << row.death;
    // Hearts left lying about would be counted in the next row.
    for (auto* made : hearts) Destroy(made->object);
  }
}

TEST_F(WalkerTest, AHitSlowsOnceAndTheClipBeforeReturns) {
  auto* mushroom = PutWalker("monster-mushroom", 0);
  Steps(2);
  mushroom->health = 9;
  // Changing health doesn't change the current points, so Created() runs again to take over the 9.
  // Two hits then leave 7.
  mushroom->Created();
  // The second hit comes while the hit clip still plays. If that clip were remembered as the one
  // before, the walk would never return.
  for (int i = 0; i < 2; ++i) {
    Send(mushroom->object, "OnHit");
    EXPECT_EQ(mushroom->spine->ClipOn(0), "hit");
    Steps(10);
  }
  float stood = mushroom->object->Position().x;
  RunSeconds(0.5f);
  EXPECT_EQ(mushroom->spine->ClipOn(0), "walk");
  EXPECT_NE(mushroom->object->Position().x, stood);
  EXPECT_EQ(mushroom->currentHp(), 7);
}

TEST_F(WalkerTest, AStompedMushroomExplodesAndAKilledOneDoesnt) {
  PutBall({1.6f, 0.5f});
  for (bool stomped : {true, false}) {
    auto* mushroom = PutWalker("monster-mushroom", 0);
    mushroom->m_moveSpeed = 0;
    Steps(3);
    Send(mushroom->object, stomped ? "OnHit" : "OnKilled");
    RunSeconds(2);
    // The same number serves both passes: the blast of the stomped mushroom takes the health from
    // 3 to 2, and the killed one leaves it there.
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    ball->object->SetPosition(Vec2{1.6f, 0.5f});
    // Without this, immunity from the first blast could hide a second one.
    MainModel::gameInfo->startImmortalTime = -100;
  }
}

TEST_F(WalkerTest, TheGoldFormTakesOverKeysAndCaptive) {
  auto* square = PutWalker("monster-square", 0)->Get<ObjectMonsterSquare>();
  auto* captive = NewObject("captive", level)->Add<Captive>();
  square->m_ballToSave = captive->object;
  ASSERT_TRUE(square->Transform());
  // Transform() leaves the old square to its caller. Removing it must not count as a death, so the
  // log stays empty until the gold one is beaten.
  Destroy(square->object);
  Steps(1);
  auto* gold = FindFirst<ObjectMonsterSquare>();
  ASSERT_TRUE(gold && gold->m_isGold);
  RunSeconds(1);
  EXPECT_NEAR(gold->object->Position().x, 0, 0.01f);
  EXPECT_EQ(log.Take(), "");
  DropBallOn(gold);
  RunSeconds(1);
  EXPECT_EQ(log.Take(), "dead …\nkey gone 1 …\n");
  EXPECT_EQ(captive->rescued, 1);
}

TEST_F(WalkerTest, TheBigBallRunsThemOver) {
  auto* square = PutWalker("monster-square", 3);
  // With five points an ordinary hit wouldn't be enough, so dying at once shows the force of the
  // big ball.
  square->health = 5;
  square->Created();
  PutBall({-2, 2});
  Steps(3);
  GameController::EatZazErorObject(10, "", "", false);
  RunSeconds(1.2f);
  ball->Get<Body>()->SetVelocity({6, 0});
  // Stops at the moment of death, so that the upward throw is read before gravity has used it up.
  for (int i = 0; i < 100 && !square->IsDead(); ++i) Steps(1);
  Steps(1);
  EXPECT_TRUE(square->IsDead());
  EXPECT_GT(square->Get<Body>()->Velocity().y, 5);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
}

TEST_F(WalkerTest, WallsThatCloseInOnOneHurtIt) {
  auto* square = PutWalker("monster-square", 0);
  square->m_moveSpeed = 0;
  // The wall's near face is at 0.6. One wall alone does no harm, but the second leaves a gap of
  // only 1.2.
  Make(R"({"layer": "wall", "position": [1.1, 1], "components": [{"class": "BoxCollider", "size": [1, 2]}]})", level);
  Steps(5);
  EXPECT_FALSE(square->IsDead());
  Make(R"({"layer": "wall", "position": [-1.1, 1], "components": [{"class": "BoxCollider", "size": [1, 2]}]})", level);
  Steps(2);
  EXPECT_TRUE(square->IsDead());
}

// --- Waves ---

TEST_F(WalkerTest, AWaveComesOutOfPortalsAndCallsTheNextOne) {
  // The list names two monsters and a plain object. The bush is shown with the wave but isn't
  // counted among the real monsters.
  Object* holder = Make(R"({"name": "waves", "children": [
    {"template": "monster-wave", "components": [{"class": "ObjectTriggerMonster", "m_key": "go", "m_nextWaveKey": "next",
      "m_monsters": ["a", "b", "bush"]}]},
    {"template": "monster-square", "name": "a", "position": [-3, 2]},
    {"template": "monster-jumper", "name": "b", "position": [3, 2]},
    {"name": "bush"}]})",
                        level);
  auto* spawner = holder->GetInChildren<ObjectTriggerMonster>();
  Object *a = holder->Find("a"), *b = holder->Find("b");
  Steps(5);
  EXPECT_EQ(spawner->RealMonsters().size(), 2u);
  Instantiate(Load<Template>("challenge-kill-all-monster").Shared());
  Steps(1);
  log.Watch(GameController::completeChallengeEvent, "all beaten");
  EXPECT_FALSE(a->ActiveInHierarchy() || b->ActiveInHierarchy() || holder->Find("bush")->Active());

  // Neither the key switched off nor a different key may start the wave.
  GameController::DoTrigger("go", false, nullptr);
  GameController::DoTrigger("other", true, nullptr);
  EXPECT_FALSE(holder->Find("bush")->Active());
  GameController::DoTrigger("go", true, nullptr);
  // A repeated key must not open more portals: the 4 children plus one portal for each monster
  // make 6.
  GameController::DoTrigger("go", true, nullptr);
  EXPECT_TRUE(holder->Find("bush")->Active());
  EXPECT_EQ(holder->Children().size(), 6u) << "two portals";
  RunSeconds(1.9f);
  EXPECT_NEAR(a->Position().y, 2, 0.01f) << "held while it grows";
  EXPECT_NEAR(a->Position().x, -3, 0.01f);
  RunSeconds(1.5f);
  EXPECT_EQ(holder->Children().size(), 4u);
  EXPECT_NEAR(a->Scale().x, 1, 0.01f);
  EXPECT_NEAR(a->Position().y, 0.63f, 0.1f) << "stands on the ground";
  // Drops the events logged so far, so the next check sees the deaths alone.
  log.Take();

  // The changed jumper replaces b in the wave. Killing a therefore doesn't end it, and the next
  // key and the challenge wait for the replacement to die.
  ASSERT_TRUE(b->Get<ObjectBase>()->Transform());
  Destroy(b);
  Send(a, "OnKilled");
  EXPECT_EQ(log.Take(), "dead …\n");
  for (auto* monster : FindAll<ObjectMonsterGroundJump>()) Send(monster->object, "OnKilled");
  EXPECT_EQ(log.Take(), "dead …\nkey next 1 …\nall beaten\n");
}
