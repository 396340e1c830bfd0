/*
 * Lets a ball meet clouds, fans, planets, zones and lamps, and checks both what they do to its
 * movement and how they look or sound to listeners. Most tests move the ball in and out and let
 * time run, then read its body, a clip, a light or a colour. Events are caught by listeners tied
 * to a component of the object under test. The last tests need no ball: they check how pieces
 * place themselves by their sizes, nodes or end points.
 */
#include "core/main_model.h"
#include "objects/level_objects.h"
#include "objects/movers/object_cloud.h"
#include "objects/movers/object_lamp.h"
#include "objects/movers/object_shaping.h"

// The helper Body() hides the component type of the same name inside this class, which is why the
// type is written ::Body there.
class CloudsAndZonesTest : public LevelObjectTest {
 protected:
  // PutBall takes the gravity away and this gives it back. The scale of 3 is also what planets
  // must restore when they let go.
  void DropBall(Vec2 position) {
    PutBall(position);
    Body()->SetGravityScale(3);
  }
  ::Body* Body() const { return ball->playerRigidbody.Get(); }
  Vec2 Place() const { return ball->object->Position(); }
  std::string_view Clip(Object* object) const { return object->GetInChildren<FigureView>()->ClipOn(0); }
};

TEST_F(CloudsAndZonesTest, ACloudGivesWayUnderWhatLandsOnItAndComesBack) {
  Object* cloud = Put("cloud", {0, 0});
  Ground({0, -6});
  DropBall({0, -1});
  // Thrown up from underneath, the ball must pass without setting the cloud off; the clip changes
  // once it lands from above.
  Body()->SetVelocity({0, 12});
  Steps(8);
  EXPECT_GT(Place().y, 0) << "through it from below";
  EXPECT_EQ(Clip(cloud), "idle");
  RunSeconds(1.3f);
  EXPECT_EQ(Clip(cloud), "hit");
  EXPECT_NEAR(Place().y, 0.93f, 0.05f);
  RunSeconds(2);
  // By now the cloud has given way and the ball has dropped through. 3.4 seconds later it must be
  // solid again, ready for the next visitor.
  EXPECT_LT(Place().y, 0);
  RunSeconds(3.4f);
  EXPECT_EQ(Clip(cloud), "idle");
  EXPECT_TRUE(cloud->Get<BoxCollider>()->SwitchedOn());

  // A box sets the cloud off as well, so the ball isn't the only thing it reacts to.
  Put("box", {0, 1.2f});
  RunSeconds(0.5f);
  EXPECT_EQ(Clip(cloud), "hit");
  RunSeconds(1);
  // Hiding cuts the cloud's course short. When shown again it must not hang halfway but react
  // afresh to the box that lies on it.
  cloud->SetActive(false);
  cloud->SetActive(true);
  RunSeconds(0.1f);
  EXPECT_EQ(Clip(cloud), "hit") << "begins anew after it was hidden";
}

TEST_F(CloudsAndZonesTest, FansLiftTheBall) {
  for (const char* address : {"fan", "cloud-fan"}) {
    SCOPED_TRACE(address);
    Object* ground = Ground({0, 0});
    Object* fan = Put(address, {0, 0});
    // Holds the last height that was told, not a maximum. The plain fan has the camera stay at
    // 0.5, while the cloud fan reports heights that follow the ball.
    float highest = 0;
    GameController::updateTargetYCameraEvent.Listen(fan->Components()[0], [&](float y) { highest = y; });
    DropBall({0, 0.6f});
    RunSeconds(5);
    EXPECT_NEAR(Place().y, 8, 1.2f);
    EXPECT_NEAR(highest, std::string_view(address) == "fan" ? 0.5f : Place().y, 0.2f);
    // The listener writes to a local variable, so its owner, the fan, has to go before the round
    // ends. The rest goes too, so the next fan works alone.
    for (Object* each : {ground, fan, ball->object}) Destroy(each);
    Steps(1);
  }
}

