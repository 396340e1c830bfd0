/*
 * Launches projectiles in a small level and checks what they hit, when they vanish and what they
 * cost the ball. A test places its objects, starts a bullet with Init or lets a cannon or dropper
 * shoot, and advances time with Steps or RunSeconds. Results are read from the health in
 * MainModel::gameInfo, from what a ShotTarget noted, or from a Ref, which turns false once its
 * object is gone. The ball waits at x -50, out of the way, until a test moves it into a shot.
 * Health starts at 3 and isn't restored between loop rounds, so losses add up within a test.
 */
#include "core/main_model.h"
#include "enemies/monsters/monster_bomb.h"
#include "enemies/object_boss.h"
#include "objects/hazards/shooters/object_bullet_bomb.h"
#include "objects/hazards/shooters/object_bullet_circular.h"
#include "objects/hazards/shooters/object_bullet_hypnosis.h"
#include "objects/hazards/shooters/object_bullet_mushroom.h"
#include "objects/hazards/shooters/object_canon.h"
#include "objects/hazards/shooters/object_canon_bullet_jumpable.h"
#include "objects/hazards/shooters/object_canon_mario.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/hazards/shooters/object_ufo_bomb.h"
#include "objects/level_objects.h"

namespace {
// Notes what bullets send.
class ShotTarget : public Component {
 public:
  // Notes are appended, so two hits read "hit hit " and a second, unwanted call can't go unseen.
  void OnHurt() { got += "hurt "; }
  void OnHit() { got += "hit "; }
  std::string got;
};
// Bullets can't know a class that lives in a test, so they reach the two handlers by the names
// registered here.
COMPONENT(ShotTarget, Component) { METHODS(OnHurt, OnHit); }
}  // namespace

class ShooterTest : public LevelObjectTest {
 protected:
  ShooterTest() { PutBall({-50, 0}); }

  // The bullet is returned before its Init, which leaves the caller room to set fields such as
  // m_fromMonster ahead of the launch.
  template <class Bullet>
  Bullet* PutBullet(const std::string& address, Vec2 position) {
    return Put(address, position)->Get<Bullet>();
  }
  // Layer and tag are separate here: the layer is "monster" for every target, and the tag alone is
  // what the cases vary to tell a monster from a thing.
  ShotTarget* PutTarget(Vec2 position, const std::string& tag = "") {
    Object* made =
        Make(R"({"layer": "monster", "components": [{"class": "BoxCollider"}, {"class": "ShotTarget"}]})", level);
    made->SetPosition(position);
    made->tag = tag;
    return made->Get<ShotTarget>();
  }
  int Health() const { return MainModel::gameInfo->health; }
  // Looks through the whole scene, so the numbers that tests compare are running totals of what
  // still exists, not of what was shot since the last look.
  template <class T>
  static std::size_t Count() {
    return FindAll<T>().size();
  }
};

// Both rounds cost a heart, which takes the health from 3 to 1. The second hit counts because the
// 2 seconds of flight outlast the invulnerability left by the first.
TEST_F(ShooterTest, AStraightBulletFliesByTheClockAndIsSpentOnTheFirstTouch) {
  for (float frame : {0.02f, 0.1f}) {
    Ref<ObjectEnemyBullet> bullet = PutBullet<ObjectEnemyBullet>("cannonball", {0, 0});
    bullet->Init({7, 0}, 1);
    // 2 / 0.02 gives 100 steps and 2 / 0.1 gives 20, which is 2 seconds either way. At speed 1 the
    // bullet must then be at x 2, although the direction {7, 0} is 7 long: its length must not add
    // to the speed.
    Steps(static_cast<int>(2 / frame), frame);
    EXPECT_NEAR(bullet->object->Position().x, 2, 0.01f);
    MoveBall(bullet->object->Position());
    EXPECT_FALSE(bullet);
    MoveBall({-50, 0});
  }
  EXPECT_EQ(Health(), 1);
}

