/*
 * Checks how effectors and joints act on bodies: each test builds a small scene, runs it for a
 * while and compares positions, speeds or reported contacts. A collider answers to an effector
 * after SetUsedByEffector(true), so each effector scene sets that flag besides adding the
 * effector. Several tests change one setting midway, so their later checks build on the state that
 * the first phase left behind.
 */
#include "physics/bodies.h"

namespace {
using enum BodyType;
class EffectorTest : public PhysicsTest {};

TEST_F(EffectorTest, AOneWayPlatformLetsUpAndHolds) {
  Object* platform = Place("platform", {});
  auto* edge = platform->Add<EdgeCollider>();
  edge->SetPoints({{-5, 0}, {5, 0}});
  edge->SetUsedByEffector(true);
  platform->Add<OneWayEffector>();
  // Starts 2 below the edge and moves upwards, so it has to cross y = 0 before it can land; with
  // its radius of 0.5 it then rests at 0.5.
  Object* ball = Ball("ball", {0, -2});
  ball->Get<Body>()->SetGravityScale(3);
  ball->Get<Body>()->SetVelocity({0, 14});
  Steps(12);
  EXPECT_GT(ball->Position().y, 0);
  EXPECT_EQ(Heard(0), "");  // nothing touched on the way up
  RunSeconds(2);
  EXPECT_NEAR(ball->Position().y, 0.5f, 0.02f);
  EXPECT_TRUE(Heard(0).starts_with("PLATFORM+BALL"));
}

TEST_F(EffectorTest, LiquidCarriesUntilTheMassGrows) {
  Object* water = Area("water", {}, {10, 10});
  water->Get<Collider>()->SetUsedByEffector(true);
  water->Add<BuoyancyEffector>()->surfaceLevel = 4;
  Object* ball = Ball("ball", {0, 3});
  ball->Get<Body>()->SetGravityScale(3);
  RunSeconds(5);
  EXPECT_NEAR(ball->Position().y, 4, 0.4f);
  ball->Get<Body>()->SetMass(10);
  RunSeconds(3);
  EXPECT_LT(ball->Position().y, 0);
}

TEST_F(EffectorTest, PushesActOnTheirLayersWhileInside) {
  Object* wind = Area("wind", {}, {10, 10});
  wind->Get<Collider>()->SetUsedByEffector(true);
  auto* push = wind->Add<AreaPush>();
  push->strength = 10;
  Object* ball = Ball("ball", {});
  Steps(11);
  EXPECT_NEAR(ball->Get<Body>()->Velocity().y, 2, 0.25f);
  push->layers = {};
  Steps(1);
  // Read one step after the layers were emptied; five more steps must leave it as it is.
  float speed = ball->Get<Body>()->Velocity().y;
  Steps(5);
  EXPECT_FLOAT_EQ(ball->Get<Body>()->Velocity().y, speed);

  // The ball has drifted above the centre by now, so a negative strength, which pulls inwards,
  // lowers its upward speed.
  wind->Add<PointPush>()->strength = -10;
  Steps(1);
  EXPECT_LT(ball->Get<Body>()->Velocity().y, speed);
}

TEST_F(EffectorTest, OneThatIsOutOfTheSimulationPushesNobody) {
  Object* wind = Area("wind", {}, {10, 10});
  wind->Get<Collider>()->SetUsedByEffector(true);
  wind->Add<PointPush>()->strength = 10;
  auto* body = wind->Add<Body>();
  body->SetType(BodyType::Kinematic);
  Object* ball = Ball("ball", {1, 0});
  Steps(5);
  body->SetSimulated(false);
  float speed = ball->Get<Body>()->Velocity().x;
  // Without this check, a wind that had not pushed at all would pass the comparison below.
  EXPECT_GT(speed, 0);
  Steps(5);
  EXPECT_FLOAT_EQ(ball->Get<Body>()->Velocity().x, speed);
}

TEST_F(EffectorTest, AConveyorCarriesToTheRight) {
  // The belt must carry the box whichever of the two colliders was created first.
  for (bool beltFirst : {true, false}) {
    SCOPED_TRACE(beltFirst);
    auto makeBelt = [] {
      Object* belt = Block("belt", {0, -0.5f}, {20, 1});
      belt->Get<Collider>()->SetUsedByEffector(true);
      belt->Add<SurfaceSpeed>()->speed = 2;
      return belt;
    };
    Object* belt = beltFirst ? makeBelt() : nullptr;
    Object* box = Block("box", {0, 0.51f}, {1, 1}, Dynamic);
    if (!belt) belt = makeBelt();
    box->Get<Body>()->SetGravityScale(1);
    RunSeconds(2);
    EXPECT_NEAR(box->Get<Body>()->Velocity().x, 2, 0.05f);
    Destroy(belt);
    Destroy(box);
    Steps(1);
  }
}

TEST_F(EffectorTest, AHingeTakesItsLimitsInAnyOrder) {
  Object* flap = Place("flap", {}, Dynamic);
  flap->Add<BoxCollider>()->SetSize({2, 0.2f});
  flap->Get<BoxCollider>()->SetOffset({1, 0});
  flap->Get<Body>()->SetGravityScale(1);
  auto* hinge = flap->Add<HingeJoint>();
  hinge->SetLimits(0, -80);
  hinge->UseLimits(true);
  RunSeconds(3);
  EXPECT_NEAR(hinge->Angle(), -80, 2.5f);
  // The new range lies above the present -80, so the joint has to lift the flap to the nearer end,
  // -30.
  hinge->SetLimits(-30, -10);
  RunSeconds(3);
  EXPECT_NEAR(hinge->Angle(), -30, 2.5f);
  EXPECT_NEAR(flap->Position().Length(), 0, 0.02f);
}

TEST_F(EffectorTest, ADistanceJointHoldsWhileSwitchedOn) {
  Object* hook = Place("hook", {0, 5}, Static);
  Object* cage = Ball("cage", {0, 2});
  cage->Get<Body>()->SetGravityScale(1);
  auto* rope = cage->Add<DistanceJoint>();
  // No length is set: the cage keeps its starting distance, 5 - 2 = 3 below the hook.
  rope->other = hook->Get<Body>();
  RunSeconds(1);
  EXPECT_NEAR(cage->Position().y, 2, 0.05f);
  rope->SwitchOn(false);
  RunSeconds(1);
  EXPECT_LT(cage->Position().y, -1);
}
}  // namespace
