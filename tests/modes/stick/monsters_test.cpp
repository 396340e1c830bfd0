/*
 * Runs the stick fighter's monsters through simulated time and checks when they shoot, where the
 * shots go, whom they hurt, and how they recover from blows and pauses. The fighter hangs far off
 * without gravity at first, and a test brings a monster to life by moving him near. Shots are
 * awaited with UntilShot and read with ShotAngles or Landing. Bullets must be destroyed before the
 * next wait, since UntilShot returns at once while one is left. Health is shared game state, so
 * tests that compare it over several cases call STGameController::Init for each.
 */
#include "modes/stick/enemies/st_enemy_bullet.h"
#include "modes/stick/enemies/st_monster_ground_boom.h"
#include "modes/stick/enemies/stick_turrets.h"
#include "modes/stick/enemies/stick_walkers.h"
#include "modes/stick/stick_fighter.h"

class StickMonsterTest : public StickFighterTest {
 protected:
  StickMonsterTest() { PlaceFighter({-30, 3}); }

  Object* Put(const std::string& address, Vec2 position) {
    return Instantiate(Load<Template>(address).Shared(), Vec3(position), level);
  }
  // T may be a base such as StickMonster, so that one loop can handle several kinds. The two steps
  // let the monster start before a test changes its fields.
  template <class T>
  T* PutMonster(const std::string& address, Vec2 position) {
    auto* monster = Put(address, position)->Get<T>();
    Steps(2);
    return monster;
  }
  // He hangs there.
  void PlaceFighter(Vec2 position) {
    fighter->m_physicBody->SetGravityScale(0);
    Place(position);
  }
  // The seconds until there are bullets.
  float UntilShot(float atMost = 10) {
    // Gives 0 when a bullet is already there, and about atMost when none comes; callers tell the
    // two apart by the bullets or the number.
    float seconds = 0;
    for (; seconds < atMost && FindAll<STEnemyBullet>().empty(); seconds += kPhysicsStep) Steps(1);
    return seconds;
  }
  static std::vector<float> ShotAngles() {
    std::vector<float> angles;
    // A bullet turned to -90 gives 0, the first angle of a volley. The order is that of FindAll.
    for (auto* bullet : FindAll<STEnemyBullet>()) angles.push_back(WrapAngle(bullet->object->Rotation() + 90));
    return angles;
  }
  // Where the next shot comes down to that height.
  float Landing(float height) {
    UntilShot();
    auto shots = FindAll<STEnemyBullet>();
    // Far from any expected landing, so a missing shot fails the comparison instead of reading an
    // empty list.
    if (shots.empty()) return -1000;
    // The bullet may vanish on its way; the Ref then ends the loop, and x keeps the last place
    // seen.
    Ref<Body> shot = shots[0]->Get<Body>();
    float x = 0;
    // A shot that still rises is followed even below the height, as it may start there. The 300
    // steps bound the wait.
    for (int i = 0; i < 300 && shot && (shot->Velocity().y > 0 || shot->Position().y > height); ++i) {
      x = shot->Position().x;
      Steps(1);
    }
    for (auto* left : FindAll<STEnemyBullet>()) Destroy(left->object);
    return x;
  }
};

TEST_F(StickMonsterTest, ATurretCountsOnlyTheTimeWithTheFighterNear) {
  PutMonster<STMonsterPlinky>("stick-plinky", {0, 3});
  RunSeconds(4);
  PlaceFighter({6, 3});
  // These two seconds near are kept while he is away, so about 1.3 more bring the shot. A full
  // round, measured at the end, takes 3.7.
  RunSeconds(2);
  PlaceFighter({-30, 3});
  RunSeconds(4);
  EXPECT_TRUE(FindAll<STEnemyBullet>().empty());
  PlaceFighter({6, 6});
  EXPECT_NEAR(UntilShot(), 1.3f, 0.15f) << "and the shot's clip";
  for (auto* bullet : FindAll<STEnemyBullet>()) Destroy(bullet->object);
  Steps(1);
  EXPECT_NEAR(UntilShot(), 3.7f, 0.15f);
}