TEST_F(ShooterTest, WhatABulletMeets) {
  struct Case {
    const char* what;
    const char* tag;
    bool fromMonster, flies;
    const char* got;
  };
  for (const Case& meets : {Case{"a thing", "", false, false, "hurt "},
                            {"a monster, from a cannon", "monster", false, false, "hurt "},
                            {"a monster, from another one", "monster", true, true, ""}}) {
    SCOPED_TRACE(meets.what);
    auto* target = PutTarget({2, 0}, meets.tag);
    Ref<ObjectEnemyBullet> bullet = PutBullet<ObjectEnemyBullet>("cannonball", {0, 0});
    bullet->m_fromMonster = meets.fromMonster;
    // At speed 5 the bullet would cover 5 units in the second that follows, well past the target
    // at 2, so one that still exists has flown through it.
    bullet->Init({1, 0}, 5);
    RunSeconds(1);
    EXPECT_EQ(static_cast<bool>(bullet), meets.flies);
    EXPECT_EQ(target->got, meets.got);
    // Whatever is left has to go, since the next case puts its own target and bullet in the same
    // places.
    Destroy(target->object);
    if (bullet) Destroy(bullet->object);
    Steps(1);
  }
}

TEST_F(ShooterTest, BulletsBreakOnTheGroundButNotInZonesAndPickups) {
  Put("checkpoint", {2, -1});
  Put("coin", {3, 0});
  Ground({6, 3}, {1, 6});
  Ref<ObjectEnemyBullet> bullet = PutBullet<ObjectEnemyBullet>("cannonball", {0, 0});
  bullet->Init({1, 0}, 5);
  // After 0.9 seconds at speed 5 the bullet is at 4.5, beyond the checkpoint at 2 and the coin at
  // 3. Another 0.4 seconds would bring it to 6.5, so it has to meet the ground at 6 on the way.
  RunSeconds(0.9f);
  EXPECT_TRUE(bullet);
  RunSeconds(0.4f);
  EXPECT_FALSE(bullet);
}

// Eight starts from x -4 to -3.86, 0.02 apart, shift the point within a step at which the bullet
// first overlaps the walker. Which of the walker's colliders is met first can change with that,
// and the shot has to kill in either case.
TEST_F(ShooterTest, AShotKillsAWalkerWhetherItMeetsItsEdgeOrItsBodyFirst) {
  for (int shot = 0; shot < 8; ++shot) {
    Ref<ObjectBase> monster = Put("monster-square", {0, 0})->Get<ObjectBase>();
    // There is no ground in this scene, so with gravity the walker would drop out of the line of
    // fire.
    monster->Get<Body>()->SetGravityScale(0);
    PutBullet<ObjectEnemyBullet>("cannonball", {-4 + static_cast<float>(shot) * 0.02f, 0.7f})->Init({1, 0}, 8);
    // The Ref is tested before IsDead because a killed walker may already be destroyed. Fifty
    // steps are the limit, so a miss ends in a failed check and not in an endless loop.
    for (int i = 0; i < 50 && monster && !monster->IsDead(); ++i) Steps(1);
    EXPECT_TRUE(!monster || monster->IsDead()) << "shot " << shot;
    if (monster) Destroy(monster->object);
    Steps(1);
  }
}

// The first round leaves the beaten boss in the scene. The second destroys it before the ball
// arrives, so the bullet must cope with an owner that no longer exists. The bullet is gone
// afterwards in both rounds, but all 3 hearts remain.
TEST_F(ShooterTest, ABeatenBossHurtsNobodyWithItsLastBullets) {
  auto* boss = NewObject("boss", level)->Add<ObjectBoss>();
  for (bool gone : {false, true}) {
    Ref<ObjectEnemyBullet> bullet = PutBullet<ObjectEnemyBullet>("cannonball", {0, 0});
    // Without direction or speed the bullet stays at the origin, where the ball is brought to it.
    bullet->Init({}, 0, boss);
    boss->Hurt(boss->health);
    if (gone) Destroy(boss->object);
    MoveBall({0, 0});
    EXPECT_FALSE(bullet);
    MoveBall({-50, 0});
  }
  EXPECT_EQ(Health(), 3);
}

