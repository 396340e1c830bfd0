/*
 * Drives the game's own ball through its input events in a stepped physics world, then reads the
 * outcome from its body and from the events it raises. The fixture puts the ball on a floor, where
 * its centre rests at about 0.5, and lets it settle before each test. The actions are static
 * events, so firing them needs no handle on the ball. Platforms, walls and monsters come from JSON
 * or templates, and loops that reuse the ball put it back in place themselves.
 */
#include "core/game_controller.h"
#include "play/display/input_controller.h"
#include "play/hero/object_followable.h"
#include "play/hero/player_movement.h"
#include "support/world.h"

// The game's own ball on a long floor.
class BallMovementTest : public WorldTest {
 protected:
  BallMovementTest() {
    Ground({0, 0});
    ball = PutBall({0, 0.5f});
    Steps(5);
  }

  static PlayerMovement* PutBall(Vec2 position) {
    return Instantiate(Load<Template>("ball").Shared(), Vec3(position))->Get<PlayerMovement>();
  }
  // As the controls do: in every frame while held.
  void Hold(const Event<>& action, float seconds) {
    // Rounds to the nearest whole step, since a quotient just short of a whole number would
    // otherwise lose its last step.
    for (int i = 0; i < std::lround(seconds / kPhysicsStep); ++i) {
      action();
      Steps(1);
    }
  }
  Body* Rigid() const { return ball->playerRigidbody; }

  PlayerMovement* ball;
};

TEST_F(BallMovementTest, RollsAsFastAsItMayAndFasterInTheAir) {
  Hold(InputController::rightAction, 2);
  EXPECT_NEAR(Rigid()->Velocity().x, ball->m_moveSpeed, 1);
  EXPECT_LT(Rigid()->AngularVelocity(), 0) << "rolls clockwise";
  EXPECT_EQ(ball->faceDirection(), 1);

  Rigid()->SetPosition({0, 100});
  Hold(InputController::rightAction, 1);
  EXPECT_NEAR(Rigid()->Velocity().x, 1.5f * ball->m_moveSpeed, 0.3f);
}

TEST_F(BallMovementTest, AHeldJumpComesAgainWithEachLandingOnly) {
  std::vector<float> heights;
  // Keeps the height at the moment of each jump; below 0.8 means that it began near the floor,
  // where the centre is at 0.5.
  PlayerMovement::jumpEvent.Listen(ball, [&] { heights.push_back(Rigid()->Position().y); });
  Hold(InputController::jumpAction, 3);
  EXPECT_GE(heights.size(), 2u);
  for (float height : heights) EXPECT_LT(height, 0.8f);

  heights.clear();
  ball->KinematicBody(false);
  Hold(InputController::jumpAction, 1);
  EXPECT_TRUE(heights.empty()) << "a carried ball jumped";
  // Jumps must come back after this call, which shows that the silence before was due to the
  // carried state and not to a deaf listener.
  ball->DynamicBody();
  Hold(InputController::jumpAction, 1);
  EXPECT_FALSE(heights.empty());
}

TEST_F(BallMovementTest, AWallStopsItAndTurnsItsFace) {
  // The wall's left face is at 4 - 0.5 = 3.5, so a ball of radius 0.5 stops at x = 3. Right is
  // held throughout, yet the face ends up at -1, away from the wall.
  Make(R"({"layer": "wall", "position": [4, 2], "components": [{"class": "BoxCollider", "size": [1, 4]}]})");
  Hold(InputController::rightAction, 2);
  EXPECT_TRUE(ball->isWalled());
  EXPECT_NEAR(Rigid()->Position().x, 3, 0.05f);
  EXPECT_NEAR(Rigid()->Velocity().x, 0, 0.05f);
  EXPECT_EQ(ball->faceDirection(), -1);
}

TEST_F(BallMovementTest, PassesAOneWayPlatformFromBelowAndLandsOnIt) {
  Make(R"({"layer": "one-way", "tag": "one-way", "position": [0, 2], "components": [
    {"class": "EdgeCollider", "points": [[-3, 0], [3, 0]], "usedByEffector": true}, {"class": "OneWayEffector"}]})");
  InputController::jumpAction();
  // The jump has to set the speed within the call, or this loop would end before its first step.
  // Heights up to 1 are exempt because the ball may still count as grounded while it leaves the
  // floor.
  while (Rigid()->Velocity().y > 0) {
    Steps(1);
    EXPECT_FALSE(ball->isGrounded() && Rigid()->Position().y > 1) << "at " << Rigid()->Position().y;
  }
  RunSeconds(1);
  EXPECT_NEAR(Rigid()->Position().y, 2.5f, 0.05f);
  EXPECT_TRUE(ball->isGrounded());
}

