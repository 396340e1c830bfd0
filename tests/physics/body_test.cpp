/*
 * Checks how bodies move: by forces, by velocities, by direct requests and along with a carrier,
 * and how they lie and roll on ground. Most scenes have no gravity, so that a position or velocity
 * can be worked out by hand from steps of 0.02 seconds. Tests that loop over cases destroy their
 * objects and take one more step before the next case, so that nothing is left to collide with.
 */
#include "physics/bodies.h"

namespace {
using enum BodyType;
class BodyTest : public PhysicsTest {};

TEST_F(BodyTest, AForceActsOnceByItsSizeAndMass) {
  for (bool perFrame : {false, true}) {
    std::optional<SolvePerFrame> mode;
    // The mode lasts as long as this object lives, which is one pass of the outer loop.
    if (perFrame) mode.emplace();
    for (float mass : {1.0f, 4.0f}) {
      SCOPED_TRACE(fmt::format("mass {}, solved per frame: {}", mass, perFrame));
      Object* ball = Ball("ball", {});
      Body* body = ball->Get<Body>();
      body->SetMass(mass);
      body->AddForce({30, 0});
      EXPECT_EQ(body->Velocity().x, 0);
      Steps(1, perFrame ? 0.05f : kPhysicsStep);
      // A force counts for one physics step of 0.02 s even if the frame lasts 0.05 s. With mass 4
      // that makes 30 * 0.02 / 4 = 0.15.
      EXPECT_NEAR(body->Velocity().x, 30 * 0.02f / mass, 1e-4f);
      body->AddForce({30, 0});
      body->AddForce({30, 0});
      Steps(2, perFrame ? 0.007f : kPhysicsStep);
      // Two forces given before the same step add up, and the second step must not apply them
      // again. All three together give mass 1 a velocity of 90 * 0.02 = 1.8.
      EXPECT_NEAR(body->Velocity().x, 90 * 0.02f / mass, 1e-4f);
      Destroy(ball);
      Steps(1);
    }
  }
}

TEST_F(BodyTest, ValuesThatAreNoNumbersNeverReachTheSolver) {
  const float none = std::numeric_limits<float>::quiet_NaN();
  Object* lost = Ball("lost", {none, 0});
  Steps(2);
  EXPECT_TRUE(std::isfinite(lost->Position().x));

  Body* body = Ball("ball", {5, 0})->Get<Body>();
  body->SetGravityScale(0);
  body->SetDamping(-1, -1);
  body->SetVelocity({none, 0});
  body->SetAngularVelocity(none);
  body->AddForce({0, none});
  body->AddImpulse({none, none});
  body->object->SetPosition({none, 0});
  Steps(2);
  // The ball had no motion of its own, so a bad value that got through would show as another
  // place. A position that is no number fails the comparison too.
  EXPECT_NEAR(body->object->Position().x, 5, 1e-4f);
}

// The mass is set first, and then come the changes to shape, constraints and type that could make
// a solver work it out anew from the collider.
TEST_F(BodyTest, MassStaysAsSet) {
  Body* body = Ball("ball", {})->Get<Body>();
  body->SetMass(4);
  body->Get<CircleCollider>()->SetRadius(2);
  body->Freeze(Constraints::Rotation);
  body->Freeze(Constraints::None);
  body->SetType(Kinematic);
  body->SetType(Dynamic);
  Steps(1);
  body->AddImpulse({8, 0});
  // An impulse acts without waiting for a step: 8 / 4 = 2.
  EXPECT_NEAR(body->Velocity().x, 2, 1e-5f);
  body->AddTorque(100);
  Steps(1);
  // A disc of mass 4 and radius 2 has an inertia of 4 * 2 * 2 / 2 = 8, so the torque gives 100 *
  // 0.02 / 8 = 0.25 radians a second. The body itself counts in degrees.
  EXPECT_NEAR(body->AngularVelocity() / kDegrees, 100 * 0.02f / (4 * 2 * 2 / 2.0f), 0.01f);
}

TEST_F(BodyTest, ConstraintsHoldAgainstPushesAndGravity) {
  Object* crate = Ball("crate", {});
  Body* body = crate->Get<Body>();
  body->SetGravityScale(1);
  struct Case {
    Constraints frozen;
    bool x, y, turns;
  } cases[] = {{Constraints::None, true, true, true},
               {Constraints::Rotation, true, true, false},
               {Constraints::X, false, true, true},
               {Constraints::XAndRotation, false, true, false},
               {Constraints::All, false, false, false}};
  for (const Case& c : cases) {
    SCOPED_TRACE(static_cast<int>(c.frozen));
    body->Freeze(Constraints::None);
    body->SetVelocity({});
    body->SetAngularVelocity(0);
    crate->SetPosition(Vec2{});
    crate->SetRotation(0);
    // Gravity pulls the free crate a little way down in this step, so it is put back before the
    // constraint under test is set. A frozen axis must then stay at exactly 0.
    Steps(1);
    crate->SetPosition(Vec2{});
    body->Freeze(c.frozen);
    for (int i = 0; i < 10; ++i) {
      body->AddForce({100, 0});
      body->AddTorque(30);
      Steps(1);
    }
    EXPECT_EQ(crate->Position().x != 0, c.x);
    EXPECT_EQ(crate->Position().y != 0, c.y);
    EXPECT_EQ(crate->Rotation() > 0.01f, c.turns);
  }
}

TEST_F(BodyTest, ATransformWriteTeleportsAndKeepsTheVelocity) {
  Object* ball = Ball("ball", {});
  RunSeconds(1);  // asleep
  ball->Get<Body>()->SetVelocity({0, 3});
  ball->SetPosition(Vec2{20, 0});
  // Queries see the new place at once, before any step has run.
  EXPECT_TRUE(Raycast({20, 5}, {0, -1}, 5));
  EXPECT_FALSE(Raycast({0, 5}, {0, -1}, 5));
  Steps(50);
  EXPECT_NEAR(ball->Position().x, 20, 1e-4f);
  EXPECT_NEAR(ball->Position().y, 3, 0.01f);
}

TEST_F(BodyTest, MoveToPushesAndThenTheFormerVelocityReturns) {
  Object* platform = Block("platform", {}, {4, 1}, Kinematic);
  Object* ball = Ball("ball", {0, 1.01f});
  Body* body = platform->Get<Body>();
  ball->Get<Body>()->SetGravityScale(1);
  ball->Get<Body>()->Freeze(Constraints::Rotation);
  Steps(30);
  body->SetVelocity({0, 0.5f});
  body->MoveTo({9, 9});
  body->MoveTo({0.05f, 0});  // the last request wins
  body->TurnTo(350);
  Steps(1);
  // The request takes the place of the set velocity for this step, else y would have grown by 0.5
  // * 0.02 = 0.01. To cover 0.05 in one step the platform moves at 2.5 a second, and that speed is
  // what drags the ball.
  EXPECT_NEAR(platform->Position().x, 0.05f, 1e-4f);
  EXPECT_NEAR(platform->Position().y, 0, 1e-4f);
  EXPECT_NEAR(platform->Rotation(), 350, 1e-2f);
  EXPECT_EQ(body->Velocity(), Vec2(0, 0.5f));
  EXPECT_GT(ball->Get<Body>()->Velocity().x, 0.05f);  // dragged along
}

// A rider stands on a platform and is its child. However the platform moves, the rider moves as far, once.
TEST_F(BodyTest, RidersMoveOnceWithTheirPlatform) {
  // All three ways move the platform by 0.02 a step, so 50 steps make 1. A rider left behind would
  // end near 0, and one moved both by its parent and by the contact near 2.
  const std::pair<const char*, std::function<void(Object*)>> ways[] = {
      {"velocity",
       [](Object* platform) {
         platform->Get<Body>()->SetVelocity({1, 0});
       }},
      {"MoveTo", [](Object* platform) { platform->Get<Body>()->MoveTo(platform->Position() + Vec3(0.02f, 0, 0)); }},
      {"script", [](Object* platform) { platform->SetPosition(platform->Position() + Vec3(0.02f, 0, 0)); }},
  };
  for (BodyType type : {Dynamic, Kinematic}) {
    for (const auto& [name, move] : ways) {
      SCOPED_TRACE(fmt::format("{}, {}", name, type == Dynamic ? "dynamic" : "kinematic"));
      Object* platform = Block("platform", {}, {10, 1}, Kinematic);
      Object* rider = Block("rider", {0, 1.01f}, {1, 1}, type);
      rider->Get<Body>()->SetGravityScale(3);
      Steps(20);
      rider->SetParent(platform);
      float start = rider->Position().x;
      for (int i = 0; i < 50; ++i) {
        move(platform);
        Steps(1);
      }
      EXPECT_NEAR(platform->Position().x, 1, 0.001f);
      EXPECT_NEAR(rider->Position().x - start, 1, 0.05f);
      EXPECT_NEAR(rider->Position().y, 1.01f, 0.03f);
      Destroy(platform);
      Steps(1);
    }
  }
}

TEST_F(BodyTest, OneThatLeavesItsCarrierOutlivesIt) {
  const char* kinematic = R"({"components": [{"class": "Body", "type": "Kinematic"}]})";
  Object* carrier = Make(kinematic);
  Object* rider = Make(kinematic, carrier);
  Steps(2);
  rider->SetParent(nullptr);
  // No step runs between leaving and destroying, so the rider has to be free of its carrier as
  // soon as its parent changes.
  Destroy(carrier);
  rider->Get<Body>()->SetVelocity({1, 0});
  RunSeconds(1);
  EXPECT_NEAR(rider->Position().x, 1, 0.03f);
}

TEST_F(BodyTest, AKinematicChildAddsItsOwnVelocity) {
  Object* ship = Block("ship", {}, {1, 1}, Kinematic);
  Object* lift = Ball("lift", {5, 0}, Kinematic, ship);
  ship->Get<Body>()->SetVelocity({1, 0});
  lift->Get<Body>()->SetVelocity({0, 2});
  RunSeconds(1);
  // The lift starts at 5 and is carried 1 to the right, while its own velocity takes it up by 2.
  // Velocity() leaves out the carrier's share and still tells (0, 2).
  EXPECT_NEAR(lift->Position().x, 6, 0.01f);
  EXPECT_NEAR(lift->Position().y, 2, 0.01f);
  EXPECT_EQ(lift->Get<Body>()->Velocity(), Vec2(0, 2));
}

// Every kind of collider, over and over: nothing breaks, and what comes back collides again.
TEST_F(BodyTest, MoveToAndTurnToAddToTheWayOfTheCarrier) {
  for (BodyType type : {Static, Kinematic}) {
    SCOPED_TRACE(type == Static ? "anchored" : "under way");
    Object* ship = Block("ship", {}, {1, 1}, type);
    Object* lift = Ball("lift", {5, 0}, Kinematic, ship);
    Object* gear = Ball("gear", {1, 0}, Kinematic, lift);  // guided, and carried by what is guided
    if (type == Kinematic) ship->Get<Body>()->SetVelocity({1, 0});
    Steps(1);
    for (int i = 0; i < 50; ++i) {
      // The target is taken from where the lift is now and knows nothing of the ship's next 0.02.
      // The ship's way is added on top, so the distance between them stays 5 while 50 moves lift
      // it by 1.
      lift->Get<Body>()->MoveTo(lift->Position() + Vec3(0, 0.02f, 0));
      gear->Get<Body>()->TurnTo(gear->Rotation() + 1);
      Steps(1);
    }
    EXPECT_NEAR(lift->Position().x - ship->Position().x, 5, 0.01f);
    EXPECT_NEAR(lift->Position().y, 1, 0.01f);
    EXPECT_NEAR(gear->Position().y, 1, 0.01f);
    EXPECT_NEAR(gear->Rotation(), 50, 0.1f);
    Destroy(ship);
    Steps(1);
  }
}

TEST_F(BodyTest, ScaledToNothingAndBack) {
  const std::pair<const char*, std::function<void(Object*)>> kinds[] = {
      {"circle", [](Object* o) { o->Add<CircleCollider>(); }},
      {"box", [](Object* o) { o->Add<BoxCollider>(); }},
      {"rounded box", [](Object* o) { o->Add<BoxCollider>()->SetEdgeRadius(0.1f); }},
      {"capsule", [](Object* o) { o->Add<CapsuleCollider>(); }},
      {"polygon",
       [](Object* o) {
         o->Add<PolygonCollider>()->SetPaths({{{0, 1}, {-1, -1}, {0, -0.5f}, {1, -1}}});
       }},
      {"edge",
       [](Object* o) {
         o->Add<EdgeCollider>()->SetPoints({{-1, 0}, {0, 0.2f}, {1, 0}});
       }},
  };
  for (const auto& [name, add] : kinds) {
    for (std::optional<BodyType> body : {std::optional<BodyType>(), std::optional(Dynamic)}) {
      SCOPED_TRACE(fmt::format("{}{}", name, body ? " with a body" : ""));
      Object* object = Place("object", {}, body);
      add(object);
      Ball("probe", {0, 0.3f}, Kinematic)->Get<Collider>()->SetTrigger(true);
      ASSERT_EQ(Heard(1), "object+probe probe+object");
      Vec2 half = object->Get<Collider>()->WorldBounds().half;
      // No width at all, next to none, a flat shape, and a tiny mirrored one: sizes from which no
      // proper shape can be built.
      for (Vec2 scale : {Vec2{0, 0}, Vec2{1e-30f, 1}, Vec2{1, 0}, Vec2{0.001f, -0.001f}}) {
        object->SetLocalScale(scale);
        Steps(2);
      }
      // Drops what was reported while the shape shrank. The new "+" below shows that the pair had
      // ended and begins afresh.
      Heard(0);
      object->SetLocalScale({-2, 2});
      EXPECT_EQ(Heard(1), "object+probe probe+object");
      object->Get<Collider>()->SwitchOn(false);
      // The bounds must follow the scale of -2 as a size of 2, even while the collider is switched
      // off.
      EXPECT_NEAR(object->Get<Collider>()->WorldBounds().half.x, 2 * half.x, 0.02f);
      EXPECT_NEAR(object->Get<Collider>()->WorldBounds().half.y, 2 * half.y, 0.02f);
      Destroy(object);
      Destroy(FindObject("probe"));
      Heard(1);
    }
  }
}

TEST_F(BodyTest, ABallRollsOverTheSeamsOfAFloor) {
  // The tops of the tiles lie at y = 0 and their seams at 0.5, 1.5 and so on, where a mover could
  // catch on an edge and hop.
  for (int i = 0; i < 40; ++i) Block("tile", {static_cast<float>(i), -0.5f}, {1, 1});
  for (bool box : {false, true}) {
    SCOPED_TRACE(box);
    Object* mover = box ? Block("box", {0, 0.51f}, {1, 1}, Dynamic) : Ball("ball", {0, 0.51f});
    mover->Get<Collider>()->SetMaterial(box ? 0 : 0.4f, 0);
    mover->Get<Body>()->SetGravityScale(3);
    Steps(20);
    float rest = mover->Position().y;
    mover->Get<Body>()->SetVelocity({8, 0});
    float highest = 0;
    for (int i = 0; i < 150; ++i) {
      Steps(1);
      highest = std::max(highest, mover->Position().y - rest);
    }
    EXPECT_LT(highest, 0.01f);
    // The box slides without friction and covers about 8 * 3 = 24 in the 150 steps. Friction sets
    // the ball rolling, which leaves a disc two thirds of its speed, so it gets about 16 far.
    EXPECT_GT(mover->Position().x, box ? 23 : 14);
    Destroy(mover);
    Steps(1);
  }
}

TEST_F(BodyTest, ABallLiesOnTopOfGroundWhoseCurveRunsStraight) {
  // The ball lands between x = -6 and x = 10. That stretch has a tangent at its right end only,
  // and the tangent is level, so the curve is a straight line at y = 0.
  Make(R"({"layer": "ground", "components": [{"class": "ShapeView", "spline": [
    {"position": [-22, -12]}, {"position": [-22, 8]}, {"position": [-7, 8]}, {"position": [-6, 0]},
    {"position": [10, 0], "leftTangent": [-2, 0], "rightTangent": [2, 0], "mode": "Continuous"},
    {"position": [17, 2], "leftTangent": [-2, 0], "rightTangent": [2, 0], "mode": "Continuous"},
    {"position": [24, 2]}, {"position": [24, -12]}]}]})");
  Object* ball = Ball("ball", {0, 0.6f});
  ball->Get<Body>()->SetGravityScale(3);
  Steps(60);
  EXPECT_NEAR(ball->Position().y, 0.5f, 0.01f);
}

TEST_F(BodyTest, ABallLiesOnBothSidesOfABumpInLevelGround) {
  // The outline starts at the foot of the bump and comes back to it over the top, from x = -6 to
  // -2 at height 1. The level parts on either side lie on one line, y = 0, and each must carry a
  // ball.
  Make(R"({"layer": "ground", "components": [{"class": "ShapeView", "spline": [
    {"position": [-2, 0]}, {"position": [4, 0]}, {"position": [4, -3]}, {"position": [-12, -3]},
    {"position": [-12, 0]}, {"position": [-6, 0]}, {"position": [-6, 1]}, {"position": [-2, 1]}]}]})");
  for (float x : {-9.0f, 1.0f}) {
    Object* ball = Ball("ball", {x, 0.6f});
    ball->Get<Body>()->SetGravityScale(3);
    Steps(60);
    EXPECT_NEAR(ball->Position().y, 0.5f, 0.01f) << x;
  }
}
}  // namespace