TEST_F(ShooterTest, ATimedCannonFiresAgainAndAgain) {
  auto* cannon = Put("cannon", {0, 0})->Get<ObjectCanon>();
  // A quarter turn points the cannon up, hence the bullet's x stays near 0 while its y grows.
  cannon->object->SetRotation(90);
  RunSeconds(0.5f);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 0u);
  RunSeconds(0.5f);
  ASSERT_EQ(Count<ObjectEnemyBullet>(), 1u);
  EXPECT_NEAR(FindFirst<ObjectEnemyBullet>()->object->Position().x, 0, 0.01f);
  EXPECT_GT(FindFirst<ObjectEnemyBullet>()->object->Position().y, 1);
  RunSeconds(3);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 2u);
  // Switching the cannon off and on must not leave it silent: its third bullet has to be out
  // within a second.
  cannon->object->SetActive(false);
  cannon->object->SetActive(true);
  RunSeconds(1);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 3u) << "shown again";
}

TEST_F(ShooterTest, AKeyedCannonFiresOnItsKey) {
  auto* cannon = Put("cannon-keyed", {0, 0})->Get<ObjectCanonTrigger>();
  cannon->m_key = "fire";
  // With m_invisible set the gun takes no part in the shot: its clip is still "idle" a second
  // after firing.
  cannon->m_invisible = true;
  RunSeconds(2);
  // Neither another key nor the right key with a false state may fire the cannon.
  GameController::DoTrigger("other", true, nullptr);
  GameController::DoTrigger("fire", false, nullptr);
  RunSeconds(1);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 0u);
  GameController::DoTrigger("fire", true, nullptr);
  RunSeconds(1);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 1u);
  EXPECT_EQ(cannon->m_gun->ClipOn(0), "idle");
}

TEST_F(ShooterTest, AnAimedCannonShootsAtItsTarget) {
  auto* cannon = Put("cannon-aimed", {0, 0})->Get<ObjectCanonMario>();
  // From the origin {-6, 6} lies at atan2(6, -6), which is 135 degrees. The bullet has to be
  // turned that way, and on this diagonal its x stays the negative of its y.
  cannon->m_target->SetPosition(Vec2{-6, 6});
  cannon->m_shotDuration = 1;
  cannon->m_firstDelayAttackTime = 1;
  RunSeconds(2.4f);
  EXPECT_EQ(Count<ObjectCanonBulletJumpable>(), 0u);
  RunSeconds(0.6f);
  ASSERT_EQ(Count<ObjectCanonBulletJumpable>(), 1u);
  Ref<Object> bullet = FindFirst<ObjectCanonBulletJumpable>()->object;
  EXPECT_NEAR(bullet->Rotation(), 135, 1);
  RunSeconds(1);
  EXPECT_NEAR(bullet->Position().x, -bullet->Position().y, 0.1f);
  EXPECT_LT(bullet->Position().x, -3);
}

