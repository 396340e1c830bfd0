// Springs, portals and carts.
#include "objects/hazards/object_springs.h"
#include "objects/level_objects.h"
#include "objects/movers/object_car.h"
#include "objects/movers/object_teleport.h"

class WaysTest : public LevelObjectTest {
 protected:
  Vec2 Velocity() const { return ball->playerRigidbody->Velocity(); }
  // Repeats the action before every physics step, as a key held down would. Rounding keeps the
  // step count right when the division lands just below a whole number.
  void Hold(const Event<>& action, float seconds) {
    for (int i = 0; i < std::lround(seconds / kPhysicsStep); ++i) {
      action();
      Steps(1);
    }
  }
};

TEST_F(WaysTest, SpringsLaunchTheirWay) {
  // For each row: the template, its rotation, where the ball touches it and how fast, and the
  // direction of the launch. A spring turned by 90° throws to the left instead of up, while a
  // bumper throws the ball away from whichever side it touched.
  struct {
    const char* address;
    float turn;
    Vec2 touch, velocity, way;
  } cases[] = {{"spring", 0, {0, 0.9f}, {0, -3}, {0, 1}},
               {"spring", 90, {-0.9f, 0}, {}, {-1, 0}},
               {"bumper", 0, {-1, 0}, {}, {-1, 0}},
               {"bumper", 0, {0, 1}, {}, {0, 1}},
               {"spring-cloud", 0, {0, 0.4f}, {0, -3}, {0, 1}}};
  for (auto& [address, turn, touch, velocity, way] : cases) {
    SCOPED_TRACE(address);
    Object* spring = Put(address, {0, 0});
    spring->SetRotation(turn);
    // The ball spends its first steps far from the spring, so that the contact begins only when it
    // is set down at the touch point with the velocity of the row.
    PutBall({-20, 0});
    Steps(2);
    ball->object->SetPosition(touch);
    ball->playerRigidbody->SetVelocity(velocity);
    Steps(2);
    // The dot product takes only the speed along the expected direction, so a fast launch the
    // wrong way fails.
    EXPECT_GT(Dot(Velocity(), way), 12);
    Destroy(spring);
    Destroy(ball->object);
    Steps(1);
  }
}

TEST_F(WaysTest, ACloudLetsTheBallPassFromBelow) {
  Put("spring-cloud", {0, 0});
  PutBall({0, -3});
  ball->playerRigidbody->SetVelocity({0, 8});
  // At 8 a second, 0.6 seconds lift the ball by 4.8, from -3 to about 1.8. It is then above the
  // cloud, and an almost unchanged speed shows that it was neither stopped nor launched on the
  // way.
  RunSeconds(0.6f);
  EXPECT_NEAR(Velocity().y, 8, 0.5f);
}

TEST_F(WaysTest, OneSpringOfAKindAtATime) {
  Object* first = Put("spring", {0, 0});
  Put("spring", {0.5f, 0});
  PutBall({-20, 0});
  int launches = 0;
  // The event reports both the start and the end of a launch; adding the flag counts only the
  // starts.
  ObjectSprings::m_triggerEvent.Listen(ball, [&](bool busy) { launches += busy; });
  // A frozen ball stays where it is put, touching both springs, instead of being thrown off by the
  // first launch.
  ball->playerRigidbody->Freeze(Constraints::All);
  MoveBall({0, 0.8f});
  EXPECT_EQ(launches, 1);
  // The spring goes while the ball is still on it. Its neighbour must be able to launch after
  // that, so a destroyed spring may not leave its kind marked as busy.
  Destroy(first);
  MoveBall({10, 0});
  MoveBall({0.5f, 0.8f});
  EXPECT_EQ(launches, 2);
}

TEST_F(WaysTest, PortalsKeepTheSpeedAndTurnIt) {
  auto put = [this](Vec2 position, float turn, const char* own, const char* other) {
    auto* portal = Put("portal", position)->Get<ObjectTeleport>();
    portal->object->SetRotation(turn);
    portal->m_privateKey = own;
    portal->m_publicKey = other;
    return portal;
  };
  // The entry faces left, towards the traveller, and the exit faces up. Speed that goes straight
  // into the one comes straight out of the other, so (12, 0) turns into (0, 12).
  put({0, 0}, 180, "a", "b");
  put({10, 0}, 90, "b", "a");
  Object* box = Put("box", {-2, 0});
  box->Get<Body>()->SetGravityScale(0);
  PutBall({-20, 0});
  Steps(2);
  for (Object* traveller : {box, ball->object}) {
    traveller->SetPosition(Vec2{-2, 0});
    traveller->Get<Body>()->SetVelocity({12, 0});
    RunSeconds(0.4f);
    EXPECT_NEAR(traveller->Position().x, 10, 0.3f);
    EXPECT_GT(traveller->Position().y, 1);
    EXPECT_NEAR(traveller->Get<Body>()->Velocity().y, 12, 0.5f);
    EXPECT_NEAR(traveller->Scale().x, 1, 0.01f);
    // Clears the exit before the next traveller arrives, so that the two don't collide there.
    traveller->SetPosition(Vec2{30, 0});
    Steps(2);
  }
}

