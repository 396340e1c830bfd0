/*
 * Checks a boss that rolls, kisses, shouts and gets dizzy, first in a bare arena and then in whole
 * levels. In the arena Fight() has to come first, as it sets the boss the other helpers use;
 * Comes() then runs the physics until a clip plays, and Touch() drops the ball on the boss and
 * notes whether it was thrown back. In the levels a simulated player picks its keys from the
 * boss's clip and position.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_bff.h"
#include "objects/hazards/shooters/object_bullet_hypnosis.h"
#include "objects/level_objects.h"
#include "support/boss_fight.h"

class RoundBossTest : public LevelObjectTest {
 protected:
  RoundBossTest() {
    Ground({0, 0}, {60, 2}, level);
    // The walls are 2 wide around x -13 and 13, so their inner faces are at -12 and 12.
    for (float x : {-13.0f, 13.0f}) Ground({x, 9}, {2, 10}, level);
    PutBall({0, 30});
    MainModel::levelResult = std::make_shared<LevelResult>();
  }
  void Fight(const std::string& name) {
    boss = Put(name, {0, 1.02f})->Get<ObjectBossBFF>();
    Steps(2);
    MoveBall({0, 6});  // it sees the ball
    MoveBall({0, 30});
    RunSeconds(6.5f);
  }
  // Runs until it plays that clip. False when it doesn't in that time.
  bool Comes(const std::string& clip, float seconds = 15) {
    // The reference turns null when the boss is destroyed, which ends the loop. A clip that
    // already plays counts at once, so whoever waits for the same clip twice must let the first
    // one end in between.
    for (float t = 0; t < seconds && boss; t += kPhysicsStep) {
      if (boss->spine->ClipOn(0) == clip) return true;
      Steps(1);
    }
    return false;
  }
  void Touch() {
    // Moves the start of the ball's immunity far into the past, so that an earlier hit can't
    // shield it from this one.
    MainModel::gameInfo->startImmortalTime = -100;
    ball->object->SetPosition(boss->object->Position() + Vec3(0, 2, 0));
    ball->Get<Body>()->SetVelocity({0, -10});
    Steps(8);
    pushed = ball->Get<Body>()->Velocity().y > 5;
    MoveBall({0, 30});
    ball->Get<Body>()->SetVelocity({});
  }
  float X() const { return boss->object->Position().x; }

  Ref<ObjectBossBFF> boss;
  bool pushed = false;
};

TEST_F(RoundBossTest, RollsToAWallAndBackUntilItIsUprightAndBlowsAHeart) {
  Fight("boss-bff");
  float farthest = 0;
  // Stops at the first heart, or at 12 if the boss should get through the wall.
  while (!FindFirst<ObjectBulletHypnosis>() && farthest < 12) {
    Steps(1);
    farthest = std::max(farthest, X());
  }
  EXPECT_NEAR(farthest, 10.9f, 0.2f) << "its side is one unit from its middle";
  EXPECT_LT(X(), farthest - 1);
  EXPECT_LT(boss->object->Rotation(), 10.5f);
  auto* heart = FindFirst<ObjectBulletHypnosis>();
  EXPECT_NEAR(heart->object->Position().x, X() - 0.5f, 0.1f);
  RunSeconds(0.5f);
  EXPECT_LT(FindFirst<ObjectBulletHypnosis>()->object->Position().x, X() - 1) << "flies on out of the boss";
}

TEST_F(RoundBossTest, ABallBetweenItAndAWallDoesNotHoldIt) {
  Fight("boss-bff");
  ball->Get<Body>()->SetType(BodyType::Kinematic);  // it can't get away
  // Between the 10.9 where the boss turns by itself and the wall's face at 12.
  MoveBall({11.5f, 0.5f});
  EXPECT_TRUE(Comes("cutscreen_kiss", 8));
}

TEST_F(RoundBossTest, OnlyDizzyItIsHurtByATouch) {
  Fight("boss-bff");
  Touch();
  EXPECT_TRUE(pushed);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  EXPECT_EQ(boss->currentHp(), 3);
  for (int left = 2; left >= 0; --left) {
    ASSERT_TRUE(Comes("cutscreen_kiss"));
    // Lets the first kiss end, or the next Comes() would find the same clip again.
    RunSeconds(1.5f);
    ASSERT_TRUE(Comes("cutscreen_kiss"));
    RunSeconds(1.5f);
    EXPECT_FALSE(Comes("cutscreen_shout", 6)) << "nobody is near";
    // Four units toward the middle, so that the ball is near but not in a wall: 4 for a boss at 8,
    // -4 for one at -8.
    MoveBall({X() > 0 ? X() - 4 : X() + 4, 1});
    ASSERT_TRUE(Comes("cutscreen_shout"));
    // Out of reach before the shout strikes; the ball's health has to stay at 2.
    MoveBall({0, 30});
    ASSERT_TRUE(Comes("cutscreen_stun"));
    Touch();
    EXPECT_TRUE(pushed);
    EXPECT_EQ(MainModel::gameInfo->health, 2);
    // The last hit may already have removed the boss, which counts as no points left.
    ASSERT_EQ(boss ? boss->currentHp() : 0, left);
  }
  EXPECT_FALSE(boss);
  RunSeconds(1);
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

TEST_F(RoundBossTest, TheShoutReachesNineUnitsFar) {
  Fight("boss-bff");
  for (auto [distance, health] : {std::pair{10.5f, 3}, {8.5f, 2}, {5, 1}}) {
    // Called directly, it brings on the shout without waiting for the kisses.
    boss->PlayerDetected();
    MoveBall({X() + (X() > 0 ? -distance : distance), 1});
    RunSeconds(2.8f);
    EXPECT_EQ(MainModel::gameInfo->health, health) << distance;
    MoveBall({0, 30});
  }
}

TEST_F(RoundBossTest, BeatenWhileItGathersItsShoutItGivesTheViewBack) {
  Fight("boss-bff");
  float zoom = 1;
  GameController::zoomCameraEvent.Listen(ball, [&](float ratio, float) { zoom = ratio; });
  boss->PlayerDetected();
  while (!boss->m_energyPrepare->Active()) Steps(1);
  EXPECT_GT(zoom, 1);
  // Nine is more than its three points. No step follows, so the zoom has to be back within this
  // call.
  boss->Hurt(9);
  EXPECT_EQ(zoom, 1);
}

TEST_F(RoundBossTest, ItsTwinIsDizzyAfterTwoKissesAndAnswersAHitWithAShout) {
  Fight("boss-bff-clone");
  ASSERT_TRUE(Comes("cutscreen_stun", 30));
  Touch();
  EXPECT_EQ(boss->currentHp(), 2);
  EXPECT_EQ(boss->spine->ClipOn(0), "cutscreen_shout");
  EXPECT_TRUE(Comes("cutscreen_idle_angry2", 4));
  RunSeconds(3.5f);
  EXPECT_NE(boss->spine->ClipOn(0), "cutscreen_stun") << "the old dizziness has ended";
}

// It sits on a plank while the boss rolls below, flees from the shout and is back for the dizzy one.
class RoundBossFight : public BossFight {
 protected:
  void Win(const std::string& level) {
    auto player = [this] { return Choose(); };
    Open(level, Vec2{3, 0.6f});
    WinLosingInEveryPhase(player);
  }
  // The rules are tried from top to bottom and the first that fits decides, so the way in goes
  // before everything else and the plank is what remains.
  Keys Choose() {
    Vec2 me = ball->Position(), it = boss->object->Position();
    auto clip = boss->spine->ClipOn(0);
    bool blocked = it.x < 19 && clip == "cutscreen_shout";  // the way in
    // While the boss shouts near the entrance, a ball at 10 goes back and one at 7 stands still.
    if (me.x < 13) return {!blocked ? 1 : me.x > 8 ? -1 : 0, false};
    bool heart = HeartComes();
    if (clip == "cutscreen_stun") return {Toward(it.x), heart};
    if (clip == "cutscreen_shout") {
      int away = it.x < 25 ? 1 : -1;
      // Positive when the boss is in the way of the flight. With the boss at 22 and the ball at 20
      // the way is right and this is 2, so it jumps over; at -11 it is far enough off and stands.
      float ahead = (it.x - me.x) * static_cast<float>(away);
      return {ahead < -10 ? 0 : away, heart || (ahead > 0 && ahead < 3.5f)};
    }
    if (!boss->m_rigidbody->Simulated() && me.x < 21) return {1, false};  // it doesn't know us yet
    bool waits = clip == "cutscreen_idle_angry2" && boss->m_rigidbody->Velocity().Length() < 0.01f;
    if (waits) return {Toward(it.x), false};
    // Steers by where the ball will be in 0.3 seconds, so that it lets go in time: at 18 with
    // speed 5 that is 19.5, and no key is pressed.
    float landing = me.x + 0.3f * ball->Get<Body>()->Velocity().x;
    return {landing < kPlank - 0.5f   ? 1
            : landing > kPlank + 0.5f ? -1
                                      : 0,
            heart || (me.y < 0.5f && std::abs(me.x - kPlank) < 2)};
  }
  bool HeartComes() const {
    return std::ranges::any_of(FindAll<ObjectBulletHypnosis>(), [this](auto* heart) {
      Vec2 way = heart->object->Position() - ball->Position();
      return std::abs(way.x) < 3 && std::abs(way.y) < 1;
    });
  }
  static constexpr float kPlank = 19.5f;
};

TEST_F(RoundBossFight, CanBeWonAlsoAfterTheBallWasLost) { Win("premium-8_bossBff"); }
TEST_F(RoundBossFight, AgainstItsTwinToo) { Win("premium-10_bossTwin"); }