TEST_F(BallMovementTest, StandsOnAPlankThatItRolledOntoOverItsEnd) {
  Instantiate(Load<Template>("plank").Shared(), Vec3{0, 5.4f, 0});
  for (float speed : {3.7f, 3.8f, 3.9f}) {  // it just comes up, and never falls
    Rigid()->SetPosition({-2.1f, 5.83f});
    Rigid()->SetVelocity({0, speed});
    Hold(InputController::rightAction, 0.5f);
    Steps(10);
    EXPECT_TRUE(ball->isGrounded()) << speed << ", at " << Rigid()->Position().y;
  }
}

TEST_F(BallMovementTest, JumpsOutOfAGapAsWideAsItself) {
  Object* plank = Instantiate(Load<Template>("plank").Shared(), Vec3{0, 9, 0});
  Bounds bounds = plank->Get<Look>()->WorldBounds();
  for (float gap : {0.9f, 0.98f, 1.0f}) {
    Object* wall = Make(R"({"layer": "ground", "components": [{"class": "BoxCollider", "size": [1, 12]}]})");
    // Adding the half width of 0.5 puts the wall's left face exactly one gap from the plank. The
    // ball is 1 wide, so 0.9 and 0.98 are too narrow for it and 1.0 just fits.
    wall->SetPosition(Vec2{bounds.Max().x + gap + 0.5f, 9});
    Rigid()->SetPosition({bounds.Max().x + gap / 2, 10.5f});
    Rigid()->SetVelocity({});
    RunSeconds(1);
    float rest = Rigid()->Position().y;
    ASSERT_GT(rest, 8) << gap << ": it fell through";
    InputController::jumpAction();
    RunSeconds(0.2f);
    EXPECT_GT(Rigid()->Position().y, rest + 1) << gap;
    // The next gap is wider, so a wall left standing here would narrow it.
    Destroy(wall);
  }
}

TEST_F(BallMovementTest, ANarrowShaftIsNotClimbed) {
  // Walls 1 wide have their inner faces at -0.505 and 0.505, which leaves a shaft of 1.01 for a
  // ball of width 1. If touching a wall counted as standing, a jump in each step would carry the
  // ball up.
  for (float x : {-1.005f, 1.005f}) {
    Object* wall = Make(R"({"layer": "ground", "components": [{"class": "BoxCollider", "size": [1, 40]}]})");
    wall->SetPosition(Vec2{x, 20});
  }
  for (const auto* side : {&InputController::leftAction, &InputController::rightAction}) {
    float highest = 0;
    for (int i = 0; i < 200; ++i) {
      (*side)();
      InputController::jumpAction();
      Steps(1);
      highest = std::max(highest, Rigid()->Position().y);
    }
    EXPECT_LT(highest, 5);
  }
}

TEST_F(BallMovementTest, StandsOnTagsAsTheyAllow) {
  struct {
    const char* tag;
    bool lands;
  } cases[] = {{"", true}, {"flax", false}, {"object-box", true}};
  for (auto [tag, lands] : cases) {
    auto* floor = Make(R"({"layer": "ground", "position": [0, 9], "components": [
      {"class": "BoxCollider", "size": [4, 2]}]})");
    // Layer, size and place are the same in each round, so the tag alone decides the outcome. The
    // floor's top is at 10, and the ball drops from 13.
    floor->tag = tag;
    Rigid()->SetPosition({0, 13});
    Rigid()->SetVelocity({});
    RunSeconds(1.5f);
    EXPECT_EQ(ball->isGrounded(), lands) << tag;
    Destroy(floor);
  }
}

