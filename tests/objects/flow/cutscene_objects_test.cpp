/*
 * Tests what takes over or changes a scene around the ball: cutscenes, background and camera
 * zones, the light orb and the gun. Objects are put into an empty level and set off by moving the
 * ball onto them. What follows is mostly read from a log of raised events, in which the order
 * counts too. Taking the log also empties it, so each check sees only what came since the last
 * one.
 */
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"
#include "core/sound_manager.h"
#include "enemies/monsters/ground_walker.h"
#include "objects/flow/scenes/object_actions.h"
#include "objects/flow/scenes/object_change_background.h"
#include "objects/level_objects.h"
#include "objects/pickups/object_energy_bean.h"
#include "objects/pickups/object_energy_gun.h"
#include "play/cutscene/cut_scene_controller.h"

using ZoneTest = LevelObjectTest;
using OrbTest = LevelObjectTest;

struct GunTest : LevelObjectTest {
  GunTest() { Ground({0, -1}); }
  Object* PutMonster(float x) {
    Object* monster = Put("monster-square", {x, 0});
    // A monster that stands still keeps its distance, which decides whom the gun shoots first.
    monster->Get<GroundWalker>()->m_moveSpeed = 0;
    return monster;
  }
};

// The bars answer at once, when told.
struct CutsceneObjectTest : LevelObjectTest {
  CutsceneObjectTest() {
    scene = Put("cutscene", {0, 0});
    timeline = scene->Get<Timeline>();
    // The scene gets a short timeline of its own in place of its real one. The signal at 4 seconds
    // makes it wait for the bars, the one at 6 ends the cutscene, and the last one follows just
    // after.
    auto data = std::make_shared<TimelineData>();
    data->length = 10;
    data->tracks = {
        {.name = "main",
         .markers = {{4, "signal", "begin-finish"}, {6, "signal", "cutscene-finish"}, {6.1f, "signal", "finish"}}}};
    timeline->timeline = Asset<TimelineData>("rescue", data);
    log.Watch(GameController::activeInputEvent, "input");
    log.Watch(CutSceneController::finishEvent, "end");
    log.Watch(CutSceneController::activateFastForwardEvent, "skippable");
    PutBall({-9, 0});
    Steps(1);
  }
  // The scene is set off by the ball reaching its place, and the constructor keeps the ball away
  // at -9 until then.
  void Begin() {
    MoveBall({0, 0});
    Steps(1);
  }
  // Stands in for the bars telling that their movement is over. The scene waits for this before it
  // plays, again before its last part, and once more before it goes.
  static void BarsDone() { CutSceneController::NextCutSceneAction(); }
  std::string Played() { return fmt::format("{}", fmt::join(PlayerPrefController::GetAllPlayedCutscene(), ",")); }

  // References, because the scene destroys itself at its end and the tests ask whether it is gone.
  Ref<Object> scene;
  Ref<Timeline> timeline;
  RaiseLog log;
};

TEST_F(CutsceneObjectTest, TakesTheControlsPlaysAndGivesThemBack) {
  Begin();
  EXPECT_EQ(log.Take(), "input 0\n");
  EXPECT_FALSE(timeline->Playing());
  BarsDone();
  RunSeconds(4.1f);
  EXPECT_FALSE(timeline->Playing()) << "waits for the bars to close";
  BarsDone();
  // From 4 seconds to the last signal at 6.1 it is 2.1 seconds, which take 0.42 at this speed.
  RunSeconds(0.6f);  // five times as fast
  EXPECT_EQ(log.Take(), "input 1\nend\nskippable 0\n");
  EXPECT_FALSE(MainModel::inCutscene);
  GameController::DoTrigger("cutscene", false, nullptr);  // the ball rolls off its button
  Steps(2);
  EXPECT_EQ(log.Take(), "");
  // Only this last answer removes the scene and enters it among those played, under the name of
  // its timeline.
  BarsDone();
  Steps(1);
  EXPECT_FALSE(scene);
  EXPECT_EQ(Played(), "rescue");
}