TEST_F(ShooterTest, TheBallJumpsOffABigBulletAndIsHurtFromTheSide) {
  auto put = [&] {
    auto* bullet = PutBullet<ObjectCanonBulletJumpable>("rocket", {0, 0});
    // At a speed of 0.1 the rocket hardly leaves the origin, so the ball can be aimed at it by
    // fixed positions.
    bullet->Init({1, 0}, 0.1f);
    return Ref<ObjectCanonBulletJumpable>(bullet);
  };
  auto bullet = put();
  ball->object->SetPosition(Vec2{0, 2});
  // The ball has no gravity here and needs a push to fall. Leaving faster than 10 after arriving
  // at 8 shows a real jump, not a mere rebound.
  ball->Get<Body>()->SetVelocity({0, -8});
  Steps(12);
  EXPECT_GT(ball->Get<Body>()->Velocity().y, 10);
  EXPECT_EQ(Health(), 3);
  RunSeconds(1);
  ASSERT_TRUE(bullet);
  EXPECT_LT(bullet->object->Position().y, -5) << "it drops";
  RunSeconds(1.2f);
  EXPECT_FALSE(bullet);

  // MoveBall changes the position and keeps the velocity, so without this the ball would still be
  // flying up from its jump.
  ball->Get<Body>()->SetVelocity({0, 0});
  bullet = put();
  // The ball is first taken below the rocket and then up against it. Touched from there the rocket
  // is no foothold: it costs a heart and is spent.
  MoveBall({0.5f, -3});
  MoveBall({0.5f, -0.5f});
  EXPECT_EQ(Health(), 2);
  EXPECT_FALSE(bullet);
}

TEST_F(ShooterTest, ABombGoesOffOnAnythingButAMonster) {
  PutTarget({1, 0}, "monster");
  PutTarget({4, 0});
  Ref<ObjectBulletBomb> bomb = PutBullet<ObjectBulletBomb>("thrown-bomb", {0, 0});
  bomb->Init(1);
  // The ball sits 1.5 above the second target, off the bomb's path, so the heart it loses is taken
  // by the blast.
  MoveBall({4, 1.5f});
  // The push comes after MoveBall, whose steps would otherwise count as flight. At 5 a second the
  // bomb is near x 2 after 0.4 seconds, past the tagged target at 1 and short of the untagged one
  // at 4.
  bomb->Get<Body>()->SetVelocity({5, 0});
  RunSeconds(0.4f);
  ASSERT_TRUE(bomb);
  EXPECT_GT(bomb->m_spineHolder->Rotation(), 90);
  RunSeconds(0.5f);
  EXPECT_FALSE(bomb);
  EXPECT_EQ(Health(), 2);
}

TEST_F(ShooterTest, AnOrbFliesInAnArcOnceTheBallHasTouchedIt) {
  RaiseLog log;
  log.Watch(ObjectBulletCircular::cicularActivedEvent, "off");
  auto* target = PutTarget({6, 0});
  Ref<ObjectBulletCircular> orb = PutBullet<ObjectBulletCircular>("charged-orb", {0, 0});
  orb->Init(1, true, 3, target->object);
  RunSeconds(1);
  EXPECT_EQ(orb->object->Position().x, 0);
  MoveBall({0, 0});
  RunSeconds(0.5f);
  EXPECT_GT(orb->object->Position().y, 1);
  MoveBall(orb->object->Position());
  // The log covers both touches, so the event has been raised exactly once, and the ball's second
  // touch in flight doesn't use the orb up.
  EXPECT_EQ(log.Take(), "off\n");
  RunSeconds(0.6f);
  EXPECT_FALSE(orb);
  EXPECT_EQ(target->got, "hit ");
  // This orb starts right on its target and has to go off within two steps, without the ball
  // having touched it.
  orb = PutBullet<ObjectBulletCircular>("charged-orb", {6, 0});
  orb->Init(1, true, 3, target->object);
  Steps(2);
  EXPECT_FALSE(orb) << "the target has come upon it";
  EXPECT_EQ(target->got, "hit hit ");
  EXPECT_EQ(Health(), 3);
}

