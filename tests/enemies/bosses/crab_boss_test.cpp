/*
 * Checks a crab that is hurt by falling into pits, waits for a cutscene and then chases the ball,
 * and a second kind that throws bombs after a fall. Fight() sets up the keys and runs past the
 * entry, and Trap() opens a pit and waits for the fall and the climb out. The log of keys shows
 * what the crab raised and in which order.
 */
#include "core/main_controller.h"
#include "core/main_model.h"
#include "enemies/bosses/object_boss_crab.h"
#include "enemies/bosses/object_boss_crab_new.h"
#include "enemies/trigger_controller.h"
#include "objects/level_objects.h"
#include "objects/movers/platforms/keyed_platform.h"
#include "play/cutscene/cut_scene_controller.h"

// An arena with a pit at either end; the keys "left" and "right" open them.
class CrabTest : public LevelObjectTest {
 protected:
  CrabTest() {
    MainModel::levelResult = std::make_shared<LevelResult>();
    Ground({0, 0}, {16, 2}, level);
    for (auto [side, key] : {std::pair{-1.0f, "left"}, {1.0f, "right"}}) {
      // The floor ends at 8 and this wall's face is at 13.74 - 2 = 11.74, so the pit's middle at
      // 9.87 is halfway between them.
      Ground({side * 13.74f, 8}, {4, 20}, level);
      Put("spike-pit", {side * 9.87f, 0})->Find("hatch")->Get<ObjectMoveableGround>()->m_keyTrigger = key;
    }
    PutBall({0, 30});
    log.Watch(GameController::triggerEvent, "key");
  }

  // It begins to the left.
  CrabBoss* Fight(const std::string& address, const std::string& cutscene = "rage") {
    auto* boss = Put(address, {0, 0.86f})->Get<CrabBoss>();
    // The keys and the cutscene are set before the first step and thus before the fight begins.
    boss->m_keysExecuteHurt = {"left", "right"};
    boss->m_keyCutscene = cutscene;
    boss->keyExecute = "won";
    boss->Get<TriggerController>()->deadKeys = {"dead"};
    Steps(2);
    GameController::BossAppear();
    RunSeconds(5);
    return boss;
  }
  // Opens that pit and waits until the crab has been hurt in it and stands on its feet again.
  void Trap(Ref<CrabBoss> boss, const std::string& pit) {
    // Remembered because the loss of a point is the sign that the fall has ended; the wait for it
    // is limited to 800 steps.
    int health = boss->currentHp();
    GameController::DoTrigger(pit, true, nullptr);
    for (int i = 0; i < 800 && boss->currentHp() == health; ++i) Steps(1);
    EXPECT_EQ(boss->currentHp(), health - 1);
    RunSeconds(2.2f);
  }
  static float X(const CrabBoss* boss) { return boss->object->Position().x; }

  RaiseLog log;
};