TEST_F(CutsceneObjectTest, ASkipJumpsToTheEnd) {
  scene->Get<ObjectActions>()->m_canSkip = true;
  Begin();
  BarsDone();
  // Skipping is offered only when the bars are done, not when the controls are taken.
  EXPECT_EQ(log.Take(), "input 0\nskippable 1\n");
  GameController::MaskSkipCutsceneClosed();
  RunSeconds(0.1f);
  EXPECT_EQ(log.Take(), "input 1\nend\nskippable 0\n");
}

TEST_F(CutsceneObjectTest, OnlyADeathStopsItAndTheRevivalEndsIt) {
  Begin();
  BarsDone();
  RunSeconds(1);
  // The value tells whether the hurt was deadly. A mere hurt lets the scene play on.
  GameController::ballHurtEvent(false);
  EXPECT_TRUE(timeline->Playing());
  GameController::ballHurtEvent(true);
  EXPECT_FALSE(timeline->Playing());
  log.Take();
  GameController::updateRevivalCameraEvent({});
  EXPECT_EQ(log.Take(), "input 1\nend\nskippable 0\n");
}

TEST_F(CutsceneObjectTest, TheGoalEndsItWithoutGivingControlsBack) {
  // The scene was never begun, so it took no controls and has none to give back. It still counts
  // as played.
  GameController::finishEvent({}, {});
  BarsDone();
  EXPECT_EQ(log.Take(), "end\nskippable 0\n");
  EXPECT_EQ(Played(), "rescue");
}

TEST_F(CutsceneObjectTest, TheNextSceneKeepsTheControlsFromTheOneThatLeaves) {
  Begin();
  BarsDone();
  scene->Get<ObjectActions>()->OnFinish();
  // Plays the part of a second scene that has begun while the first is still leaving. The first
  // must then not raise "input 1", or the player could steer during the second.
  MainModel::inCutscene = true;
  log.Take();
  BarsDone();
  EXPECT_EQ(log.Take(), "");
}

TEST_F(CutsceneObjectTest, MusicReturnsHoweverTheSceneWasLeft) {
  Begin();
  EXPECT_FALSE(SoundManager::IsMusicOn());
  Destroy(level);
  Steps(1);
  EXPECT_TRUE(SoundManager::IsMusicOn());
}

TEST_F(ZoneTest, ABackgroundChangesWithTheSideOrWithTheArea) {
  RaiseLog log;
  auto* line = Put("background-line", {0, 0})->Get<ObjectChangeBackground>();
  line->m_endSeason = Season::Cave;
  auto* area = Put("background-zone", {50, 0})->Get<ObjectChangeBackground>();
  area->m_startSeason = Season::Night;
  PutBall({-9, 0});
  std::string seasons;
  GameController::changeBackgroundEvent.Listen(line, [&](Season season, float) { seasons += EnumName(season); });
  // Left of the line comes the cave, right of it spring again. The moves to 9 change nothing, as
  // they stay on the same side. The area at 50 brings the night only while the ball is in it.
  for (float x : {-0.8f, 9.0f, 0.8f, 9.0f, 50.0f, 100.0f}) MoveBall({x, 0});
  EXPECT_EQ(seasons, "CaveSpringNightSpring");
  GameController::ballHurtEvent(true);
  // Between a death and the revival the line is crossed without effect, and afterwards it works as
  // before.
  MoveBall({0, 0});
  MoveBall({9, 0});
  EXPECT_EQ(seasons, "CaveSpringNightSpring");
  GameController::updateRevivalCameraEvent({});
  MoveBall({-0.8f, 0});
  EXPECT_EQ(seasons, "CaveSpringNightSpringCave");
  MoveBall({50, 0});
  GameController::ballHurtEvent(true);
  // The dead ball is taken out of the area, which can't bring spring back yet. The revival has to
  // make up for it, from the place it is given.
  MoveBall({100, 0});
  GameController::updateRevivalCameraEvent({100, 0, 0});
  EXPECT_EQ(seasons, "CaveSpringNightSpringCaveNightSpring");
}