TEST_F(BallMovementTest, StopsRollingWhileAPlatformCarriesIt) {
  auto* platform = Make(R"({"name": "lift", "layer": "ground", "position": [20, 0], "components": [
    {"class": "Body", "type": "Kinematic", "velocity": [1, 0]}, {"class": "BoxCollider", "size": [6, 1]},
    {"class": "PlatformCatcher", "m_rootTransform": "", "m_layerMask": ["player"]}]})");
  Rigid()->SetPosition({20, 1.1f});
  RunSeconds(0.5f);
  ASSERT_EQ(ball->object->Parent(), platform);
  EXPECT_EQ(Rigid()->Frozen(), Constraints::Rotation);

  // The platform moves 2 units in the next two seconds; if parent and physics both passed that on,
  // the offset would grow by about as much.
  float offset = Rigid()->Position().x - platform->Position().x;
  RunSeconds(2);
  EXPECT_NEAR(Rigid()->Position().x - platform->Position().x, offset, 0.1f) << "rides along, once";

  Hold(InputController::leftAction, 0.1f);
  EXPECT_EQ(Rigid()->Frozen(), Constraints::None);
  // The rotation lock follows a release with a delay longer than 0.1 s. Moving again must cancel
  // the pending lock, or it would strike during the next 0.2 s.
  Hold(InputController::releaseMove, 0.1f);
  Hold(InputController::leftAction, 0.2f);
  EXPECT_EQ(Rigid()->Frozen(), Constraints::None) << "moved again before the lock took hold";

  // Long enough to roll off the edge, 3 from the platform's centre; there the first parent returns
  // and a release no longer locks the rotation.
  Hold(InputController::leftAction, 2);
  EXPECT_EQ(ball->object->Parent(), ball->firstParent());
  Hold(InputController::releaseMove, 0.5f);
  EXPECT_EQ(Rigid()->Frozen(), Constraints::None);
}

TEST_F(BallMovementTest, OutlivesThePlatformThatCarriesIt) {
  for (bool destroyed : {true, false}) {
    Object* lift = Make(R"({"layer": "ground", "position": [20, 0], "components": [
      {"class": "Body", "type": "Kinematic"}, {"class": "BoxCollider", "size": [6, 1]},
      {"class": "PlatformCatcher", "m_rootTransform": "", "m_layerMask": ["player"]}]})");
    Rigid()->SetPosition({20, 1.1f});
    RunSeconds(0.5f);
    ASSERT_EQ(ball->object->Parent(), lift);
    // The ball is a child of the lift at this moment, so it has to be handed back or it would
    // vanish along with it.
    destroyed ? Destroy(lift) : lift->SetActive(false);
    Steps(2);
    // Has to be an ASSERT: if the ball were gone, the next line would go through a dangling
    // pointer.
    ASSERT_EQ(FindFirst<PlayerMovement>(), ball);
    EXPECT_EQ(ball->object->Parent(), ball->firstParent());
  }
}

TEST_F(BallMovementTest, ACatcherLeavesWhatHasGoneElsewhere) {
  Object* lift = Make(R"({"layer": "ground", "position": [20, 0], "components": [
    {"class": "Body", "type": "Kinematic"}, {"class": "BoxCollider", "size": [6, 1]},
    {"class": "PlatformCatcher", "m_rootTransform": "", "m_layerMask": ["player", "box"]}]})");
  Rigid()->SetPosition({20, 1.1f});
  Object* shelf = NewObject("shelf");
  Object* box = Make(R"({"layer": "box", "position": [22, 1.01], "components": [
    {"class": "Body"}, {"class": "BoxCollider"}]})",
                     shelf);
  RunSeconds(0.5f);
  ASSERT_EQ(ball->object->Parent(), lift);
  ASSERT_EQ(box->Parent(), lift);

  Object* barrel = NewObject("barrel");
  // The ball changes parent while it still rides, so the catcher must notice that it is no longer
  // its child and leave the new parent alone. The box is still a child when it leaves, but its
  // shelf is gone, so it falls back to the lift's own parent.
  ball->SetParent(barrel);
  Rigid()->SetPosition({20, 9});
  Destroy(shelf);
  box->Get<Body>()->SetPosition({30, 9});
  Steps(2);
  EXPECT_EQ(ball->object->Parent(), barrel);
  EXPECT_EQ(box->Parent(), lift->Parent()) << "its old parent is gone";
}

// A monster with a solid top whose hurting area begins just below.
class TestTop : public Component {
 public:
  int stamps = 0, wounds = 0;
  void CollisionBegan(const Collision& collision) override {
    if (collision.object->tag == "Player") ++stamps;
  }
};
COMPONENT(TestTop, Component) {}
// Adds to the count kept in TestTop, which it reaches through the common parent, so both have to
// sit below the same monster.
class TestFlank : public Component {
 public:
  void AreaEntered(Collider* other) override {
    if (other->object->tag == "Player") ++object->Parent()->GetInChildren<TestTop>()->wounds;
  }
};
COMPONENT(TestFlank, Component) {}

