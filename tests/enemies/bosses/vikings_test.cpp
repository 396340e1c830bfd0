/*
 * Checks the viking, the mother and her children against walls, the ball and a falling mace. Most
 * tests build a small arena, put an enemy in it, let the opening of the fight pass with Fight, and
 * then use Place and Drop to bring enemy and mace together at a known spot. The log records the
 * keys that are called, so its text shows which ones came, how often and in what order. The first
 * test uses the real level instead, as it needs the markers of both floors.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_viking.h"
#include "enemies/bosses/object_boss_viking_child.h"
#include "enemies/bosses/object_boss_viking_mother.h"
#include "enemies/trigger_controller.h"
#include "objects/hazards/object_mace.h"
#include "objects/level_objects.h"

class VikingsTest : public LevelObjectTest {
 protected:
  VikingsTest() {
    // The result is shared by the whole program, so a new one keeps a test from seeing what an
    // earlier one left there.
    MainModel::levelResult = std::make_shared<LevelResult>();
    log.Watch(GameController::triggerEvent, "key");
  }
  // A floor between two walls, with a mace in the middle that drops when "drop" is called.
  void Arena() {
    Ground({0, 0}, {24, 2}, level);
    for (float x : {-11.0f, 11.0f}) Ground({x, 9}, {2, 10}, level);
    PutBall({0, 30});
    // The log watches keys, so this one shows up in it too, as "key drop 1 …".
    Put("heavy-mace", {0, 7})->Get<ObjectMace>()->m_triggerKey = "drop";
  }
  void Fight() {
    Steps(2);
    GameController::BossAppear();
    // Blows don't count during the opening: one that falls 3 seconds after BossAppear costs the
    // viking nothing. Taking the log at the end drops what the opening wrote.
    RunSeconds(4.5f);
    log.Take();
  }
  void Drop() {
    GameController::DoTrigger("drop", true, nullptr);
    RunSeconds(0.6f);
  }
  static void Place(const ObjectBase* enemy, Vec2 place) {
    // The body is moved and stopped, so that an earlier leap or fall doesn't carry the enemy away
    // from the place.
    enemy->Get<Body>()->SetPosition(place);
    enemy->Get<Body>()->SetVelocity({});
  }
  // It comes out of its mother's care.
  ObjectBossVikingChild* PutChild(Vec2 place) {
    auto* child = Put("viking-child", place)->Get<ObjectBossVikingChild>();
    // Two keys, set before Init, let a test see that a death calls both, in this order.
    child->Get<TriggerController>()->deadKeys = {"one", "two"};
    Steps(1);
    child->Init();
    return child;
  }

  RaiseLog log;
};

TEST_F(VikingsTest, TheVikingGoesRoundBothFloorsOfHisArena) {
  ObjectBossViking* viking = nullptr;
  auto begin = [&](float looks) {
    Object* arena = Put("level-w3-8_bossViking", {0, 0});
    // A scale of -1 mirrors him, so he begins the other way and takes the other pair of landing
    // places.
    arena->Find("boss-viking")->SetLocalScale({looks, 1});
    viking = arena->Find("boss-viking")->Get<ObjectBossViking>();
    Fight();
  };
  // He aims below the upper floor, or he would leap behind the display.
  auto lands = [&](Object* where, float goesOn) {
    // The markers give only x. The height comes from the floor, so a marker's own height doesn't
    // matter.
    constexpr float kUp = -0.35f, kDown = -2.95f;
    bool up = where == viking->m_topLeft || where == viking->m_topRight;
    Vec2 place{where->Position().x, up ? kUp : kDown};
    auto there = [&] { return viking->spine->ClipOn(0) == "walk" && Distance(viking->object->Position(), place) < 1; };
    // Being near isn't enough, as he may fly past in a leap; he must walk there, too. The wait
    // ends after 800 steps, and then the distance below fails.
    for (int i = 0; i < 800 && !there(); ++i) Steps(1);
    // Five more steps let his new direction show. He walks on meanwhile, hence the wider limit of
    // 1.2 after the 1 above.
    Steps(5);
    EXPECT_LT(Distance(viking->object->Position(), place), 1.2f) << where->name;
    EXPECT_EQ(Sign(viking->m_rigidbody->Velocity().x), goesOn) << where->name;
  };
  begin(1);
  lands(viking->m_bottomRight, -1);
  lands(viking->m_topLeft, 1);
  // Back at the first place: the round has closed.
  lands(viking->m_bottomRight, -1);
  Destroy(viking->object->Parent());
  begin(-1);
  lands(viking->m_bottomLeft, 1);
  lands(viking->m_topRight, -1);
}

TEST_F(VikingsTest, TheVikingLeavesABallThatItPushesAgainstAWall) {
  Arena();
  auto* viking = Put("boss-viking", {6, 1.1f})->Get<ObjectBossViking>();
  // The built arena has no markers, so the level's own object serves as one.
  viking->m_topRight = level;
  Fight();
  // The wall's inner face is at x 10, so the ball is 0.55 away from it, with the viking coming
  // from 6.
  MoveBall({9.45f, 0.55f});
  for (int i = 0; i < 200 && viking->spine->ClipOn(0) != "jump_1"; ++i) Steps(1);
  EXPECT_EQ(viking->spine->ClipOn(0), "jump_1");
}

TEST_F(VikingsTest, TheVikingGoesOnThoughABlowDropsHimOnTheBall) {
  Arena();
  auto* viking = Put("boss-viking", {6, 1.1f})->Get<ObjectBossViking>();
  Object* aside = NewObject("aside");
  aside->SetPosition({-5, 1.1f});
  // With the marker at x -5, a viking who goes on after the blow at 0 must pass -2 within the 3
  // seconds below.
  viking->m_bottomLeft = viking->m_bottomRight = viking->m_topRight = aside;
  Fight();
  ball->Get<Body>()->SetGravityScale(1);
  // From top to bottom: the mace, the viking in the air, the ball on the floor. The blow drives
  // him down onto it.
  Place(viking, {0, 4});
  MoveBall({0, 0.5f});
  ball->Get<Body>()->SetVelocity({});
  Drop();
  EXPECT_EQ(viking->currentHp(), 4);
  RunSeconds(3);
  EXPECT_LT(viking->object->Position().x, -2);
}

TEST_F(VikingsTest, OnlyMacesHurtTheVikingAndEachBlowOnce) {
  Arena();
  auto* viking = Put("boss-viking", {0, 1.1f})->Get<ObjectBossViking>();
  viking->m_bottomLeft = viking->m_bottomRight = viking->m_topLeft = viking->m_topRight = level;
  Steps(2);
  // Fight would wait too long here, as this blow has to fall during the opening.
  GameController::BossAppear();
  RunSeconds(3);
  Drop();
  RunSeconds(2);
  EXPECT_EQ(viking->currentHp(), 5) << "the fight hasn't begun";
  Place(viking, {0, 1.1f});
  // The ball comes from above, which harms some other enemies, but not him.
  MoveBall({0, 2.7f});
  MoveBall({0, 30});
  EXPECT_EQ(viking->currentHp(), 5);
  Place(viking, {0, 4});  // in a leap
  Drop();
  EXPECT_EQ(viking->currentHp(), 4);
  EXPECT_GT(viking->object->Position().y, 1) << "not pressed into the ground";
  EXPECT_EQ(viking->m_rigidbody->Velocity().x, 0);
  RunSeconds(0.9f);
  EXPECT_EQ(viking->spine->ClipOn(0), "walk");
  EXPECT_EQ(viking->currentHp(), 4);
  RunSeconds(1);
  Place(viking, {0, 1.1f});
  Drop();
  EXPECT_EQ(viking->currentHp(), 3) << "the next blow counts again";
}

TEST_F(VikingsTest, TheMotherTurnsAtWallsAndLeavesHerChildren) {
  Arena();
  auto* mother = Put("boss-viking-mother", {3, 1.3f})->Get<ObjectBossVikingMother>();
  mother->keyExecute = "won";
  Fight();
  float left = 0, right = 0;
  for (int i = 0; i < 1000; ++i) {
    Steps(1);
    left = std::min(left, mother->object->Position().x);
    right = std::max(right, mother->object->Position().x);
  }
  // The walls stand evenly around 0, so the turning points must, too: with 8 on the right, about
  // -8 on the left.
  EXPECT_NEAR(left, -right, 0.2f);
  EXPECT_GT(right, 6);
  EXPECT_LT(right, 9);
  Ref<Object> rest = mother->object;
  // Takes most of the fight away, so that she is dead after the one mace below.
  mother->Hurt(3);
  Place(mother, {0, 1.3f});
  Drop();
  EXPECT_TRUE(mother->IsDead());
  EXPECT_NE(mother->spine->ClipOn(0), "hit");
  // The children aren't there at her death yet; they come during the next 3 seconds.
  EXPECT_TRUE(FindAll<ObjectBossVikingChild>().empty());
  RunSeconds(3);
  EXPECT_FALSE(rest);
  EXPECT_EQ(log.Take(), "key drop 1 …\nkey won 1 …\n");
  auto children = FindAll<ObjectBossVikingChild>();
  ASSERT_EQ(children.size(), 2u);
  // Opposite ways give a negative product, such as 2 * -2 = -4. The small margin admits a child
  // that stands still, while 2 * 2 = 4 would fail.
  EXPECT_LT(children[0]->Get<Body>()->Velocity().x * children[1]->Get<Body>()->Velocity().x, 0.1f);
  // As children of the mother's object they would vanish with it.
  EXPECT_EQ(children[0]->object->Parent(), level);
}

TEST_F(VikingsTest, AChildHurtsTheBallByTouchAndLetsItThrough) {
  Arena();
  auto* child = PutChild({5, 0.7f});
  // Held fast, it can neither walk out of the way nor be pushed along by the ball.
  child->Get<Body>()->Freeze(Constraints::All);
  ball->Get<Body>()->SetVelocity({0, 0});
  MoveBall({3, 0.6f});
  // 0.6 seconds at speed 6 make 3.6 units, from x 3 to about 6.6. A ball that bounced off the
  // child at 5 wouldn't get past 6.
  ball->Get<Body>()->SetVelocity({6, 0});
  RunSeconds(0.6f);
  EXPECT_GT(ball->object->Position().x, 6);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
}

TEST_F(VikingsTest, AChildFallsAfterABlowAndDiesOnTheGround) {
  Arena();
  auto* child = PutChild({0, 0.7f});
  Ref<Object> rest = child->object;
  for (int hits = 1; hits <= 2; ++hits) {
    Place(child, {0, 4});
    GameController::DoTrigger("drop", true, nullptr);
    // Put back before each step, the child waits in the air for the mace instead of falling. The
    // loop ends at the blow, with 1 health left the first time and 0 the second.
    for (int i = 0; i < 50 && child->currentHp() > 2 - hits; ++i) {
      Place(child, {0, 4});
      Steps(1);
    }
    EXPECT_EQ(child->currentHp(), 2 - hits);
    if (hits == 1) {
      float y = child->object->Position().y;
      RunSeconds(0.2f);
      EXPECT_EQ(child->object->Position().y, y) << "it hangs in the air";
      RunSeconds(3);
      EXPECT_EQ(child->currentHp(), 1);
      EXPECT_EQ(child->spine->ClipOn(0).substr(0, 5), "jump_");
      // Drops the first blow's key, so the text at the end holds one "drop" and the keys of the
      // death.
      log.Take();
    }
  }
  RunSeconds(0.3f);
  // Shortly after the deadly blow it still falls; the clip has to wait for the ground.
  EXPECT_NE(child->spine->ClipOn(0), "dead");
  RunSeconds(2.5f);
  EXPECT_FALSE(rest);
  EXPECT_EQ(log.Take(), "key drop 1 …\nkey one 1 …\nkey two 1 …\n");
}
