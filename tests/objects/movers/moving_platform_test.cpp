/*
 * Runs platforms along short rows of points and checks where they pass, stop and turn. Visits
 * turns the movement into a string of point numbers, so a whole route can be compared at once.
 * Ping-pong platforms start by themselves, while elevators and loops wait for MoveForward or
 * MoveBackward. The later tests give those orders through fired keys, and a revival sends a keyed
 * platform back to its start.
 */
#include "objects/movers/platforms/moving_platform.h"

#include "core/game_controller.h"
#include "objects/movers/platforms/keyed_platform.h"
#include "support/world.h"

class MovingPlatformTest : public WorldTest {
 protected:
  // Three points in a row, 1 apart; the platform covers 1 a second.
  MovingPlatform* Put(const std::string& type) {
    // The doubled braces are fmt's way to write the JSON's own; the single pair takes the platform
    // type.
    return Make(fmt::format(R"({{"position": [10, 0], "components": [{{"class": "Body", "type": "Kinematic"}},
      {{"class": "MovingPlatform", "platformType": "{}", "speed": 10, "localNodes": [[0, 0, 0], [1, 0, 0], [2, 0, 0]],
        "waitTimes": [0.5, 0, 0.5]}}]}})",
                            type))
        ->Get<MovingPlatform>();
  }
  // The points that it passes.
  std::string Visits(MovingPlatform* platform, float seconds) {
    std::string visits;
    for (int i = 0; i < std::lround(seconds / kPhysicsStep); ++i) {
      Steps(1);
      float x = platform->object->Position().x - 10;
      char point = static_cast<char>('0' + std::lround(x));
      // A point is noted when the platform is within 0.1 of it and it differs from the last one,
      // so a wait adds one digit and not one per step. The margin must exceed the travel of a
      // step, or a point could be skipped.
      if (std::abs(x - std::round(x)) < 0.1f && (visits.empty() || visits.back() != point)) visits += point;
    }
    return visits;
  }
};

TEST_F(MovingPlatformTest, FollowsItsPathByItsKind) {
  // Waits of 0.5 at the ends and 2 seconds for each crossing put it at point 2 after 2.5 seconds,
  // at 0 after 5 and at 2 after 7.5. It leaves again at 8 and reaches 1 at 9, which is the last
  // digit.
  EXPECT_EQ(Visits(Put("PingPong"), 9), "01210121");

  auto* elevator = Put("Elevator");
  EXPECT_EQ(Visits(elevator, 2), "0");
  elevator->MoveForward();
  EXPECT_EQ(Visits(elevator, 5), "012");
  EXPECT_FALSE(elevator->Moving());
  elevator->MoveForward();
  elevator->MoveForward();  // already there
  EXPECT_EQ(Visits(elevator, 2), "2");
  // The reset puts the platform back at once: a ride home would have left a 1 in the string.
  elevator->ResetPlatform();
  EXPECT_EQ(Visits(elevator, 1), "0");

  auto* loop = Put("Loop");
  Steps(1);
  loop->MoveForward();
  EXPECT_EQ(Visits(loop, 6), "01210") << "the way back to the first point leads past the middle";
}

TEST_F(MovingPlatformTest, ALiftToldTowardsTheEndItStandsOnStaysThere) {
  auto* lift = Put("Elevator");
  Steps(1);
  lift->MoveBackward();
  EXPECT_FALSE(lift->Moving());
  lift->MoveForward();
  // The lift still waits its 0.5 seconds at the first point, so the order back cancels the ride
  // before it begins.
  lift->MoveBackward();  // before it set off
  EXPECT_EQ(Visits(lift, 3), "0");
  EXPECT_FALSE(lift->Moving());
  lift->MoveForward();
  EXPECT_EQ(Visits(lift, 5), "012");
  // The same at the far end: the second order takes back the first, and the lift rests until it is
  // told again.
  lift->MoveBackward();
  lift->MoveForward();
  EXPECT_FALSE(lift->Moving());
  lift->MoveBackward();
  EXPECT_EQ(Visits(lift, 5), "210");
}