TEST_F(StickMonsterTest, AVolleyGoesToAllSides) {
  struct Case {
    int bullets;
    std::vector<float> angles;  // from above
  };
  // Seven bullets would need 360 / 7 = 51.4 degrees between them; the angles show whole steps of
  // 51, which leaves 54 for the last gap. With 0 bullets the wait runs its full four seconds and
  // finds nothing.
  for (const Case& c : {Case{4, {0, 90, 180, 270}}, Case{7, {0, 51, 102, 153, 204, 255, 306}}, Case{0, {}}}) {
    auto* plinky = PutMonster<STMonsterPlinky>("stick-plinky", {0, 8});
    plinky->m_bulletPerShoot = c.bullets;
    PlaceFighter({6, 5});
    UntilShot(4);
    auto angles = ShotAngles();
    // Stops the test on a wrong count, since the loop below indexes both lists.
    ASSERT_EQ(angles.size(), c.angles.size());
    for (std::size_t i = 0; i < angles.size(); ++i)
      EXPECT_NEAR(DeltaAngle(angles[i], c.angles[i]), 0, 0.1f) << i << " of " << c.bullets;
    for (auto* bullet : FindAll<STEnemyBullet>()) Destroy(bullet->object);
    Destroy(plinky->object);
    PlaceFighter({-30, 5});
  }
}

TEST_F(StickMonsterTest, AScoutHitsWhoStandsStill) {
  auto* scout = PutMonster<STMonsterScout>("stick-scout", {0, 5});
  for (Vec2 place : {Vec2{6, 1}, Vec2{-5, 7}}) {
    // Refills the health to 200, which the loop below waits to see drop.
    STGameController::Init();
    PlaceFighter(place);
    for (int i = 0; i < 250 && STGameModel::m_hp == 200; ++i) Steps(1);
    EXPECT_EQ(STGameModel::m_hp, 190) << place.x;
    // The scout aims one above the fighter's position: from (0, 5) to a fighter at (6, 1) that is
    // the direction (6, -3). Its spine points left at rotation 0, hence the angle from (-1, 0).
    Vec2 aim = place + Vec2{0, 1} - Vec2(scout->object->Position());
    EXPECT_NEAR(DeltaAngle(scout->spine->object->Rotation(), SignedAngle({-1, 0}, aim)), 0, 1);
  }
}

TEST_F(StickMonsterTest, OnlyItsFuseBlowsAKegUp) {
  Ref<STMonsterGroundBoom> keg = PutMonster<STMonsterGroundBoom>("stick-ground-boom", {0, 0.7f});
  Ref<STMonsterGroundBoom> near = PutMonster<STMonsterGroundBoom>("stick-ground-boom", {2, 0.7f});
  keg->knockbackStrength = near->knockbackStrength = 0;
  // Longer than the fuse of three seconds, to show that an unstruck keg stays whole.
  RunSeconds(4);
  Blow swing = MakeBlow(1000, fighter->object);
  Strike(keg->object, swing);
  RunSeconds(2);
  // A second blow two seconds into the fuse must neither restart nor shorten it: the keg still
  // stands 0.9 seconds later and is gone after 0.5 more.
  Strike(keg->object, swing);
  EXPECT_EQ(swing->damage, 1000) << "others feel it still";
  EXPECT_EQ(keg->currentHP(), keg->maxHP);
  PlaceFighter({-1.5f, 0.5f});
  RunSeconds(0.9f);
  EXPECT_TRUE(keg);
  RunSeconds(0.5f);
  EXPECT_FALSE(keg) << "three seconds after the first blow";
  EXPECT_EQ(STGameModel::m_hp, 160);
  RunSeconds(2.5f);
  EXPECT_TRUE(near);
  RunSeconds(1.1f);  // time stood still when the fighter was hurt
  EXPECT_FALSE(near) << "the first blast lit it";
}

TEST_F(StickMonsterTest, TheFighterIsHurtOnceAndRunsThrough) {
  for (const char* address : {"stick-plinky", "stick-scout", "stick-ground-boom", "stick-skeleton", "stick-staffens"}) {
    STGameController::Init();
    auto* monster = PutMonster<StickMonster>(address, {0, 0.9f});
    monster->PauseBehaviour();
    PlaceFighter({0, 0.2f});
    EXPECT_EQ(STGameModel::m_hp, 200) << address << " is held back";
    // Steps away before the monster wakes, so that the touch below is a new one.
    PlaceFighter({-3, 0.2f});
    monster->StartBehaviour();
    Steps(2);
    fighter->object->SetPosition(Vec2(monster->object->Position()) - Vec2{0.3f, 0.7f});
    Steps(3);
    EXPECT_EQ(STGameModel::m_hp, 190) << address;
    // Without contacts nothing blocks him, though he has just been hurt.
    EXPECT_TRUE(fighter->m_physicBody->Contacts().empty()) << address;
    Ref<Object> body = monster->object;
    Strike(body, MakeBlow(1000, fighter->object));
    // Long enough for the keg too, which a blow only lights.
    RunSeconds(4);
    EXPECT_FALSE(body) << address;
    PlaceFighter({-30, 0.2f});
  }
}