TEST_F(CloudsAndZonesTest, APlanetHoldsTheBallWithAGravityOfItsOwn) {
  Object* planet = Put("planet", {0, 0});
  DropBall({0, -4.5f});
  RunSeconds(1.5f);
  // The ball started at -4.5, below the planet, and rose against its usual gravity.
  EXPECT_NEAR(Place().y, -2.47f, 0.05f) << "up to its lower side";
  for (int i = 0; i < 10; ++i) {
    InputController::leftAction();
    Steps(1);
  }
  EXPECT_GT(Body()->Velocity().x, 0.3f) << "left runs to the right below";

  MoveBall({-2.5f, 0});
  Body()->SetVelocity({});
  // The ball is on the planet's left side, so a jump away from the centre has to show as speed to
  // the left.
  InputController::jumpAction();
  Steps(3);
  EXPECT_LT(Body()->Velocity().x, -4);

  // The ball gets its gravity back in two ways: first by leaving, then by the planet's
  // destruction. The order matters, since the second way leaves no planet to test with.
  for (bool goes : {false, true}) {
    MoveBall({0, 3});
    EXPECT_EQ(Body()->GravityScale(), 0);
    goes ? Destroy(planet) : MoveBall({20, 0});
    Steps(1);
    EXPECT_EQ(Body()->GravityScale(), 3);
  }
}

TEST_F(CloudsAndZonesTest, LowGravityKnowsItsInnerBox) {
  Make(R"({"template": "low-gravity", "components": [
    {"class": "ObjectWeightLessZone", "m_outerSize": [10, 10], "m_padding": [6, 6], "m_jumpSpeedRatio": 0.5}]})");
  PutBall({-20, 0});
  Steps(2);
  // Read before the ball enters, as the zone scales the ball's own speeds. The ratios below refer
  // to these values on the second visit too; if they piled up, 0.5 would become 0.25.
  const float jump = ball->m_jumpSpeed, move = ball->m_moveSpeed;
  // The jump depends on the way taken, not just on the place. At 4 it is halved when the ball
  // comes from outside, but whole when it comes out of the inner box, where it is 0. PutBall set
  // the gravity to 0, so the 3 after leaving isn't simply what the ball brought along.
  struct {
    float x, jump, move, gravity;
  } steps[] = {{-4, 0.5f, 0.4f, 1}, {0, 0, 0.4f, 1}, {4, 1, 0.4f, 1}, {20, 1, 1, 3},
               {4, 0.5f, 0.4f, 1},  {0, 0, 0.4f, 1}, {20, 1, 1, 3}};
  for (auto [x, jumpRatio, moveRatio, gravity] : steps) {
    SCOPED_TRACE(x);
    MoveBall({x, 0});
    EXPECT_FLOAT_EQ(ball->m_jumpSpeed, jump * jumpRatio);
    EXPECT_FLOAT_EQ(ball->m_moveSpeed, move * moveRatio);
    EXPECT_EQ(Body()->GravityScale(), gravity);
  }
}

TEST_F(CloudsAndZonesTest, TilesFadeAndTheCameraZoomsWhileTheBallIsThere) {
  Object* tiles = Put("hidden-tiles", {0, 0});
  Put("zoom-zone", {0, 0});
  std::vector<float> zooms;
  GameController::zoomCameraEvent.Listen(tiles->Components()[0], [&](float ratio, float) { zooms.push_back(ratio); });
  auto alpha = [&] { return tiles->Get<TileLayer>()->color.a; };
  PutBall({2, -1});
  // Stops the fade partway, so that leaving has to turn it round from there. A fade back that
  // began at its far end would jump visibly.
  RunSeconds(0.3f);
  float half = alpha();
  EXPECT_LT(half, 0.9f);
  EXPECT_GT(half, 0.1f);
  MoveBall({20, 0});
  EXPECT_NEAR(alpha(), half, 0.1f) << "from where it is";
  RunSeconds(1);
  EXPECT_EQ(alpha(), 1);
  // One call for entering and one for leaving: nothing may be repeated while the ball stays
  // inside.
  EXPECT_EQ(zooms, (std::vector<float>{1.5f, 1}));
}

TEST_F(CloudsAndZonesTest, ALampGivesItsStarOnceAndShinesEachTime) {
  Object* lamp = Put("lamp", {0, 0});
  int stars = 0;
  GameController::updatePointEvent.Listen(lamp->Components()[0], [&](int, std::optional<Vec3>, int) { ++stars; });
  PutBall({-20, 0});
  for (int round = 0; round < 2; ++round) {
    MoveBall({0, 0});
    RunSeconds(2.5f);
    EXPECT_EQ(lamp->Get<PointLight>()->outerRadius, 10);
    EXPECT_EQ(lamp->Get<PointLight>()->innerRadius, 5);
    EXPECT_EQ(lamp->Get<PointLight>()->intensity, 1);
    // The ball leaves, returns and leaves again while the lamp is still lit. This must neither
    // keep the light from dimming to 2 nor earn another star.
    MoveBall({-20, 0});
    MoveBall({0, 0});
    MoveBall({-20, 0});
    RunSeconds(8);
    EXPECT_EQ(lamp->Get<PointLight>()->outerRadius, 2);
    EXPECT_EQ(Clip(lamp), "on");
    EXPECT_EQ(stars, 1);
  }
}

