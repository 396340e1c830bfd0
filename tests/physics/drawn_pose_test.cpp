/*
 * Checks where objects are drawn between two physics steps. The drawn pose lies between the last
 * two solved ones, by the share of time left over after the last step, while Position() gives the
 * solved place. Jumps, and bodies solved with each picture, are drawn where they are.
 */
#include "physics/bodies.h"

namespace {
using enum BodyType;
class DrawnPoseTest : public PhysicsTest {};

// Physics takes 50 steps a second, the screen shows 60 pictures.
TEST_F(DrawnPoseTest, WhatMovesEvenlyIsSeenToMoveEvenly) {
  Object* ball = Ball("ball", {0, 9});
  Object* hat = NewObject("hat", ball);
  hat->SetLocalPosition(Vec2{0, 1});
  Object* ship = Block("ship", {}, {40, 1}, Kinematic);
  Object* lift = Block("lift", {5, -5}, {1, 1}, Kinematic);
  lift->SetParent(ship);
  Object* rider = Block("rider", {0, 1.01f}, {1, 1}, Dynamic);
  rider->SetParent(ship);
  for (Object* each : {ball, ship, rider}) each->Get<Body>()->SetVelocity({8, 0});
  Steps(3, 1 / 60.0f);

  for (Object* each : {ball, hat, ship, lift, rider}) {
    for (int frame = 0; frame < 12; ++frame) {
      float before = each->DrawnPosition().x;
      Steps(1, 1 / 60.0f);
      // The solved position moves 0.16 in a frame with a step and 0 in one without, but the drawn
      // one must move 8 / 60 = 0.133 each time. The hat and the lift get there by being carried.
      EXPECT_NEAR(each->DrawnPosition().x - before, 8 / 60.0f, 0.002f) << each->name << " in frame " << frame;
    }
  }
}

TEST_F(DrawnPoseTest, WhatHangsOnATurningBodyTurnsAboutIt) {
  Object* wheel = Ball("wheel", {3, 0}, Kinematic);
  Object* spoke = NewObject("spoke", wheel);
  spoke->SetLocalPosition(Vec2{2, 0});
  wheel->Get<Body>()->SetAngularVelocity(500);  // 10 degrees a step
  Steps(1, 0.03f);                              // shown half-way through the step
  EXPECT_NEAR(spoke->DrawnPose().rotation, 5, 0.01f);
  // The spoke must stay 2 away from the hub. Halfway along a straight line between its two places
  // it would be about 0.008 too near.
  EXPECT_LT(Distance(Vec2(spoke->DrawnPosition()), Vec2(3, 0) + FromAngle(5) * 2), 0.001f);
  EXPECT_NEAR(spoke->Rotation(), 10, 0.01f);
}

TEST_F(DrawnPoseTest, AJumpIsNotDrawnOnTheWay) {
  Object* parent = NewObject("parent");
  const std::pair<const char*, std::function<void(Object*)>> jumps[] = {
      {"teleport",
       [](Object* ball) {
         ball->SetPosition(Vec2{50, 0});
       }},
      {"new parent", [&](Object* ball) { ball->SetParent(parent); }},
      {"reactivation",
       [](Object* ball) {
         ball->SetActive(false);
         ball->SetActive(true);
       }},
  };
  for (const auto& [name, jump] : jumps) {
    Object* ball = Ball("ball", {});
    ball->Get<Body>()->SetVelocity({8, 0});
    Steps(1, 0.03f);
    // One step of 0.02 moves the ball by 0.16, and the 0.01 left over shows it halfway, 0.08
    // behind.
    EXPECT_NEAR(ball->Position().x - ball->DrawnPosition().x, 0.08f, 0.001f) << name;
    jump(ball);
    EXPECT_EQ(ball->DrawnPosition(), ball->Position()) << name;
    Destroy(ball);
    Steps(1, 0.01f);
  }

  SolvePerFrame perFrame;
  Object* ball = Ball("ball", {});
  ball->Get<Body>()->SetVelocity({8, 0});
  Steps(3, 0.03f);
  EXPECT_EQ(ball->DrawnPosition(), ball->Position()) << "solved with each picture";
}
}  // namespace
