/*
 * Checks two armed stick figures, one with a sword and one with a gun: patrol, chase, attack,
 * reaction to hits and defeat. PutStick() places a figure on the ground and lets it settle, and
 * Taken() hangs the ball somewhere for a while and returns the hearts it lost. Taken() refills the
 * health but leaves the immunity alone, so hits that follow closely count as fewer hearts.
 */
#include "core/main_model.h"
#include "enemies/monster_weak_point.h"
#include "enemies/monsters/object_monster_fire_bullet.h"
#include "enemies/monsters/object_stick1.h"
#include "enemies/monsters/object_stick2.h"
#include "objects/level_objects.h"

class StickTest : public LevelObjectTest {
 protected:
  StickTest() {
    Ground({0, 0}, {60, 2}, level);
    PutBall({-20, 20});
    Steps(2);
  }
  template <class T>
  T* PutStick(const std::string& address) {
    auto* stick = Put(address, {0, 0.86f})->Get<T>();
    RunSeconds(0.1f);
    return stick;
  }
  // The hearts that the ball loses in that time, where it hangs.
  int Taken(Vec2 place, float seconds) {
    MainModel::gameInfo->health = 3;
    ball->Get<Body>()->SetVelocity({});
    ball->object->SetPosition(place);
    RunSeconds(seconds);
    return 3 - MainModel::gameInfo->health;
  }
  static std::size_t Bullets() { return FindAll<ObjectMonsterFireBullet>().size(); }
};

TEST_F(StickTest, ItPatrolsAndRunsAtABallThatComesNear) {
  for (const char* address : {"stick-swordsman", "stick-gunman"}) {
    auto* stick = PutStick<StickFigure>(address);
    float left = 0, right = 0;
    for (int i = 0; i < 500; ++i) {
      Steps(1);
      left = std::min(left, stick->object->Position().x);
      right = std::max(right, stick->object->Position().x);
    }
    EXPECT_NEAR(left, -3, 0.2f) << address;
    EXPECT_NEAR(right, 3, 0.2f);
    while (std::abs(stick->object->Position().x) > 1) Steps(1);
    // Measured near the middle of the patrol, where no turn at -3 or 3 can disturb the speed.
    float speed = std::abs(stick->Get<Body>()->Velocity().x);
    Vec2 me = stick->object->Position();
    // The sign of the x scale tells which way the figure faces. The ball goes on that side, 0.3
    // inside the range for following.
    float ahead = Sign(stick->object->LocalScale().x);
    Taken({me.x + ahead * (stick->m_rangeFollow - 0.3f), 2}, 0.1f);
    EXPECT_EQ(stick->spine->ClipOn(0), "run") << address;
    EXPECT_NEAR(std::abs(stick->Get<Body>()->Velocity().x), 2 * speed, 0.1f);
    MoveBall({-20, 20});
    RunSeconds(0.1f);
    EXPECT_NEAR(std::abs(stick->Get<Body>()->Velocity().x), speed, 0.1f);
    Destroy(stick->object);
  }
}

TEST_F(StickTest, TheSwordStrikesWhileTheBallIsInReach) {
  auto* stick = PutStick<ObjectStick1>("stick-swordsman");
  stick->m_timeAttack = 1.5f;
  // Strikes 1.5 s apart fit twice into 2.6 s, while a third would need at least 3 s.
  EXPECT_EQ(Taken({1.45f, 0.5f}, 2.6f), 2) << "each strike costs a heart";
  EXPECT_NEAR(stick->object->Position().x, 0, 0.3f) << "it stands to fight";
  MoveBall({-20, 20});
  RunSeconds(0.5f);
  EXPECT_NE(stick->spine->ClipOn(0), "idle");
}

TEST_F(StickTest, TheGunFiresWholeBurstsAndReloads) {
  auto* stick = PutStick<ObjectStick2>("stick-gunman");
  stick->m_multipleBullet = 3;
  for (float side : {4.0f, -4.0f}) {
    // At height 2.1 the ball draws fire, yet all three bullets are left to be counted. The last
    // part of the test uses 1.05, where they hit.
    Vec2 place{stick->object->Position().x + side, 2.1f};
    Taken(place, 1.4f);
    auto bullets = FindAll<ObjectMonsterFireBullet>();
    ASSERT_EQ(bullets.size(), 3u);
    // The offset times side is positive only if the bullet is on the ball's side of the gunman.
    for (auto* bullet : bullets) EXPECT_GT((bullet->object->Position().x - stick->object->Position().x) * side, 0);
    Taken(place, 1);
    EXPECT_EQ(Bullets(), 3u) << "it reloads";
    // Removed by hand, so that the count of zero below can only be spoilt by new shots.
    for (auto* bullet : bullets) Destroy(bullet->object);
    MoveBall({-20, 20});
    RunSeconds(2);
    EXPECT_EQ(Bullets(), 0u) << "nobody is there";
  }
  stick->Hit(1);
  Steps(3);
  EXPECT_GT(stick->Get<Body>()->Velocity().x, 0.3f);
  EXPECT_EQ(stick->spine->ClipOn(0), "hit");
  RunSeconds(1);
  float ahead = 3 * Sign(stick->object->LocalScale().x);
  EXPECT_EQ(Taken({stick->object->Position().x + ahead, 1.05f}, 1.6f), 2)
      << "immune for a moment, it feels two of them";
}

TEST_F(StickTest, AfterAHitItGoesOnWithWhatItDoesNow) {
  auto* stick = PutStick<StickFigure>("stick-gunman");
  // Hurts the figure, checks that the hit clip takes over at once, and returns the clip that plays
  // 0.6 s later.
  auto afterHit = [&](const char* hit) {
    stick->Hurt(1);
    EXPECT_EQ(stick->spine->ClipOn(0), "hit") << hit;
    RunSeconds(0.6f);
    return std::string(stick->spine->ClipOn(0));
  };
  EXPECT_EQ(afterHit("on patrol"), "walk");
  float ahead = Sign(stick->object->LocalScale().x);
  // The ball is 8.5 units ahead, near enough to be chased but still too far to be shot at, so the
  // figure is running when the second hit comes.
  Taken(stick->object->Position() + Vec3(ahead * 8.5f, 1.5f, 0), 0.1f);
  EXPECT_EQ(afterHit("on its way to the ball"), "run");
  EXPECT_NEAR(std::abs(stick->Get<Body>()->Velocity().x), 3, 0.1f);
}

TEST_F(StickTest, OnlyTheLevelBeatsIt) {
  for (const char* address : {"stick-swordsman", "stick-gunman"}) {
    Ref<StickFigure> stick = PutStick<StickFigure>(address);
    // Touching the figure from above costs it nothing. Only the message to its weak point below
    // beats it.
    Taken(stick->object->Position() + Vec3(0, 1.2f, 0), 0.2f);
    EXPECT_EQ(stick->currentHp(), stick->health);
    stick->object->GetInChildren<MonsterWeakPoint>()->OnHit();
    // The ball hangs right inside the beaten figure, which is still there but may take no heart.
    EXPECT_EQ(Taken(stick->object->Position(), 0.5f), 0) << "it harms nobody any more";
    RunSeconds(1);
    EXPECT_FALSE(stick) << address;
  }
}