TEST_F(WaysTest, ASecondPortalKeepsTheTrueSize) {
  // Two portals answer to the key that the entry asks for. The ball must end up at the one placed
  // last, and its scale must be back at 1 although more than one exit matched.
  for (float x : {10.0f, 20.0f}) Put("portal", {x, 0})->Get<ObjectTeleport>()->m_privateKey = "b";
  Put("portal", {0, 0})->Get<ObjectTeleport>()->m_publicKey = "b";
  PutBall({-3, 0});
  Steps(2);
  MoveBall({0, 0});
  RunSeconds(0.5f);
  EXPECT_NEAR(ball->object->Position().x, 20, 2);
  EXPECT_NEAR(ball->object->Scale().x, 1, 0.01f);
}

TEST_F(WaysTest, AMaskPortalRestsAfterAnyTeleport) {
  auto* portal = Put("mask-portal", {0, 0})->Get<ObjectTeleportMask>();
  // Keeps the portal after its first use, as the test needs it a second time.
  portal->m_hasDestroy = false;
  PutBall({-5, 0});
  int teleports = 0;
  GameController::teleportEvent.Listen(ball, [&](Vec3) { ++teleports; });
  Steps(2);
  MoveBall({0, 0});
  GameController::MaskTeleClosed({-5, 0, 0});
  RunSeconds(1);
  // The ball is back about a second after the first teleport, while the portal still rests, so the
  // count stays at 1. It is then left lying there: the portal has to take it once the rest is
  // over, without a new touch.
  MoveBall({0, 0});
  EXPECT_EQ(teleports, 1);
  RunSeconds(1.2f);
  EXPECT_EQ(teleports, 2);
}

TEST_F(WaysTest, ATrolleyRunsBetweenItsEndsWhileTheBallSitsInIt) {
  auto* cart = Put("rail-cart", {0, 0})->Get<ObjectCar>();
  Object* trolley = cart->m_truckle->object;
  PutBall({0, 1.3f});
  ball->playerRigidbody->SetGravityScale(3);
  RunSeconds(0.5f);
  Hold(InputController::rightAction, 0.5f);
  // Half a second covers about 3.5, so the trolley makes roughly 7 a second. The later 1.5 seconds
  // would carry it far beyond 7.7 and the 2 seconds back far below 0; it is the ends of the rail
  // that stop it.
  EXPECT_NEAR(trolley->Position().x, 3.5f, 0.3f);
  InputController::releaseMove();
  RunSeconds(0.5f);
  EXPECT_NEAR(trolley->Position().x, 3.5f, 0.3f);
  Hold(InputController::rightAction, 1.5f);
  EXPECT_NEAR(trolley->Position().x, 7.7f, 0.05f);
  EXPECT_NEAR(ball->object->Position().x, 7.7f, 0.8f) << "rides along";
  Hold(InputController::leftAction, 2);
  EXPECT_NEAR(trolley->Position().x, 0, 0.05f);
  // With the ball lifted out, the same input must no longer move the trolley.
  MoveBall({0, 6});
  Hold(InputController::rightAction, 0.3f);
  EXPECT_NEAR(trolley->Position().x, 0, 0.05f);
}

TEST_F(WaysTest, TheBallDrivesACarByPushing) {
  Make(R"({"layer": "ground", "position": [0, -1], "components": [{"class": "BoxCollider", "size": [400, 2]}]})",
       level);
  auto* car = Put("car", {0, 0})->Get<ObjectCarGround>();
  PutBall({0, 1.5f});
  ball->playerRigidbody->SetGravityScale(3);
  RunSeconds(0.5f);
  Hold(InputController::rightAction, 2);
  EXPECT_GT(car->object->Position().x, 6);
  EXPECT_NEAR(ball->object->Position().x, car->object->Position().x, 1) << "still inside";
  // Tips the car further than it may lean; a single step has to bring it back to about 45°.
  car->object->SetLocalRotation(60);
  Steps(1);
  EXPECT_LE(std::abs(DeltaAngle(0, car->object->Rotation())), 46);
}
