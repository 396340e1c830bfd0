/*
 * Pins down the numeric helpers for smoothing, angles, throws, paths and random numbers. Expected
 * values are worked out by hand or follow from physics, and edge cases such as zero time, double
 * points and empty ranges stand beside the plain ones.
 */
#include <gtest/gtest.h>

// With a smoothing time of three steps every step closes the same share of the gap, whatever the step's length.
TEST(Math, SmoothDampClosesTheSameShareForEveryStepLength) {
  for (float dt : {0.001f, 0.02f, 0.1f}) {
    float state = 0;
    // x = 2/3, e = 1/(1 + x + 0.48x² + 0.235x³); the first step leaves (1 + x)·e of the gap.
    EXPECT_NEAR(SmoothDamp(8.0f, 0.0f, state, 3 * dt, dt), 8 * 0.85486f, 0.001f) << dt;
  }
}

TEST(Math, SmoothDampStopsAtTheTargetAndStandsStillWithoutTime) {
  float state = 100;
  // The high starting rate would carry the value past 1, so it is held at the target and the rate
  // is cleared.
  EXPECT_EQ(SmoothDamp(0.0f, 1.0f, state, 0.06f, 0.02f), 1);
  EXPECT_EQ(state, 0);

  Vec3 rate{1, 2, 3};
  EXPECT_EQ(SmoothDamp({1, 1, 1}, {5, 5, 5}, rate, 0.3f, 0), (Vec3{1, 1, 1}));
  EXPECT_EQ(rate, (Vec3{1, 2, 3}));
}

TEST(Math, AnglesTakeTheShorterWay) {
  EXPECT_EQ(WrapAngle(-1e-9f), 0);  // never 360
  EXPECT_FLOAT_EQ(DeltaAngle(350, 10), 20);
  // The difference is -180, and a half turn is given as positive.
  EXPECT_FLOAT_EQ(DeltaAngle(10, -170), 180);
  EXPECT_FLOAT_EQ(RotateTowards(10, 350, 5), 5);
  Vec2 half = Slerp({2, 0}, {0, 4}, 0.5f);
  EXPECT_NEAR(half.Length(), 3, 1e-5f);
  EXPECT_NEAR(AngleOf(half), 45, 1e-4f);
}

TEST(Math, ThrowsLandOnTheirTarget) {
  constexpr float g = 9.81f;
  struct {
    Vec2 to;
    // Height above the target, not the start: in the first case 2 + 6 = 8, and sqrt(2 * 9.81 * 8)
    // = 12.528. Where that lies at or below the start, as in the other two, the throw leaves
    // level.
    float apex;
    Vec2 velocity;
  } cases[] = {{{4, 2}, 6, {1.678f, 12.528f}}, {{-4, -3}, 3, {-5.115f, 0}}, {{-4, -9}, 3, {-2.953f, 0}}};
  for (auto& c : cases) {
    Vec2 v = ThrowWithApex({0, 0}, c.to, c.apex, g);
    EXPECT_NEAR(v.x, c.velocity.x, 0.002f);
    EXPECT_NEAR(v.y, c.velocity.y, 0.002f);
  }

  Vec2 v = ThrowWithSpeed({0, 0}, {-6, 1}, 20, g);
  float time = -6 / v.x;
  EXPECT_NEAR(v.y * time - g * time * time / 2, 1, 1e-3f);
  // At speed 5 a throw reaches at most 25 / 9.81, about 2.5, so there is no solution and the
  // result is zero.
  EXPECT_EQ(ThrowWithSpeed({0, 0}, {100, 0}, 5, g), Vec2());
}

TEST(Math, PathsRunAtConstantSpeedThroughTheirPoints) {
  Vec3 corner[] = {{0, 0, 0}, {3, 0, 0}, {3, 0, 0}, {3, 1, 0}};  // a double point must not divide by zero
  // The stretches are 3, 0 and 1 long, so 3.5 lies halfway along the last.
  EXPECT_EQ(PointAlong(corner, 3.5f), (Vec3{3, 0.5f, 0}));
  EXPECT_EQ(PointAlong(corner, 99), (Vec3{3, 1, 0}));

  Vec3 bend[] = {{0, 0, 0}, {1, 2, 0}, {4, 0, 0}};
  auto curve = CatmullRom(bend);
  // Two stretches of ten steps each and the starting point, which puts the given points at 0, 10
  // and 20.
  ASSERT_EQ(curve.size(), 21u);
  EXPECT_EQ(curve[10], bend[1]);
  EXPECT_EQ(curve[20], bend[2]);
}

TEST(Random, StaysInRangeAndRepeatsWithItsSeed) {
  Random::Seed(7);
  int first = Random::Between(0, 1000000);
  int hits[3] = {};
  // The upper bound is left out: -1, 0 and 1 land in slots 0 to 2.
  for (int i = 0; i < 3000; ++i) ++hits[Random::Between(-1, 2) + 1];
  for (int hit : hits) EXPECT_NEAR(hit, 1000, 150);
  EXPECT_EQ(Random::Between(5, 5), 5);
  Random::Seed(7);
  EXPECT_EQ(Random::Between(0, 1000000), first);
}