// A leg between equal points takes no time, so a platform that keeps going until its step is used
// up would circle forever. That the steps return at all is half of the check.
TEST_F(MovingPlatformTest, PointsInOnePlaceDontHoldTheGameUp) {
  Object* still = Make(R"({"components": [{"class": "Body", "type": "Kinematic"}, {"class": "MovingPlatform",
    "platformType": "Loop", "speed": 10, "localNodes": [[0, 0, 0], [0, 0, 0]]}]})");
  Steps(1);
  still->Get<MovingPlatform>()->MoveForward();
  Steps(3);
  EXPECT_EQ(Vec2(still->Position()), Vec2());
}

TEST_F(MovingPlatformTest, GoesToThePointWhoseKeyIsFired) {
  Object* platform = Make(R"({"position": [10, 0], "components": [{"class": "Body", "type": "Kinematic"},
    {"class": "MovingPlatformByKey", "platformType": "Elevator", "speed": 20, "waitTimes": [0, 0.5],
     "localNodes": [[0, 0, 0], [1, 0, 0], [2, 0, 0], [3, 0, 0]], "keys": ["home", "a", "", "b"]}]})");
  // Each case starts where the last one left the platform, and reaches is counted from its start
  // at x 10. A false state or a foreign key leaves it in place. Key "a" brings it to 2, not to 1.
  const struct {
    std::string key;
    bool state;
    float reaches;
  } cases[] = {{"a", false, 0}, {"other", true, 0}, {"a", true, 2}, {"b", true, 3}, {"home", true, 0}};
  for (const auto& [key, state, reaches] : cases) {
    GameController::DoTrigger(key, state, nullptr);
    RunSeconds(3);
    EXPECT_NEAR(platform->Position().x - 10, reaches, 0.15f) << key;
  }
}

// Is handed over as the sender of the key and counts how often it is told to go back to its own
// first state.
class TestLever : public Component {
 public:
  int resets = 0;
  void ResetState() { ++resets; }
};
COMPONENT(TestLever, Component) { METHODS(ResetState); }

TEST_F(MovingPlatformTest, AKeyedPlatformFollowsItsKeyAndComesBackAtARevival) {
  auto* lever = NewObject("lever")->Add<TestLever>();
  // Each entry holds a class and the name of its key field, so the format yields, for one,
  // "class": "ObjectElevatorPath", "m_key": "gate". Both drivers must behave alike.
  for (const char* driver : {R"("ObjectElevatorPath", "m_key")", R"("ObjectMoveableGround", "m_keyTrigger")"}) {
    Object* platform = Make(fmt::format(R"({{"components": [{{"class": "Body", "type": "Kinematic"}},
      {{"class": "MovingPlatform", "platformType": "Elevator", "speed": 20, "localNodes": [[0, 0, 0], [2, 0, 0]]}},
      {{"class": {}: "gate"}}]}})",
                                        driver));
    auto* keyed = platform->Get<KeyedPlatform>();
    Steps(1);
    auto fire = [&](bool state) { GameController::DoTrigger("gate", state, lever->object); };
    fire(true);
    RunSeconds(0.5f);
    fire(true);  // no news: it isn't turned round
    RunSeconds(1);
    EXPECT_NEAR(platform->Position().x, 2, 0.15f);

    // Without canReset a revival leaves the lever alone; with it, the lever is reset and the
    // platform is back at 0 before another step runs.
    GameController::buffHeartEvent({});
    EXPECT_EQ(lever->resets, 0);
    keyed->canReset = true;
    GameController::buffHeartEvent({});
    // Reads the count and sets it to 0, because the lever is shared with the round of the second
    // driver.
    EXPECT_EQ(std::exchange(lever->resets, 0), 1);
    EXPECT_EQ(platform->Position().x, 0);
    fire(true);
    RunSeconds(1.5f);
    EXPECT_NEAR(platform->Position().x, 2, 0.15f) << "the key counts anew";
    Destroy(platform);
  }
}
