/*
 * Checks a wizard that appears at given places, shoots at a distant ball and leaves a near one.
 * Its weak spot's collider tells whether it is solid, and WaitSolid() waits for the next time it
 * becomes so, which makes each round of a test begin at a fresh appearance. The last test plays a
 * whole level with simple rules for the keys.
 */
#include "core/main_model.h"
#include "enemies/bosses/object_boss_wizard.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "objects/level_objects.h"
#include "support/boss_fight.h"

class WizardTest : public LevelObjectTest {
 protected:
  WizardTest() {
    PutBall({20, 0});
    MainModel::levelResult = std::make_shared<LevelResult>();
  }
  void Fight(std::vector<Vec2> places) {
    boss = Put("boss-wizard", {0, 0})->Get<ObjectBossWizard>();
    // Set before the first step, so that the wizard has its places from the start.
    boss->teleportPositions = std::move(places);
    Steps(2);
    MoveBall({0, 4});  // it sees the ball
    MoveBall({20, 0});
    RunSeconds(4.8f);
  }
  // Until it stands somewhere, solid.
  void WaitSolid() {
    while (boss->m_colliderWeakness->SwitchedOn()) Steps(1);
    while (!boss->m_colliderWeakness->SwitchedOn()) Steps(1);
  }
  void Touch() {
    ball->object->SetPosition(boss->object->Position() + Vec3(0, 1.7f, 0));
    ball->Get<Body>()->SetVelocity({0, -10});
    Steps(6);
    // A ball that fell at 10 and now rises faster than 5 was thrown back; one that passed through
    // still falls.
    pushed = ball->Get<Body>()->Velocity().y > 5;
    ball->Get<Body>()->SetVelocity({});
    MoveBall({20, 0});
  }

  Ref<ObjectBossWizard> boss;
  bool pushed = false;
};

TEST_F(WizardTest, ShootsThreeBoltsAtADistantBallAndLeaves) {
  Fight({{0, 0}});
  WaitSolid();
  RunSeconds(2.2f);
  EXPECT_FALSE(FindFirst<ObjectEnemyBullet>());
  while (!FindFirst<ObjectEnemyBullet>()) Steps(1);
  auto bolts = FindAll<ObjectEnemyBullet>();
  // All three must be there in the step that shows the first.
  ASSERT_EQ(bolts.size(), 3u);
  Vec2 from = boss->m_shotPoints[0]->Position();
  EXPECT_GT(from.x, 0) << "it faces the ball";
  Vec2 toBall = ball->object->Position() - Vec3(from);
  RunSeconds(0.5f);
  for (int i = 0; i < 3; ++i) {
    Vec2 way = Vec2(bolts[i]->object->Position()) - from;
    // The bolts fan out by -30, 0 and 30 degrees from the line to the ball, in the order they are
    // found, so the middle one flies straight at it.
    EXPECT_NEAR(SignedAngle(toBall, way), static_cast<float>(i - 1) * 30, 1);
    // Three units in half a second, a speed of about 6.
    EXPECT_NEAR(way.Length(), 3, 0.2f);
  }
  RunSeconds(2.5f);
  EXPECT_TRUE(boss->m_colliderWeakness->SwitchedOn());
  RunSeconds(1);
  EXPECT_FALSE(boss->m_colliderWeakness->SwitchedOn());
}

TEST_F(WizardTest, LeavesABallThatIsNearAndNeverComesToTheSamePlaceTwiceInARow) {
  Fight({{0, 0}, {50, 0}, {0, 50}});
  // None of the three places, so the first comparison can't fail.
  Vec2 before{1, 1};
  for (int i = 0; i < 12; ++i) {
    WaitSolid();
    Vec2 place = boss->object->Position();
    EXPECT_NE(place, before);
    before = place;
    MoveBall(place + Vec2{0, 2.5f});
  }
  EXPECT_FALSE(FindFirst<ObjectEnemyBullet>());
}

TEST_F(WizardTest, ATouchHurtsItOnceAndSendsItAway) {
  Fight({});  // no place to go: it comes back where it was
  for (int left = 4; left >= 0; --left) {
    WaitSolid();
    Touch();
    EXPECT_TRUE(pushed);
    EXPECT_EQ(boss->currentHp(), left);
    // Right after the hit it is no longer solid: the ball falls through and no second point is
    // lost.
    Touch();
    EXPECT_FALSE(pushed);
    EXPECT_EQ(boss->currentHp(), left);
  }
  Ref<Object> rest = boss->object;
  RunSeconds(3);
  EXPECT_FALSE(rest);
  EXPECT_EQ(MainModel::levelResult->point, 3);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
}

TEST_F(WizardTest, BeforeTheFightATouchHurtsNobody) {
  Fight({{0, 0}});
  // The first wizard is already past its entry. A new one is needed, touched after 3.4 seconds
  // where Fight() waits 4.8.
  Destroy(boss->object);
  boss = Put("boss-wizard", {0, 0})->Get<ObjectBossWizard>();
  Steps(2);
  GameController::BossAppear();
  RunSeconds(3.4f);
  Touch();
  EXPECT_TRUE(pushed);
  EXPECT_EQ(boss->currentHp(), 5);
}

// It waits away from the wizard until that has looked for it, and runs at it then. Bolts are jumped over.
class WizardFight : public BossFight {
 protected:
  Keys Choose() {
    Vec2 me = ball->Position(), it = boss->object->Position();
    if (me.x < 13) return {1, false};
    // Bolts come before the wizard: one within 2.2 makes the ball jump wherever the wizard is.
    // Otherwise it jumps only for a wizard more than 1.5 higher and less than 2.5 to the side.
    for (auto* bolt : FindAll<ObjectEnemyBullet>())
      if (Distance(Vec2(bolt->object->Position()), me) < 2.2f) return {Toward(it.x), true};
    return {Toward(it.x), it.y > me.y + 1.5f && std::abs(it.x - me.x) < 2.5f};
  }
};

TEST_F(WizardFight, CanBeWonAlsoAfterTheBallWasLost) {
  Open("w4-8_bossWizard", Vec2{2, 0.6f});
  auto player = [this] { return Choose(); };
  WinLosingInEveryPhase(player);
}