TEST_F(ShooterTest, AHeartBulletCastsItsSpellOnTheLivingOnly) {
  RaiseLog log;
  log.Watch(GameController::activeInputEvent, "input");
  Object* shooter = NewObject("shooter", level);
  struct Case {
    int health;
    bool immune;
    int left;
    const char* told;
  };
  // A plain hit takes a heart and turns the input off. An invulnerable ball keeps its hearts but
  // still loses the input. A ball on its last heart dies, and then nothing about the input may be
  // raised.
  for (const Case& hit : {Case{3, false, 2, "input 0\n"}, {3, true, 3, "input 0\n"}, {1, false, 0, ""}}) {
    MainModel::gameInfo->health = hit.health;
    // Invulnerability is counted from this moment: the present makes the ball immune, and -100
    // puts it long in the past.
    MainModel::gameInfo->startImmortalTime = hit.immune ? Time::Now() : -100;
    MoveBall({-50, 0});
    auto* heart = PutBullet<ObjectBulletHypnosis>("heart-bullet", {0, 0});
    heart->Init({1, 0}, 1, shooter);
    // Throws away what was raised during the 2.5 seconds of the last case, so that the comparison
    // sees this touch alone.
    log.Take();
    MoveBall({0, 0});
    EXPECT_EQ(Health(), hit.left);
    EXPECT_EQ(log.Take(), hit.told);
    RunSeconds(2.5f);
  }
}

TEST_F(ShooterTest, ASporeLandsToTheSideOfItsShooter) {
  Object* shooter = NewObject("shooter", level);
  Object* muzzle = NewObject("muzzle", shooter);
  // The side of the muzzle decides where the spore lands: x 11 for a muzzle on the right, -7 for
  // one on the left. Its height, 1.5 or 0.5, makes no difference to the landing at y -2.
  for (Vec2 place : {Vec2{1, 1.5f}, Vec2{-1, 0.5f}}) {
    muzzle->SetLocalPosition(place);
    auto* spore = PutBullet<ObjectBulletMushroom>("spore", {0, 0});
    spore->Init(muzzle, shooter);
    RunSeconds(1.6f);
    EXPECT_NEAR(spore->object->Position().x, place.x > 0 ? 11 : -7, 0.01f);
    EXPECT_NEAR(spore->object->Position().y, -2, 0.01f);
    MoveBall(spore->object->Position());
    // After the touch the icon is hidden but the spore itself must still exist, as it is read here
    // through a plain pointer.
    EXPECT_FALSE(spore->m_bulletIcon->Active());
    MoveBall({-50, 0});
  }
  EXPECT_EQ(Health(), 1);
}

TEST_F(ShooterTest, ADropperShootsWhereItStopsUntilItIsStomped) {
  Ref<ObjectUFOBomb> bombs[2];
  for (float x : {0.0f, 0.6f}) {
    // The comparison serves as the index: x 0 goes to slot 0 and 0.6 to slot 1.
    auto& bomb = bombs[x > 0];
    bomb = Put("dropper", {x, 10})->Get<ObjectUFOBomb>();
    bomb->Init({9, 4}, 1);
  }
  RunSeconds(0.9f);
  // On the way down the upper hit box is off, so a dropper can't be stomped before it has stopped
  // at y 4.
  EXPECT_FALSE(bombs[0]->m_topHitBox->Active());
  RunSeconds(1);
  EXPECT_NEAR(bombs[0]->object->Position().y, 4, 0.01f);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 0u);
  RunSeconds(1);
  EXPECT_EQ(Count<ObjectEnemyBullet>(), 2u);

  // At x 0.3 the ball comes down between the droppers at 0 and 0.6 and touches both. One stomp may
  // count for one of them, so it takes two to finish the pair.
  auto stomp = [&](float x) {
    ball->object->SetPosition(Vec2{x, 5.6f});
    ball->Get<Body>()->SetVelocity({0, -8});
    Steps(8);
    EXPECT_GT(ball->Get<Body>()->Velocity().y, 5);
  };
  stomp(0.3f);
  EXPECT_NE(bombs[0]->Hitted(), bombs[1]->Hitted()) << "one at a time";
  stomp(0.3f);
  EXPECT_TRUE(bombs[0]->Hitted() && bombs[1]->Hitted());
  EXPECT_EQ(Health(), 3);
  RunSeconds(1);
  EXPECT_FALSE(bombs[0] || bombs[1]);
}
