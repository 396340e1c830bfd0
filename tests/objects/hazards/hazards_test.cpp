/*
 * Checks whom each hazard hurts, when and how often, and how its moving parts run over time. The
 * ball's losses are read from MainModel::gameInfo->health, which starts at 3, and a small victim
 * component stands in for a monster. Moves are checked at chosen moments, so speeds, delays and
 * distances in the templates matter to the expected values.
 */
#include "core/main_model.h"
#include "enemies/monster_weak_point.h"
#include "enemies/object_base.h"
#include "objects/hazards/object_fire_stick.h"
#include "objects/hazards/object_flax.h"
#include "objects/hazards/object_flax_fall.h"
#include "objects/hazards/object_laser.h"
#include "objects/hazards/object_mace.h"
#include "objects/hazards/object_rock.h"
#include "objects/hazards/object_saw.h"
#include "objects/level_objects.h"

namespace {
// Has no behaviour beyond recording its death: zero hit points mean that a hazard reached it.
class HazardVictim : public ObjectBase {
 public:
  void OnKilled() { m_currentHp = 0; }
};
COMPONENT(HazardVictim, ObjectBase) { METHODS(OnKilled); }
}  // namespace

class HazardTest : public LevelObjectTest {
 protected:
  // The weak point and its trigger sit on a child in the monster layer, while the victim sits on
  // the parent, so a hit has to find its way up. Without gravity the monster stays where it is
  // put.
  Object* PutMonster(Vec2 position) {
    Object* monster =
        Make(R"({"components": [{"class": "HazardVictim"}, {"class": "Body", "gravityScale": 0}], "children": [
      {"layer": "monster", "components": [{"class": "CircleCollider", "isTrigger": true}, {"class": "MonsterWeakPoint"}]}]})");
    monster->SetPosition(position);
    return monster;
  }
};

TEST_F(HazardTest, EachHurtsTheBallOnTouchAndOnceWhileItStays) {
  struct Case {
    const char* address;
    Vec2 touch;  // from the hazard
  };
  for (const Case& hazard :
       {Case{"thorn-pillar", {0, 0}}, {"spikes", {0.5f, 0}}, {"saw", {0, 0}}, {"fire-bar", {1, 0}}}) {
    SCOPED_TRACE(hazard.address);
    Object* made = Put(hazard.address, {0, 0});
    PutBall({-20, 0});
    Steps(2);
    MainModel::gameInfo->health = 3;
    // Puts the last hit far in the past, so immunity left from the previous hazard can't hide this
    // one.
    MainModel::gameInfo->startImmortalTime = -100;
    // The ball is held in place so that it goes on touching the hazard; 3 to 2 then shows a single
    // hit.
    ball->Get<Body>()->Freeze(Constraints::All);
    MoveBall(hazard.touch);
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    Destroy(made);
    Destroy(ball->object);
    Steps(1);
  }
}

TEST_F(HazardTest, DeadlySpikesTakeAllHealth) {
  Put("spikes", {0, 0})->Get<ObjectFlax>()->m_instantKill = true;
  PutBall({-20, 0});
  MoveBall({0.5f, 0});
  // The kill takes 10 from the 3 hearts, and health is not held at zero.
  EXPECT_EQ(MainModel::gameInfo->health, -7);
}

TEST_F(HazardTest, TheyKillMonstersAtTheirWeakPoint) {
  Put("saw", {0, 0});
  Object* monster = PutMonster({0, 0});
  Steps(3);
  EXPECT_EQ(monster->Get<HazardVictim>()->currentHp(), 0);
}

TEST_F(HazardTest, ASpikeFallsOnWhatPassesBelowAndBreaks) {
  Ground({0, -4});
  // In the second round the ball has left before the spike lands: it still falls and breaks but
  // costs nothing.
  for (bool stays : {true, false}) {
    Put("falling-spike", {0, 4});
    PutBall({-10, 0});
    RunSeconds(1);
    ASSERT_TRUE(FindFirst<ObjectFlaxFall>()) << "falls only for the ball";
    // Read anew in each round, because the loss of the first one carries over.
    int health = MainModel::gameInfo->health;
    MoveBall({0, -3});
    if (!stays) MoveBall({10, -3});
    RunSeconds(2);
    EXPECT_EQ(MainModel::gameInfo->health, health - (stays ? 1 : 0));
    EXPECT_FALSE(FindFirst<ObjectFlaxFall>());
    RunSeconds(1);
    EXPECT_FALSE(FindFirst<Particles>()) << "its shards";
    Destroy(ball->object);
  }
}

TEST_F(HazardTest, ABladeRunsAlongItsPathAndBack) {
  auto* saw = Put("saw", {0, 0})->Get<ObjectSaw>();
  saw->m_path = {{0, 0, 0}, {4, 0, 0}};
  saw->m_moveTime = 1;
  // The path of 4 takes 1 s, so the blade is at 2 after 0.5 s. At 1.5 s it is at 2 again, on its
  // way back.
  RunSeconds(0.5f);
  EXPECT_NEAR(saw->m_saw->Position().x, 2, 0.3f);
  RunSeconds(1);
  EXPECT_NEAR(saw->m_saw->Position().x, 2, 0.3f);
}

