/*
 * Runs platform templates in a simulated level and checks where they and their riders are after
 * given times. A test builds its objects from a template or inline JSON, lets physics run with
 * RunSeconds or Steps, then reads positions, rotations and parents. Riding shows in two ways: as a
 * change of parent on islands and balance floors, and as plain nearness on drifting ground. Since
 * the clock only advances through those calls, the waits add up, and changing one shifts the
 * moment of the checks after it.
 */
#include "objects/level_objects.h"
#include "objects/movers/platforms/object_circular_move.h"
#include "objects/movers/platforms/object_infinity_island.h"
#include "objects/movers/platforms/object_island_scale.h"
#include "objects/movers/platforms/object_platform_scale_up_down.h"

class PlatformsTest : public LevelObjectTest {};

TEST_F(PlatformsTest, AnIslandCarriesTheBallAlongTheRopeAndDropsItAtTheEnd) {
  for (bool loop : {false, true}) {
    // The rope is 6 + 3 = 9 long, so two islands each get a stretch of 4.5 and start in its
    // middle. The first is 2.25 along, at x = 10 + 2.25; the second is 6.75 along, past the corner
    // and 0.75 up the last leg.
    Object* cable = Make(fmt::format(R"({{"template": "cable-islands", "position": [10, 0], "components": [
      {{"class": "ObjectInfinityIsland", "m_quantity": 2, "islandSpeed": 20, "loop": {},
        "localNodes": [[0, 0, 0], [6, 0, 0], [6, 3, 0]]}}]}})",
                                     loop));
    auto islands = cable->Find("islands")->Children();
    ASSERT_EQ(islands.size(), 2u);
    EXPECT_NEAR(islands[0]->Position().x, 12.25f, 0.01f);
    EXPECT_NEAR(islands[1]->Position().y, 0.75f, 0.01f) << "evenly along the rope";

    PutBall({16, 0.8f});
    ball->Get<Body>()->SetGravityScale(3);
    RunSeconds(0.7f);
    ASSERT_EQ(ball->object->Parent(), islands[1]);
    RunSeconds(1);
    // Without a loop the rider is handed back to the level at the end of the rope, and the island
    // starts over near x = 10. With a loop the island keeps its rider and heads from (16, 3)
    // towards the first node, so x and y shrink together.
    if (!loop) {
      EXPECT_EQ(ball->object->Parent(), level);
      RunSeconds(0.3f);
      EXPECT_LT(islands[1]->Position().x, 11) << "begins anew";
    } else {
      EXPECT_EQ(ball->object->Parent(), islands[1]);
      RunSeconds(1);
      EXPECT_LT(islands[1]->Position().x, 15.5f) << "straight back";
      EXPECT_LT(islands[1]->Position().y, 3);
    }
    Destroy(cable);
    Destroy(ball->object);
    Steps(1);
  }
}

TEST_F(PlatformsTest, TheHeavierFloorOfABalanceSinks) {
  Object* balance = Put("balance", {0, 10});
  Object *left = balance->Find("left"), *right = balance->Find("right");
  RunSeconds(0.5f);
  // The floors need half a second to settle; this height is the reference for the later checks,
  // including the return to balance.
  float rest = left->Position().y;
  Object* box = Put("box", {-2.5f, rest + 0.9f});
  RunSeconds(1);
  EXPECT_LT(left->Position().y, rest - 0.8f);
  EXPECT_GT(right->Position().y, rest + 0.8f);
  RunSeconds(3);
  EXPECT_NEAR(right->LocalPosition().y, -0.5f, 0.05f) << "up to the pulley";
  EXPECT_EQ(box->Parent(), left);
  // A second box of the same kind on the raised floor makes the loads equal, which must bring the
  // left floor back to its first height and not just stop it.
  Put("box", {2.5f, right->Position().y + 0.9f});
  RunSeconds(4);
  EXPECT_NEAR(left->Position().y, rest, 0.02f) << "as much on each";
}

TEST_F(PlatformsTest, BlocksSpreadAndGatherWhileTheRowMoves) {
  for (int count : {3, 4}) {
    Object* row = Make(fmt::format(R"({{"template": "spreading-blocks", "components": [{{
      "class": "ObjectPlatformScaleUpDown", "m_quantity": {}, "m_firstScaleDelay": 1, "m_scaleDuration": 2,
      "m_moveTime": 1, "endPosition": [4, 0, 0]}}]}})",
                                   count));
    auto* box = row->Get<BoxCollider>();
    RunSeconds(0.5f);
    // The waits add to the half second already run, so the samples fall at 0.5, 2.5 and 5.5
    // seconds: gathered at the start, spread at the end position, gathered at the start again. An
    // odd row grows evenly to both sides. Four blocks cannot, as one stays at the centre: they
    // span -1.5 to 2.5, which puts the collider's middle at 0.5.
    const struct {
      float wait, width, offset, x;
    } cases[] = {{0, 1, 0, 0}, {2, static_cast<float>(count), count % 2 ? 0 : 0.5f, 4}, {3, 1, 0, 0}};
    for (auto [wait, width, offset, x] : cases) {
      RunSeconds(wait);
      EXPECT_NEAR(box->Size().x, width, 0.01f) << count;
      EXPECT_NEAR(box->Offset().x, offset, 0.01f) << count;
      EXPECT_NEAR(row->Position().x, x, 0.1f) << count;
    }
    Destroy(row);
  }
}