TEST_F(CloudsAndZonesTest, AGhostLampsAreaGrowsWithItsLightAndItHidesAfterwards) {
  Object* lamp = Put("ghost-lamp", {0, 0});
  int stars = 0, ends = 0;
  GameController::updatePointEvent.Listen(lamp->Components()[0], [&](int, std::optional<Vec3>, int) { ++stars; });
  ObjectLamp::lampSpreadOutComplete.Listen(lamp->Components()[0], [&] { ++ends; });
  PutBall({0, 0});
  // The times add up to 0.7, 2.7 and 6.7 seconds, so the area is compared with the light at
  // different stages of its course.
  for (float seconds : {0.7f, 2.0f, 4.0f}) {
    RunSeconds(seconds);
    EXPECT_EQ(lamp->Find("area")->Get<CircleCollider>()->Radius(), lamp->Get<PointLight>()->outerRadius);
  }
  RunSeconds(4);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(stars, 0);
  EXPECT_FALSE(lamp->Active());
  EXPECT_EQ(lamp->Get<PointLight>()->outerRadius, 2);
  // The ball hasn't moved, so no new entry by movement can light the lamp; it has to notice a ball
  // that was inside all along.
  lamp->SetActive(true);
  RunSeconds(1);
  EXPECT_GT(lamp->Get<PointLight>()->outerRadius, 3) << "lit again by the ball that is still there";
}

TEST_F(CloudsAndZonesTest, PiecesTakeTheirSizes) {
  Object* wood = Make(R"({"template": "wood-cloud", "components": [
    {"class": "Sprite", "size": [4.7, 1]}, {"class": "ObjectWoodCloud", "m_colliderOffset": 2}]})");
  EXPECT_EQ(wood->Get<BoxCollider>()->Size(), Vec2(6, 0.8f));
  EXPECT_EQ(Vec2(wood->Find("left")->LocalPosition()), Vec2(-2.5f, 0));

  Object* seesaw = Put("seesaw-lit", {0, 5})->Find("plank");
  Steps(1);
  EXPECT_NEAR(seesaw->Get<BoxCollider>()->Size().x, 4.82f, 1e-5f);
  EXPECT_NEAR(seesaw->Find("right")->LocalPosition().x, 1.91f, 1e-5f);

  Object* row = Make(R"({"position": [1, 0], "components": [
    {"class": "ObjectShaping", "localNodes": [[0, 0, 0], [4, 0, 0], [4, 6, 0]]}], "children": [{}, {}]})");
  auto* shaping = row->Get<ObjectShaping>();
  shaping->UpdateCirlePosition();
  EXPECT_NEAR(row->Child(1)->LocalPosition().x, -3, 1e-5f);
  shaping->UpdatePolygonPosition();
  // The nodes make a path of 4 + 6 = 10, starting at the row's own x of 1. Two children get 5 each
  // and sit in the middle of their share: 2.5 along is {3.5, 0}, and 7.5 along is 3.5 up the
  // second leg, {5, 3.5}.
  EXPECT_EQ(Vec2(row->Child(0)->Position()), Vec2(3.5f, 0));
  EXPECT_EQ(Vec2(row->Child(1)->Position()), Vec2(5, 3.5f));
}

TEST_F(CloudsAndZonesTest, ATrailSwingsAfterItsEndAndGoesWithIt) {
  Object* scene = Make(R"({"children": [{"name": "a"}, {"name": "b", "position": [3, 0]},
    {"template": "magic-trail", "name": "trail", "components": [{"class": "ObjectMagicTrail", "m_start": "a", "m_end": "b"}]}]})");
  Ref<Object> trail = scene->Find("trail"), end = scene->Find("b");
  Steps(1);
  EXPECT_EQ(trail->LocalScale().x, 5);
  // From the start at the origin the end now lies at 90 degrees. The trail doesn't snap there: it
  // has turned 28 degrees after two steps and arrives within ten more.
  end->SetPosition(Vec2{0, 3});
  Steps(2);
  EXPECT_NEAR(trail->Rotation(), 28, 0.1f);
  Steps(10);
  EXPECT_NEAR(trail->Rotation(), 90, 0.1f);
  // The trail depends on the object at its end and must be gone one step after it.
  Destroy(end.Get());
  Steps(1);
  EXPECT_FALSE(trail);
}