TEST_F(HazardTest, ABoulderRumblesWhileItRolls) {
  Ground({0, 0});
  Object* boulder = Put("boulder", {0, 0.95f});
  boulder->Get<ObjectRock>()->m_audioRoll = Load<SoundData>("music-level");
  auto rumbles = [] {
    return std::ranges::any_of(FindAll<AudioHelper>(), [](auto* sound) { return sound->IsActive(); });
  };
  RunSeconds(0.5f);
  EXPECT_FALSE(rumbles());
  // The second round shows that the sound can start again after it has stopped.
  for (int round = 0; round < 2; ++round) {
    boulder->Get<Body>()->SetVelocity({4, 0});
    Steps(3);
    EXPECT_TRUE(rumbles());
    EXPECT_NE(boulder->Find("picture")->Rotation(), 0);
    boulder->Get<Body>()->SetVelocity({0, 0});
    // Spin has to be stopped as well, or the round boulder would roll on from it.
    boulder->Get<Body>()->SetAngularVelocity(0);
    Steps(3);
    EXPECT_FALSE(rumbles());
  }
}

TEST_F(HazardTest, ALaserKillsUpToTheWallItMeets) {
  auto* laser = Put("laser", {0, 0})->Get<ObjectLaser>();
  laser->m_lockRotate = true;
  PutBall({8, 0});
  Object* monster = PutMonster({9, 0});
  Object* wall = Ground({5, 1}, {1, 2});
  Steps(2);
  // The wall is 1 wide with its centre at 5, so its near face is at 4.5. The beam starts 0.55 from
  // the laser's centre, which leaves 3.95.
  EXPECT_NEAR(laser->m_lines[0]->size.x, 4.5f - 0.55f, 0.01f);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  // Switched off before the wall goes, so the ball behind it isn't hit until the test wants it.
  laser->Active(false);
  Destroy(wall);
  Steps(2);
  EXPECT_EQ(laser->m_lines[0]->size.x, 0);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  laser->Active(true);
  Steps(2);
  EXPECT_EQ(MainModel::gameInfo->health, 0);
  Destroy(ball->object);
  Steps(2);
  EXPECT_EQ(monster->Get<HazardVictim>()->currentHp(), 0);
  Destroy(monster);
  Steps(2);
  // With nothing left in its way the beam is drawn at its full length of 100.
  EXPECT_EQ(laser->m_lines[0]->size.x, 100);
}

TEST_F(HazardTest, ALaserSweepsBetweenItsLimits) {
  auto* laser = Put("laser", {0, 0})->Get<ObjectLaser>();
  // The limits are directions: (5, 0) points to 0 degrees and (0, -5) to 270. One sweep takes 1 s,
  // so samples every 0.5 s give 315, 270, 315 and 360.
  laser->m_minAngle = {5, 0};
  laser->m_maxAngle = {0, -5};
  laser->m_timeRotate = 1;
  Steps(1);
  for (float angle : {315, 270, 315, 360}) {
    RunSeconds(0.5f);
    // Compared as an angle difference, since 360 and 0 are the same direction.
    EXPECT_LT(std::abs(DeltaAngle(laser->object->Rotation(), angle)), 5);
  }
}

TEST_F(HazardTest, AMaceDropsOnWhoComesNearAndRises) {
  Ground({0, -5});
  RaiseLog log;
  log.Watch(GameController::shakeCameraEvent, "slam");
  auto* mace = Put("mace", {0, 0})->Get<ObjectMace>();
  mace->m_alwaysShake = false;
  PutBall({-20, -4});
  RunSeconds(1);
  // Passing by is enough to start the drop. The ball is gone by the time the mace lands, and with
  // m_alwaysShake off the camera stays still.
  MoveBall({3, -4});
  MoveBall({-20, -4});
  RunSeconds(1.3f);
  EXPECT_NEAR(mace->m_body->Position().y, -4.2f, 0.05f);
  EXPECT_NEAR(mace->m_line->size.y, 6.2f, 0.05f);
  EXPECT_EQ(log.Take(), "") << "nobody is near";
  RunSeconds(3);
  EXPECT_NEAR(mace->m_body->Position().y, 0, 0.01f);

  MoveBall({0, -4});
  RunSeconds(1.3f);
  EXPECT_EQ(log.Take(), "slam\n");
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  // The ball is held near the mace, so it drops again by itself after rising.
  ball->Get<Body>()->Freeze(Constraints::All);
  MoveBall({3, -4});
  RunSeconds(2.6f);
  EXPECT_EQ(log.Take(), "slam\n") << "again while the ball stays";
}

TEST_F(HazardTest, AMaceWithAKeyWaitsForIt) {
  auto* aloft = Put("mace", {30, 0})->Get<ObjectMace>();
  // The ground is 20 wide around 0 and ends at 10, so the mace at 30 has nothing below it and must
  // stay up when the key comes.
  Ground({0, -5}, {20, 2});
  auto* mace = Put("mace", {0, 0})->Get<ObjectMace>();
  aloft->m_triggerKey = mace->m_triggerKey = "drop";
  PutBall({2, -4});
  // The ball is close by for two seconds, but a mace with a key doesn't react to it.
  RunSeconds(2);
  EXPECT_EQ(mace->m_body->Position().y, 0);
  for (int i = 0; i < 2; ++i) {
    GameController::DoTrigger("drop", true, nullptr);
    RunSeconds(0.6f);
    // A signal while the mace is down is not saved up: 1.5 s later it is back at the top.
    GameController::DoTrigger("drop", true, nullptr);
    EXPECT_NEAR(mace->m_body->Position().y, -4.2f, 0.05f);
    EXPECT_EQ(aloft->m_body->Position().y, 0) << "no ground below it";
    RunSeconds(1.5f);
    EXPECT_NEAR(mace->m_body->Position().y, 0, 0.05f);
  }
}