TEST_F(ZoneTest, ACameraShowsItsZoneWhileTheBallIsInside) {
  Object* follow = Make(R"({"tag": "camera-follow"})");
  Object* camera = Put("camera-zone", {0, 0})->Find("camera");
  PutBall({-20, 0});
  Steps(1);
  EXPECT_EQ(camera->Get<VirtualCamera>()->follow, follow);
  for (float x : {0, 20}) {
    MoveBall({x, 0});
    EXPECT_EQ(camera->Active(), x == 0);
  }
}

// A monster that only remembers whether it was last told to cry or to resume.
class ShyMonster : public Component, public ShyOfLight {
 public:
  void Cry(bool) override { crying = true; }
  void Resume() override { crying = false; }
  bool crying = false;
};
COMPONENT(ShyMonster, Component) {}

TEST_F(OrbTest, LightsTheWayBesideTheBallAndScaresWhoIsShy) {
  Object* orb = Put("energy-orb", {0, 0});
  Object* ghost = Make(R"({"layer": "monster", "position": [30, 0], "components": [
    {"class": "Body", "type": "Kinematic"}, {"class": "CircleCollider", "isTrigger": true}, {"class": "ShyMonster"}]})");
  PutBall({-9, 0});
  Steps(1);
  ball->SetFaceDirection(1);
  float before = orb->Get<PointLight>()->outerRadius;
  MoveBall({0, 0});
  // The orb floats two units ahead of the ball's face, so a ball at 28 brings the light right onto
  // the ghost at 30.
  MoveBall({28, 0});
  RunSeconds(0.6f);
  EXPECT_NEAR(orb->Position().x, ball->object->Position().x + 2, 0.1f);
  EXPECT_GT(orb->Get<PointLight>()->outerRadius, before);
  EXPECT_TRUE(ghost->Get<ShyMonster>()->crying);
  MoveBall({0, 0});
  RunSeconds(0.2f);
  EXPECT_FALSE(ghost->Get<ShyMonster>()->crying);
}

TEST_F(GunTest, ShootsTheNearestEnemyAndWaitsForTheNext) {
  RaiseLog log;
  log.Watch(GameController::monsterDeadEvent, "dead");
  PutMonster(6);
  Ref<Object> far = PutMonster(-9);
  auto* gun = Put("energy-gun", {0, 3})->Get<ObjectEnergyGun>();
  PutBall({0, 8});
  Steps(2);
  ball->SetFaceDirection(1);
  MoveBall({0, 3});
  // Enough for one shot but not for two, so the farther monster must still be alive: 6 is nearer
  // than 9.
  RunSeconds(3.6f);
  EXPECT_EQ(log.Take(), "dead …\n");
  EXPECT_TRUE(far);
  RunSeconds(3.2f);
  EXPECT_EQ(log.Take(), "dead …\n");
  // Nobody is left to shoot, and the gun keeps its charge. So the next monster falls within half a
  // second instead of after a whole wait.
  RunSeconds(3.2f);
  PutMonster(5);  // comes while the gun is charged
  RunSeconds(0.5f);
  EXPECT_EQ(log.Take(), "dead …\n");

  Ref<ObjectEnergyGun> first = gun;
  Put("energy-gun", ball->object->Position());
  Steps(2);
  EXPECT_FALSE(first) << "one gun is enough";
}

TEST_F(GunTest, ItsPowerModeIsFastAndEnds) {
  auto* gun = Put("energy-gun", {0, 3})->Get<ObjectEnergyGun>();
  gun->m_isPow = true;
  int shots = 0;
  GameController::monsterDeadEvent.Listen(gun, [&](Object*) { ++shots; });
  PutBall({0, 3});
  // Monsters stand at -9, -7 and so on up to 9. Ten in four seconds is far beyond the usual pace
  // of about one in three seconds.
  for (int i = 0; i < 10; ++i) PutMonster(static_cast<float>(2 * i - 9));
  RunSeconds(4);
  EXPECT_EQ(shots, 10);
  RunSeconds(2);
  EXPECT_FALSE(gun->m_isPow);
}