TEST_F(BallMovementTest, AFastFallOnAMonsterNeverReachesBelowItsTop) {
  // Sixty drop heights from 4 to 5.18 let the ball meet the top at different moments within a
  // physics step. The solid top is at y = 1 and the trigger's at 0.5 - 0.1 + 0.4 = 0.8, so sinking
  // in by more than 0.2 would count as a wound.
  for (int i = 0; i < 60; ++i) {
    Object* monster = Make(R"({"layer": "monster", "position": [20, 0.5], "components": [
      {"class": "Body", "constraints": "Rotation"}], "children": [
      {"position": [0, -0.1], "components": [
        {"class": "BoxCollider", "size": [1, 0.8], "isTrigger": true}, {"class": "TestFlank"}]},
      {"components": [{"class": "BoxCollider", "size": [0.9, 1]}, {"class": "TestTop"}]}]})");
    Rigid()->SetPosition({20, 4 + static_cast<float>(i) * 0.02f});
    Rigid()->SetVelocity({});
    auto* top = monster->GetInChildren<TestTop>();
    for (int step = 0; step < 45 && top->stamps == 0; ++step) Steps(1);
    EXPECT_EQ(top->stamps, 1) << i;
    EXPECT_EQ(top->wounds, 0) << i;
    Destroy(monster);
    Steps(1);
  }
}

TEST_F(BallMovementTest, FloatsUntilItHasLeftTheLastZone) {
  auto* one = NewObject("one")->Add<BoxCollider>();
  auto* two = NewObject("two")->Add<BoxCollider>();
  float moveSpeed = ball->m_moveSpeed, jumpSpeed = ball->m_jumpSpeed;
  // The factors refer to the original speeds, so repeated calls must replace each other and not
  // multiply. Zone one is entered three times with new values, then zone two sets the jump factor
  // to 0.5. Leaving one changes nothing, although it passes 0.3, because two still holds; leaving
  // two restores both speeds and a gravity of 3.
  struct {
    bool active, slowerMove, slowerJump;
    float ratio;
    Component* zone;
    float moves, jumps, gravity;  // what holds afterwards
  } steps[] = {
      {true, true, true, 0.3f, one, 0.4f, 0.3f, 1},    {true, true, true, 0, one, 0.4f, 0, 1},
      {true, true, false, 0, one, 0.4f, 1, 1},         {true, true, true, 0.5f, two, 0.4f, 0.5f, 1},
      {false, false, false, 0.3f, one, 0.4f, 0.5f, 1}, {false, false, false, 0.5f, two, 1, 1, 3},
  };
  for (auto& step : steps) {
    ball->SetWeightLess(step.active, step.slowerMove, step.slowerJump, step.ratio, step.zone);
    auto number = &step - steps;
    EXPECT_FLOAT_EQ(ball->m_moveSpeed, moveSpeed * step.moves) << number;
    EXPECT_FLOAT_EQ(ball->m_jumpSpeed, jumpSpeed * step.jumps) << number;
    EXPECT_FLOAT_EQ(Rigid()->GravityScale(), step.gravity) << number;
  }
}

TEST_F(BallMovementTest, JumpsInTheAirEveryHalfSecondWhileFloating) {
  auto* zone = NewObject("zone")->Add<BoxCollider>();
  Rigid()->SetPosition({0, 50});
  ball->SetWeightLess(true, true, true, 0.3f, zone);
  int jumps = 0;
  PlayerMovement::jumpEvent.Listen(ball, [&] { ++jumps; });
  // Jumps are due at 0, 0.5, 1.0 and 1.5 s, which makes 4; ending at 1.8 keeps clear of the next
  // one at 2.0.
  Hold(InputController::jumpAction, 1.8f);
  EXPECT_EQ(jumps, 4);
}

TEST_F(BallMovementTest, ThePlanetTakesOverTheControls) {
  auto planet = std::make_shared<TinyPlanetData>();
  // Lies 3 to the left of the ball at the same height, so away from it is straight along +x; with
  // a mass of 4, the jump gives 20 / 4 = 5.
  planet->planetPosition = {-3, 0.5f, 0};
  planet->ballJumpIntensity = 20;
  EXPECT_TRUE(Send(ball->object, "ChangeGravityDirection", std::shared_ptr<SharedRecord>(planet)));
  Rigid()->SetGravityScale(0);
  Hold(InputController::rightAction, 0.2f);
  EXPECT_NEAR(Rigid()->Velocity().x, 0, 0.01f);
  InputController::jumpAction();
  EXPECT_NEAR(Rigid()->Velocity().x, 20 / Rigid()->Mass(), 0.1f) << "away from the planet";
  Send(ball->object, "ResetGravity");
  Hold(InputController::leftAction, 1);
  EXPECT_LT(Rigid()->Velocity().x, -1);
}