TEST_F(PlatformsTest, TurnsBetweenItsLimitsAndByItsKey) {
  // From 30° clockwise to -60° in a second; the key fires at the start and then every half second.
  const struct {
    // The limits are direction vectors: (0.866, 0.5) points to 30° and (0.5, -0.866) to -60°. Half
    // a second therefore covers 45°, from 30 to -15. The second key press halts the beam there, or
    // sends it back to 30 if it can invert. Without limits a full turn takes 2 seconds, hence 90°
    // in each half second.
    const char* fields;
    const char* angles;
  } cases[] = {
      {R"("m_useLimits": true)", "-15 -15 -60 -60 "},
      {R"("m_useLimits": true, "m_canInvert": true)", "-15 30 -15 30 "},
      {R"("m_useLimits": true, "m_loop": true)", "-15 -15 -60 -60 "},
      {R"("m_useLimits": false, "m_loop": true, "m_canInvert": true, "m_timeRotate": 2)", "-90 0 -90 0 "},
  };
  // The cases run for two beams, one of them with a kinematic Body, and must give the same angles.
  // The Body text brings its own trailing comma, so the JSON stays valid either way.
  for (const char* body : {"", R"({"class": "Body", "type": "Kinematic"},)"})
    for (auto [fields, angles] : cases) {
      Object* beam = Make(fmt::format(R"({{"components": [{} {{"class": "ObjectRotate", "m_key": "turn",
        "m_minAngle": [0.8660254, 0.5], "m_maxAngle": [0.5, -0.8660254], "m_clockwise": true, {}}}]}})",
                                      body, fields));
      Steps(1);
      std::string seen;
      for (int i = 0; i < 4; ++i) {
        // The flag alternates between 0 and 1, yet the very first call, with 0, already sets the
        // beam going: the beam reacts to the key being fired, not to the flag being true.
        GameController::DoTrigger("turn", i % 2, nullptr);
        RunSeconds(0.5f);
        // A tiny negative angle rounds to -0, which would print as "-0"; adding 0.0f makes it a
        // plain 0.
        seen += fmt::format("{:.0f} ", std::round(DeltaAngle(0, beam->Rotation())) + 0.0f);
      }
      EXPECT_EQ(seen, angles) << fields << body;
      Destroy(beam);
    }
  auto lever = Template::Parse(R"({"components": [
    {"class": "ObjectRotate", "m_key": "turn", "localMinAngle": [0, 1], "localMaxAngle": [1, 0]}]})",
                               "lever");
  // The direction (0, 1) stands for 90°, and the lever takes that angle as soon as it is
  // instantiated, wherever it is placed.
  EXPECT_NEAR(Instantiate(lever, Vec3(30, 4, 0))->Rotation(), 90, 0.01f) << "limits of a template";
}

TEST_F(PlatformsTest, AHiddenPlatformSwingsToItsPlaceWhenTheBallComes) {
  // Moving the level far aside shows that its offset doesn't leak into the swing: the islet must
  // still come to rest at (5, 2) in world coordinates.
  level->SetPosition(Vec2{100, 0});
  Object* stage = Make(R"({"children": [{"template": "swinging-islet", "name": "islet", "position": [5, 2]},
    {"template": "swing-trigger", "components": [
      {"class": "ObjectCircularMoveTrigger", "m_childs": ["islet"]}]}]})");
  Object* islet = stage->Find("islet");
  EXPECT_FALSE(islet->Active());
  PutBall({0, 0});
  Steps(3);
  ASSERT_TRUE(islet->Active());
  // On waking, the islet is first put at the far end of its swing, well below its place, and needs
  // up to two seconds to come up.
  EXPECT_LT(islet->Position().y, -3);
  RunSeconds(2);
  EXPECT_NEAR(Distance(Vec2(islet->Position()), Vec2{5, 2}), 0, 0.001f);
}

TEST_F(PlatformsTest, ABeltCarriesWhatLiesOnIt) {
  Make(R"({"template": "conveyor", "components": [
    {"class": "ObjectConveyor", "m_speed": 2, "m_startPoint": [0, 0], "m_endPoint": [10, 0]}]})");
  Object* box = Put("box", {2, 0.9f});
  RunSeconds(2);
  EXPECT_GT(box->Position().x, 4);
}

TEST_F(PlatformsTest, AnyLiftComesDownOnTheBallWithoutHoldingIt) {
  Ground({0, 0}, {400, 2}, level);
  for (const char* address : {"keyed-lift", "button-lift", "station-lift"}) {
    SCOPED_TRACE(address);
    Object* lift = Put(address, {0, 4});
    PutBall({0, 0.5f});
    ball->playerRigidbody->SetGravityScale(3);
    // The lift is lowered by 0.02 a step, slowly enough to settle on the ball and not to jump
    // through it. Afterwards the ball must still be able to roll out sideways, which it couldn't
    // if the lift pinned it or took it along.
    for (float height = 4; height > 0.5f; height -= 0.02f) {
      lift->Get<Body>()->MoveTo({0, height});
      Steps(1);
    }
    for (int i = 0; i < 50; ++i) {
      InputController::rightAction();
      Steps(1);
    }
    EXPECT_GT(ball->object->Position().x, 3);
    Destroy(lift);
    Destroy(ball->object);
    Steps(1);
  }
}

TEST_F(PlatformsTest, DrawnGroundCarriesTheBallToo) {
  Object* ground = Put("drifting-ground", {0, 0});
  PutBall({0, 0.6f});
  ball->playerRigidbody->SetGravityScale(3);
  RunSeconds(3.5f);
  // The ground has to have moved for the next check to mean anything: a ball on ground that stood
  // still would pass it too.
  EXPECT_GT(ground->Position().x, 3);
  EXPECT_NEAR(ball->object->Position().x, ground->Position().x, 0.5f);
}
