/*
 * Checks a flying boss whose hit points hang on the ghosts it sends out, and the lamp whose light
 * makes it stand still. The arena tests give the boss a lamp and places to hang it, wake it with
 * the ball and then beat its children or move the lamp. The level fight steers the ball by trying
 * each combination of keys in a short forecast and taking the cheapest.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_ghost.h"
#include "enemies/monsters/object_monster_ghost.h"
#include "objects/level_objects.h"
#include "objects/movers/object_lamp.h"
#include "support/boss_fight.h"

class GhostBossTest : public LevelObjectTest {
 protected:
  GhostBossTest() {
    PutBall({0, 60});
    for (float x : {-12.0f, 12.0f}) Ground({x, 10}, {2, 20}, level);
    MainModel::levelResult = std::make_shared<LevelResult>();
  }
  void Fight(int holders = 3) {
    boss = Put("boss-ghost", {0, 5})->Get<ObjectBossGhost>();
    // The lamp and its places are handed over before the first step. The places lie far below, so
    // that the lamp is out of the way until a test moves one.
    boss->m_lamp = Put("ghost-lamp", {0, 0})->Get<ObjectLamp>();
    boss->m_lamp->object->SetActive(false);
    for (int i = 0; i < holders; ++i) {
      Object* holder = NewObject("holder", level);
      holder->SetPosition(Vec2(static_cast<float>(i), -40));
      boss->m_lampHolder.emplace_back(holder);
    }
    Steps(2);
    MoveBall({0, 4});  // it sees the ball
    MoveBall({0, 60});
    RunSeconds(5.8f);
  }
  std::vector<ObjectMonsterGhost*> Children() const {
    auto all = FindAll<ObjectMonsterGhost>();
    // A beaten ghost can still be found for a while, so the dead ones are left out of the count.
    std::erase_if(all, [](auto* child) { return child->IsDead(); });
    return all;
  }
  // Needs a living child, as front() on an empty list is undefined.
  void KillChild() { Children().front()->Hurt(9); }

  Ref<ObjectBossGhost> boss;
};

TEST_F(GhostBossTest, LosesAHitPointAndSizeWithEachChildAndSendsTwoMoreAfterThem) {
  Fight();
  boss->m_reduceSizePercentage = 20;
  float size = boss->spine->object->LocalScale().x;
  ASSERT_EQ(Children().size(), 2u);
  // A ghost the boss didn't send; its end must not cost the boss a point.
  Object* stranger = Put("monster-ghost", {0, -20});
  Steps(1);
  stranger->Get<ObjectMonsterGhost>()->Hurt(9);
  EXPECT_EQ(boss->currentHp(), 6);
  for (int beaten = 1; beaten <= 6; ++beaten) {
    KillChild();
    // Each child takes a fifth of the present size: 0.8 after one, 0.64 after two. The sixth beats
    // the boss and shrinks it no further, hence the limit of 5.
    EXPECT_NEAR(boss->spine->object->LocalScale().x, size * std::pow(0.8f, std::min(beaten, 5)), 0.001f);
    // After an odd number one of the pair is left, after an even one two new ones have come, and
    // after the sixth nobody.
    EXPECT_EQ(Children().size(), beaten == 6 ? 0u : beaten % 2 == 1 ? 1u : 2u);
  }
  Ref<Object> rest = boss->object;
  RunSeconds(3);
  EXPECT_FALSE(rest);
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

TEST_F(GhostBossTest, FliesLevelBetweenTheWallsAndTurnsItsFace) {
  Fight();
  float left = 0, right = 0;
  for (int i = 0; i < 900; ++i) {
    Steps(1);
    float x = boss->object->Position().x;
    // Compared at every step, so the face has to turn in the same step as the flight.
    EXPECT_EQ(boss->object->LocalScale().x > 0, boss->m_rigidbody->Velocity().x > 0);
    left = std::min(left, x);
    right = std::max(right, x);
  }
  EXPECT_NEAR(left, -9.3f, 0.1f);
  EXPECT_NEAR(right, 9.3f, 0.1f);
  EXPECT_EQ(boss->object->Position().y, 5);
}

TEST_F(GhostBossTest, InTheLampsLightItStandsAndSendsNobody) {
  Fight();
  Object* holder = boss->m_lampHolder[0];
  // The first place is expected to hold the lamp by now. Four units below the boss its light
  // reaches it.
  holder->SetPosition(boss->object->Position() - Vec3(0, 4, 0));
  MoveBall(holder->Position() - Vec3(0, 0.5f, 0));  // lights it
  MoveBall({0, 60});
  RunSeconds(2);
  ASSERT_EQ(boss->spine->ClipOn(0), "shy");
  float x = boss->object->Position().x;
  KillChild();
  KillChild();
  RunSeconds(1);
  EXPECT_EQ(boss->spine->ClipOn(0), "shy");
  EXPECT_EQ(boss->object->Position().x, x);
  EXPECT_TRUE(Children().empty());
  RunSeconds(8);  // the lamp burns down
  EXPECT_EQ(boss->spine->ClipOn(0), "idle");
  EXPECT_EQ(Children().size(), 2u);
}

TEST_F(GhostBossTest, AnUnlitLampDoesNotStopIt) {
  Fight();
  // At the boss's own height and in the middle of its path, where a lit lamp would matter most.
  boss->m_lampHolder[0]->SetPosition(Vec2{0, boss->object->Position().y});
  float left = 0, right = 0;
  for (int i = 0; i < 900; ++i) {
    Steps(1);
    left = std::min(left, boss->object->Position().x);
    right = std::max(right, boss->object->Position().x);
  }
  EXPECT_LT(left, -9);
  EXPECT_GT(right, 9);
}

TEST_F(GhostBossTest, ABurntDownLampComesBackElsewhereIfThereIsAnotherPlace) {
  Fight(0);
  Object* lamp = boss->m_lamp->object;
  EXPECT_FALSE(lamp->Active());
  // The list only grows, from none to one and then to three places.
  for (int holders : {1, 3}) {
    while (std::ssize(boss->m_lampHolder) < holders) boss->m_lampHolder.emplace_back(NewObject("holder", level));
    for (int round = 0; round < 6; ++round) {
      Object* before = lamp->Parent();
      // Stands in for burning down, which would take seconds in each round.
      boss->m_lamp->SpreadOutComplete();
      EXPECT_FALSE(lamp->Active());
      RunSeconds(3.1f);
      EXPECT_TRUE(lamp->Active());
      // With one place the lamp has to return to it; with three it must change in all six rounds.
      EXPECT_TRUE(lamp->Parent() != before || holders == 1);
    }
  }
}

TEST_F(GhostBossTest, EndsOnceAlsoWithoutAHealthBar) {
  boss = Make(R"({"template": "boss-ghost", "components": [{"class": "ObjectBossGhost", "healthProgress": null}]})")
             ->Get<ObjectBossGhost>();
  Steps(2);
  // Doing without the bar must not even log a complaint.
  EXPECT_EQ(TakeLog(), "");
  Ref<Object> rest = boss->object;
  boss->Hurt(9);
  RunSeconds(3);
  EXPECT_FALSE(rest);
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

// It lights the lamp and touches the ghosts that cry. It runs from the others, and jumps over them at a wall.
class GhostBossFight : public BossFight {
 protected:
  Keys Choose() {
    Vec2 me = ball->Position();
    if (me.x < 14) return {1, false};
    // Once the boss has lost a point a dark lamp no longer means that the fight hasn't begun.
    if (!boss->Get<ObjectBossGhost>()->m_lamp->object->Active() && boss->currentHp() == boss->health)
      return {Toward(24), false};  // it doesn't know us yet
    Keys best;
    // More than a cost can reach here: touching a ghost is 26, and the way to the goal adds 0.3 a
    // unit. On a tie the earlier try stays, so standing still without a jump wins.
    float least = 1000;
    for (int way : {0, -1, 1})
      for (bool jump : {false, true})
        if (float cost = Cost({way, jump}); cost < least) least = cost, best = {way, jump};
    return best;
  }
  // It looks ahead for the next moment: how near it would come to a ghost, and to where it wants to be.
  float Cost(Keys keys) const {
    constexpr float kFloor = -2, kSpeed = 8.8f, kPush = 40, kJump = 12.5f, kGravity = 29, kStep = 0.05f, kFar = 2.6f;
    Object* lamp = boss->Get<ObjectBossGhost>()->m_lamp->object;
    // A crying ghost goes before the lamp. With neither there is no goal, and only the ghosts and
    // needless jumps count.
    std::optional<Vec2> goal = Nearest("idle_cry", 99);
    if (!goal && lamp->Active()) goal = lamp->Position() - Vec3(0, 0.6f, 0);
    Vec2 me = ball->Position(), speed = ball->Get<Body>()->Velocity();
    bool stands = std::abs(speed.y) < 0.5f, reaches = goal && Reach(*goal).jump;
    if (stands && keys.jump) speed.y = kJump;
    float ghost = kFar;
    for (float time = 0; time < 0.7f; time += kStep) {
      // From rest a key adds 2 per step, so the limit of 8.8 is reached in the fifth. Without a
      // key the speed stays as it is.
      speed.x = std::clamp(speed.x + static_cast<float>(keys.direction) * kPush * kStep, -kSpeed, kSpeed);
      me = {std::clamp(me.x + speed.x * kStep, 13.0f, 37.0f), me.y + speed.y * kStep};
      if (!stands || keys.jump) speed.y -= kGravity * kStep;
      me.y = std::max(me.y, kFloor);
      // The search radius is also the starting value, so ghosts beyond 2.6 cost nothing.
      if (auto near = Nearest("idle", kFar, me)) ghost = std::min(ghost, Distance(*near, me));
    }
    // Danger outweighs the rest: a ghost passing at 1.6 costs 10, a goal ten units off only 3, and
    // a jump that isn't needed, or a needed one left out, 0.5.
    return (kFar - ghost) * 10 + (goal ? std::abs(me.x - goal->x) * 0.3f : 0) + (keys.jump != reaches ? 0.5f : 0);
  }
  std::optional<Vec2> Nearest(std::string_view clip, float distance, std::optional<Vec2> from = {}) const {
    Vec2 here = from.value_or(ball->Position());
    std::optional<Vec2> nearest;
    for (auto* child : FindAll<ObjectMonsterGhost>()) {
      Vec2 place = child->object->Position();
      if (child->IsDead() || child->spine->ClipOn(0) != clip || Distance(place, here) > distance) continue;
      // The limit shrinks with each find, so one comparison serves both as the radius and as the
      // search for the nearest.
      distance = Distance(place, here);
      nearest = place;
    }
    return nearest;
  }
  Keys Reach(Vec2 place) const {
    Vec2 me = ball->Position();
    return {Toward(place.x, 0.4f), place.y > me.y + 0.6f && std::abs(place.x - me.x) < 2};
  }
};

TEST_F(GhostBossFight, CanBeWonAlsoAfterTheBallWasLost) {
  Open("premium-6_bossGhost", Vec2{-8, 0.6f});
  auto player = [this] { return Choose(); };
  WinLosingInEveryPhase(player);
}