TEST_F(BallMovementTest, CapsOnlyTheWayUp) {
  // A cap of 20 cuts 25 to 20, but with a cap of 10 the same 25 stays, so that value does not act
  // as a cap. A fall at -25 passes unchanged. Gravity is off, so the step adds no speed of its
  // own.
  struct {
    float cap, speed, kept;
  } cases[] = {{20, 25, 20}, {10, 25, 25}, {20, -25, -25}};
  Rigid()->SetGravityScale(0);
  for (auto [cap, speed, kept] : cases) {
    Rigid()->SetPosition({0, 100});
    ball->m_maxVelocityY = cap;
    Rigid()->SetVelocity({0, speed});
    Steps(1);
    EXPECT_FLOAT_EQ(Rigid()->Velocity().y, kept);
  }
}

TEST_F(BallMovementTest, StopsAndResumesWithItsOwnMass) {
  Hold(InputController::rightAction, 1);
  GameController::StopPlayer(false);
  Vec2 place = Rigid()->Position();
  // Changed during the stop to show that resuming puts back the ball's own 4 and does not keep the
  // mass it finds.
  Rigid()->SetMass(40);
  Hold(InputController::jumpAction, 0.5f);
  EXPECT_EQ(Rigid()->Position(), place);
  GameController::ResumePlayer();
  EXPECT_FLOAT_EQ(Rigid()->Mass(), 4);
  Hold(InputController::rightAction, 0.5f);
  EXPECT_GT(Rigid()->Position().x, place.x);
}

TEST_F(BallMovementTest, ABossAppearingStopsItOnceItStands) {
  Rigid()->SetPosition({0, 5});
  Rigid()->SetVelocity({4, 0});
  Steps(1);
  GameController::bossAppearEvent();
  RunSeconds(0.3f);
  EXPECT_NEAR(Rigid()->Velocity().x, 4, 0.01f);
  RunSeconds(1);
  EXPECT_NEAR(Rigid()->Velocity().x, 0, 0.6f) << "what is left of its spin";
}

TEST_F(BallMovementTest, RollsSlowlyTowardsAHypnotist) {
  std::vector<bool> input;
  GameController::activeInputEvent.Listen(ball, [&](bool active) { input.push_back(active); });
  auto* hypnotist = NewObject("hypnotist");
  hypnotist->SetPosition(Vec2{-10, 0});
  ball->Hyposis(hypnotist, 1);
  // Gone right after the call, so the ball has to roll its full second to the left without the
  // hypnotist.
  Destroy(hypnotist);
  RunSeconds(0.9f);
  EXPECT_NEAR(Rigid()->Velocity().x, -2, 0.5f);
  RunSeconds(0.2f);
  EXPECT_EQ(input, (std::vector{false, true}));
  EXPECT_FLOAT_EQ(ball->moveSpeed(), 8);
}

TEST_F(BallMovementTest, ASecondHypnosisKeepsTheControls) {
  std::vector<bool> input;
  GameController::activeInputEvent.Listen(ball, [&](bool active) { input.push_back(active); });
  auto* hypnotist = NewObject("hypnotist");
  ball->Hyposis(hypnotist, 1);
  RunSeconds(0.5f);
  // The first spell would end at 1.0 s, this one ends at 1.5. No true may appear by 1.3 s, or the
  // first spell's end has returned the controls too early; by 1.6 s there is exactly one.
  ball->Hyposis(hypnotist, 1);
  RunSeconds(0.8f);
  EXPECT_EQ(input, (std::vector{false, false}));
  RunSeconds(0.3f);
  EXPECT_EQ(input, (std::vector{false, false, true}));
  ball->Hyposis(hypnotist, 1);
  GameController::StopPlayer(false);  // it dies, or the level ends
  // Well past the spell's end, which must restore the speed of 8 without switching the input on
  // for a stopped player.
  RunSeconds(2);
  EXPECT_FALSE(input.back());
  EXPECT_FLOAT_EQ(ball->moveSpeed(), 8);
}

TEST_F(BallMovementTest, FollowersKeepTheirPlaces) {
  ObjectFollowable* followers[3];
  for (auto*& follower : followers) {
    follower = NewObject("follower")->Add<ObjectFollowable>();
    ball->AddFollowingObject(follower);
  }
  EXPECT_EQ(followers[2]->index, 3);
  Destroy(followers[0]->object);  // gone without taking leave
  // This removal also drops the destroyed first follower, so the third moves up from index 3 to 1;
  // places count from 1.
  ball->RemoveFollowingObject(followers[1]);
  EXPECT_EQ(followers[2]->index, 1);
  EXPECT_EQ(ball->GetAllFollowingObject().size(), 1u);
}
