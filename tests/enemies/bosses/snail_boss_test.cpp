/*
 * Tests the snail in two forms: one that charges into walls and can be hit while stunned, and one
 * that suffers when the friends it summons are killed. SnailTest builds a small arena, and Begin
 * must run before a test looks for attacks, since it wakes the snail and sits out its entrance.
 * The tests then step until a clip shows and compare health before and after. SnailFight plays
 * both forms in their levels, with players that decide anew at each thought from the places of
 * ball, snail and friends.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_snail.h"

#include "enemies/monsters/object_monster_square.h"
#include "objects/level_objects.h"
#include "support/boss_fight.h"

class SnailTest : public LevelObjectTest {
 protected:
  SnailTest() {
    Ground({0, 0}, {40, 2}, level)->tag = "ground";
    for (float x : {-16.0f, 16.0f}) Ground({x, 8}, {2, 9}, level);
    PutBall({0, 30});
    snail = Put("boss-snail", {0, 1})->Get<ObjectBossSnail>();
  }
  // Shows the ball to the snail for a moment, then checks after 5.5 seconds that it hasn't begun
  // to walk. Two more seconds let the entrance end.
  void Begin() {
    Steps(2);
    MoveBall({0, 8});
    MoveBall({0, 30});
    RunSeconds(5.5f);
    EXPECT_FALSE(Plays("walk")) << "it shows itself first";
    RunSeconds(2);
  }
  bool Plays(std::string_view clip) const { return snail && snail->spine->ClipOn(0) == clip; }
  // Returns what plays at the end, so it is true at once if the clip is already on.
  bool RunUntil(std::string_view clip, float seconds) {
    for (float t = 0; t < seconds && !Plays(clip); t += kPhysicsStep) Steps(1);
    return Plays(clip);
  }
  // The ball falls on it from above, and is taken away again. Returns the hearts that it lost.
  int FallOnIt(float aside) {
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;
    // The offset follows the way the snail faces: positive is towards its head, negative towards
    // its shell. With a scale of -1, an offset of -0.8 puts the ball 0.8 to the right.
    MoveBall(Vec2(snail->object->Position()) + Vec2{aside * Sign(snail->object->LocalScale().x), 3});
    ball->Get<Body>()->SetVelocity({0, -10});
    Steps(8);
    ball->Get<Body>()->SetVelocity({});
    // The blow may have destroyed the snail, which empties the Ref.
    if (snail) MoveBall({0, 30});
    return 3 - MainModel::gameInfo->health;
  }

  Ref<ObjectBossSnail> snail;
};

TEST_F(SnailTest, OnlyAWallMakesItVulnerableForOneBlow) {
  Begin();
  ASSERT_TRUE(RunUntil("run", 4));
  EXPECT_EQ(FallOnIt(-0.5f), 1);
  for (float place : {-0.8f, 1.0f}) {  // its shell, its head
    int before = snail->currentHp();
    ASSERT_TRUE(RunUntil("stun", 10));
    EXPECT_EQ(FallOnIt(place), 0);
    EXPECT_EQ(snail->currentHp(), before - 1);
    EXPECT_TRUE(Plays("hit"));
    // A second blow in the same stun must change nothing, which is why the health is compared with
    // the same value again.
    FallOnIt(place);
    EXPECT_EQ(snail->currentHp(), before - 1);
    ASSERT_TRUE(RunUntil("walk", 1));
  }
  ASSERT_TRUE(RunUntil("stun", 10));
  EXPECT_TRUE(RunUntil("walk", 2.5f)) << "nobody hit it in time";
}

TEST_F(SnailTest, ItSuffersWithEachOfItsFriends) {
  auto friendAt = [this](float x) {
    Object* monster = Put("monster-square", {x, 5});
    // The friends wait inactive until their wave calls them, so being active tells which wave has
    // come.
    monster->SetActive(false);
    return monster;
  };
  auto kill = [this](Object* monster) {
    monster->Get<ObjectMonsterSquare>()->OnKilled();
    RunSeconds(1.5f);
  };
  Object *a = friendAt(9), *b = friendAt(9), *c = friendAt(9);
  snail->summonPositions = {{-6, 1}, {6, 1}};
  // Three waves, each with its monsters and the health that the snail has left after them. The
  // first needs both a and b dead: after a it still has 3, after b it has 2. The empty one costs
  // nothing, and the last leaves 0 and so kills it.
  snail->m_monsters = {{{a, b}, 2}, {{}, 2}, {{c}, 0}};
  Begin();
  ASSERT_TRUE(RunUntil("walk", 4));
  EXPECT_TRUE(a->ActiveInHierarchy());
  EXPECT_FALSE(c->ActiveInHierarchy());
  EXPECT_NEAR(b->Position().x, 6, 3);
  kill(a);
  EXPECT_EQ(snail->currentHp(), 3);
  kill(b);
  EXPECT_EQ(snail->currentHp(), 2) << "what the wave leaves it";
  float place = snail->object->Position().x;
  ASSERT_TRUE(RunUntil("walk", 4)) << "an empty wave";
  EXPECT_NEAR(snail->object->Position().x, place, 0.1f) << "it stands to growl";
  RunSeconds(4);
  ASSERT_TRUE(c->ActiveInHierarchy());
  kill(c);
  EXPECT_TRUE(Plays("dead"));
  RunSeconds(2);
  EXPECT_FALSE(snail);
}

TEST_F(SnailTest, ItLeavesABallThatItPushesAgainstAFriend) {
  snail->summonPositions = {{0, 1}};
  snail->m_isRight = true;
  Begin();
  // A monster's box close to the right wall; the ball lies just before it and gets caught between
  // the two.
  Make(R"({"layer": "monster", "position": [14.4, 0.5], "components": [{"class": "BoxCollider"}]})", level);
  ball->Get<Body>()->SetGravityScale(1);
  MoveBall({13, 0.5f});
  float right = 0;
  for (int i = 0; i < 500; ++i) {
    // Refilled at each step, so that the squeezed ball survives all 500.
    MainModel::gameInfo->health = 3;
    Steps(1);
    right = std::max(right, snail->object->Position().x);
  }
  // The snail must have come as far as the ball and then turned back by more than 1.
  EXPECT_GT(right, 10);
  EXPECT_LT(snail->object->Position().x, right - 1);
}

// --- As it is played ---

class SnailFight : public BossFight {};

// It waits on the plank until the snail has run against a wall.
TEST_F(SnailFight, ItsCharge) {
  Open("w1-6_bossSnail", Vec2{6, 1.5f});
  auto player = [this] {
    Vec2 me = ball->Position(), snail = boss->object->Position();
    constexpr float kPlank = 25.5f;
    if (me.x < 14) return Keys{1};
    bool onPlank = me.y > -2.2f;
    auto clip = boss->spine->ClipOn(0);
    // Only now can the snail be hit, so the ball leaves the plank for it. It jumps just from the
    // ground and within 5, to come down on it.
    if (clip == "impact" || clip == "stun") return Keys{Toward(snail.x, 0), !onPlank && std::abs(snail.x - me.x) < 5};
    return Keys{To(kPlank), !onPlank && std::abs(me.x - kPlank) < 2.5f};
  };
  WinLosingInEveryPhase(player);
  // Set before playing on, as the ball now has to go its way without a boss.
  m_outlivesBoss = true;
  EXPECT_TRUE(Play([] { return Keys{1}; }, [this] { return ball->Position().x > 42; }, 20))
      << "it shows its flight first";
  EXPECT_LE(m_lost, 2) << "a fair fight";
}

TEST_F(SnailFight, ItsFriends) {
  Open("w1-12_bossSnailHurt");
  // It waits on a plank, and goes for a friend of the snail while that one is away from both.
  auto player = [this] {
    Vec2 me = ball->Position();
    float snail = boss->object->Position().x, speed = boss->m_rigidbody->Velocity().x;
    bool onTheWay = me.x<14, onPlank = me.y> - 2.3f;
    auto distance = [me](const ObjectBase* enemy) { return std::abs(enemy->object->Position().x - me.x); };
    // It jumps while there is time to: it thinks again only after a part of its way there.
    const float run = 1.8f + RunPerThought();
    auto isNear = [&](const ObjectBase* enemy, float reach) { return distance(enemy) < std::max(reach, run); };
    // Farther than 6 is away, and so is more than 4 if the snail is leaving. With the snail at 20
    // and x at 15, a speed of 2 gives 5 * 2 > 0, so it counts; a speed of -2 doesn't.
    auto isAway = [&](float x) {
      return std::abs(snail - x) > 6 || (std::abs(snail - x) > 4 && (snail - x) * speed > 0);
    };
    // The search finds the snail too, so it is left out along with the dead. In the arena a friend
    // counts only on the ball's side of the snail, or the ball would have to pass the snail to
    // reach it.
    auto counts = [&](const ObjectBase* enemy) {
      float x = enemy->object->Position().x;
      if (enemy->IsDead() || enemy == boss.Get()) return false;
      return onTheWay ? x < 13 : x > 13 && isAway(x) && (x < snail) == (me.x < snail);
    };
    ObjectBase* next = nullptr;
    for (auto* monster : FindAll<ObjectBase>())
      if (counts(monster) && (!next || distance(monster) < distance(next))) next = monster;
    // Almost no speed means that something blocks the way, so it jumps then as well.
    if (onTheWay) return Keys{1, (next && isNear(next, 2.5f)) || std::abs(ball->Get<Body>()->Velocity().x) < 0.1f};
    if (next && isAway(me.x)) {
      float prey = next->object->Position().x;
      // In the air it steers to stay above its prey. On the ground it first backs off if closer
      // than 1.8, as it needs room for the jump.
      if (me.y > -4.3f) return Keys{To(prey)};
      return distance(next) < 1.8f ? Keys{-Toward(prey, 0)} : Keys{Toward(prey), isNear(next, 4.2f)};
    }
    // Takes the plank on its own side of the snail, so it needn't cross its path.
    float plank = me.x < snail ? 19.5f : 31.5f;
    return Keys{To(plank), !onPlank && std::abs(me.x - plank) < 3};
  };
  WinLosingInEveryPhase(player);
  m_outlivesBoss = true;
  EXPECT_TRUE(Play([] { return Keys{1}; }, [this] { return ball->Position().x > 42; }, 15)) << "the way is open";
  EXPECT_LE(m_lost, 3) << "a fair fight";
}