TEST_F(CrabTest, ItFallsIntoOpenPitsAndThenChasesTheBallUntilTheLevelKillsIt) {
  Ref<CrabBoss> crab = Fight("boss-crab");
  Trap(crab, "left");
  EXPECT_GT(crab->object->Position().y, 0.6f) << "the pit has closed below it";
  EXPECT_TRUE(crab->m_isRight);
  Trap(crab, "right");
  // Trap() only sends the 1 that opens a pit. The 0 that closes it comes in answer to the fall,
  // and the cutscene's key follows the second one.
  EXPECT_EQ(log.Take(), "key left 1 …\nkey left 0 …\nkey right 1 …\nkey right 0 …\nkey rage 1 …\n");
  float place = X(crab);
  RunSeconds(1);
  // It stands still until the cutscene is over.
  EXPECT_NEAR(X(crab), place, 0.05f);
  crab->object->SetPosition(Vec2{0, 0.86f});
  CutSceneController::Finish();
  RunSeconds(3);
  EXPECT_GT(X(crab), 10) << "no wall turns it any more";
  MainModel::gameInfo->health = 4;
  MoveBall(crab->object->Position());
  // In the chase a single touch takes three points, from 4 to 1.
  EXPECT_EQ(MainModel::gameInfo->health, 1);
  // Far to the right, so that flying away from the ball means to the left.
  MoveBall({30, 0});
  crab->OnKill();
  RunSeconds(1);
  EXPECT_LT(X(crab), 9) << "it flies away from the ball";
  EXPECT_GT(crab->object->Position().y, 4);
  RunSeconds(5);
  EXPECT_FALSE(crab);
  EXPECT_EQ(log.Take(), "key won 1 …\nkey dead 1 …\n");
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

TEST_F(CrabTest, WithoutACutsceneTheLastFallKillsIt) {
  Ref<CrabBoss> crab = Fight("boss-crab", "");
  Trap(crab, "left");
  Trap(crab, "right");
  float place = X(crab);
  RunSeconds(1);
  EXPECT_LT(X(crab), place - 2) << "it walks on";
  // The third fall takes the last of its three points, in a pit that was used before.
  Trap(crab, "left");
  RunSeconds(3);
  EXPECT_FALSE(crab);
}

TEST_F(CrabTest, AnEarlyCutsceneEndsItsFallAndBeginsTheChase) {
  Ref<CrabBoss> crab = Fight("boss-crab");
  GameController::DoTrigger("left", true, nullptr);
  // Catches it in the middle of the fall, before it has lost a point.
  for (int i = 0; i < 800 && crab->spine->ClipOn(0) != "fall_1"; ++i) Steps(1);
  GameController::DoTrigger("left", false, nullptr);
  RunSeconds(1);
  CutSceneController::Finish();
  RunSeconds(2);
  EXPECT_GT(X(crab), -4);
  Object* spikes =
      Make(R"({"tag": "flax", "layer": "hazard", "components": [{"class": "BoxCollider", "isTrigger": true}]})");
  const struct {
    float pause;
    int health;
  } hits[] = {{0, 2}, {0, 2}, {2.5f, 1}};  // the second is too soon
  for (auto [pause, health] : hits) {
    RunSeconds(pause);
    spikes->SetPosition(crab->object->Position());
    Steps(3);
    // Taken away after each hit, so that the next one is a new contact.
    spikes->SetPosition(Vec2{0, 40});
    Steps(3);
    EXPECT_EQ(crab->currentHp(), health);
  }
  RunSeconds(2.5f);
  EXPECT_EQ(log.text.find("rage"), std::string::npos) << "nothing would end its wait";
}

TEST_F(CrabTest, ABigBallPassesThroughItAndHurtsIt) {
  Ref<CrabBoss> crab = Fight("boss-crab");
  auto meet = [&] {
    // Ends the immunity left from an earlier meeting, so that the ball's health shows this one
    // alone.
    MainModel::gameInfo->startImmortalTime = -100;
    MoveBall(crab->object->Position() + Vec3(0.5f, 0, 0));
    MoveBall({0, 30});
  };
  GameController::ActivateZazEror(true, "", "");
  meet();
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  EXPECT_EQ(crab->currentHp(), 2);
  GameController::ActivateZazEror(false, "", "");
  meet();
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_EQ(crab->currentHp(), 2);
}

TEST_F(CrabTest, ABallBetweenItAndAWallDoesNotHoldIt) {
  Ref<CrabBoss> crab = Fight("boss-crab");
  ball->Get<Body>()->SetGravityScale(3);
  // In the gap between the wall's face at -11.74 and the crab, which sets out to the left. It has
  // to turn at the ball and get past 8 on the other side.
  MoveBall({-11.2f, 0.5f});
  float right = -20;
  for (int i = 0; i < 500; ++i) {
    Steps(1);
    right = std::max(right, X(crab));
  }
  EXPECT_GT(right, 8);
}

TEST_F(CrabTest, AfterAFallItMovesTheButtonAndThrowsTwoBombsAtTheBall) {
  Object* press = NewObject("press");
  press->SetPosition(Vec2{0, 3});
  // The cast holds because this address makes the newer kind of crab.
  auto* crab = static_cast<ObjectBossCrabNew*>(Fight("boss-crab-new"));
  crab->m_press = press;
  crab->m_spawnPressRange = 4;
  crab->m_spawnPressRangeOffset = 3;
  MoveBall({4, 0.5f});
  GameController::DoTrigger("left", true, nullptr);
  for (int i = 0; i < 800 && press->Active(); ++i) Steps(1);
  // The button is still hidden after 1.9 seconds and back after 2.1.
  RunSeconds(1.9f);
  EXPECT_FALSE(press->Active());
  RunSeconds(0.2f);
  EXPECT_TRUE(press->Active());
  // The range is 4 wide around the offset of 3, so anywhere from 1 to 5 will do.
  EXPECT_NEAR(press->Position().x, 3, 2);
  EXPECT_NEAR(press->Position().y, 0.86f, 0.01f);
  auto throws = [&] { return crab->spine->ClipOn(0).starts_with("cutscreen_boom"); };
  for (int i = 0; i < 100 && !throws(); ++i) Steps(1);
  float place = X(crab);
  RunSeconds(1);
  EXPECT_TRUE(throws());
  // It doesn't walk while it throws.
  EXPECT_NEAR(X(crab), place, 0.05f);
  RunSeconds(1.5f);
  EXPECT_EQ(MainModel::gameInfo->health, 1) << "both have hit";
  EXPECT_TRUE(crab->m_isRight);
  EXPECT_GT(X(crab), place + 1) << "it walks on";
}