TEST_F(StickMonsterTest, AWalkerKeepsToItsPlatform) {
  for (const char* address : {"stick-skeleton", "stick-staffens"}) {
    for (float side : {1.f, -1.f}) {
      Object* platform = Ground({0, 20}, {8, 1}, level);
      auto* walker =
          Make(fmt::format(R"({{"template": "{}", "position": [0, 20.9], "scale": [{}, 1]}})", address, side));
      RunSeconds(0.5f);
      // Times the side, so that a walker looking left must have reached below -0.5.
      EXPECT_GT(walker->Position().x * side, 0.5f) << address << " walks where it looks";
      float left = 0, right = 0;
      for (int i = 0; i < 500; ++i) {
        Steps(1);
        left = std::min(left, walker->Position().x);
        right = std::max(right, walker->Position().x);
        ASSERT_GT(walker->Position().y, 20);
        // Velocity and scale share their sign when it walks where it looks; the small negative
        // bound allows for standing still.
        ASSERT_GT(walker->Get<Body>()->Velocity().x * walker->LocalScale().x, -0.1f) << "never backwards";
      }
      EXPECT_LT(left, -3);
      EXPECT_GT(right, 3);
      Destroy(walker);
      Destroy(platform);
    }
  }
}

TEST_F(StickMonsterTest, BonesLandOnTheFighterOrBeyondHim) {
  auto* skeleton = PutMonster<STMonsterSkeleton>("stick-skeleton", {0, 0.9f});
  skeleton->m_moveSpeed = 0;  // it stays near him
  for (float away : {6.f, -5.f, 1.5f}) {
    PlaceFighter(Vec2(skeleton->object->Position()) + Vec2{away, 9});
    // Landing waits for a shot as well, but returns from that at once because this one is still in
    // the air. So the target is read at the moment of the throw.
    UntilShot();
    float me = skeleton->object->Position().x, target = Position().x;
    // A fighter nearer than 3 is overthrown by 3: at 1.5 to the right the bone lands 4.5 from the
    // skeleton, while 6 and -5 stay as they are.
    if (std::abs(target - me) < 3) target += target > me ? 3 : -3;
    EXPECT_NEAR(Landing(skeleton->object->Position().y), target, 0.3f) << away;
  }
}

TEST_F(StickMonsterTest, OrbsLandAheadWhereverHeIs) {
  auto* staffens = PutMonster<STMonsterStaffens>("stick-staffens", {12, 0.9f});
  staffens->m_moveSpeed = 0;  // it stays near him
  PlaceFighter({7, 3});
  UntilShot();
  float me = staffens->object->Position().x;
  // He changes to the other side after the shot; the orb must still land ten to the left, where
  // the monster faced.
  PlaceFighter({me + 4, 5});
  EXPECT_NEAR(Landing(staffens->object->Position().y), me - 10, 0.3f);
}

// Whatever interrupts it, a monster comes back to its attacks.
TEST_F(StickMonsterTest, HitsAndPausesDontEndTheFight) {
  for (const char* address : {"stick-plinky", "stick-scout", "stick-skeleton", "stick-staffens"}) {
    auto* monster = PutMonster<StickMonster>(address, {0, 0.9f});
    monster->knockbackStrength = 0;
    // Sixty blows over 7.8 seconds must interrupt it, not kill it.
    monster->canBeKilled = false;
    PlaceFighter({5, 3});
    for (int i = 0; i < 60; ++i) {
      Strike(monster->object, MakeBlow(1, fighter->object));
      RunSeconds(0.13f);
    }
    while (monster->bodyState != STObjectInteractive::State::Attacking) Steps(1);
    // Paused in the middle of an attack. The bullets already flying are removed, so that one found
    // after the four seconds could only be new.
    monster->PauseBehaviour();
    for (auto* bullet : FindAll<STEnemyBullet>()) Destroy(bullet->object);
    RunSeconds(4);
    EXPECT_TRUE(FindAll<STEnemyBullet>().empty()) << address;
    monster->StartBehaviour();
    EXPECT_LT(UntilShot(), 5) << address;
    Destroy(monster->object);
    for (auto* bullet : FindAll<STEnemyBullet>()) Destroy(bullet->object);
    Steps(1);
  }
}

TEST_F(StickMonsterTest, ABlowOnAHitAreaReachesItsMonster) {
  auto* scout = PutMonster<STMonsterScout>("stick-scout", {0, 5});
  // The area is a child of the scout with no health of its own in play; the 5 must be taken from
  // the monster above it.
  Object* area = Make(R"({"components": [{"class": "STMonsterBody"}]})", scout->object);
  Strike(area, MakeBlow(5, fighter->object));
  EXPECT_EQ(scout->currentHP(), scout->maxHP - 5);
}
