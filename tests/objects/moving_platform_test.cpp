/*
 * Checks the order in which a moving platform reaches its points, for three platform types. Put
 * builds a platform with a given type, and Visits runs the clock while writing down the points as
 * digits, so that a whole journey can be compared as one string.
 */
#include "objects/movers/moving_platform.h"

#include "support/world.h"

class MovingPlatformTest : public WorldTest {
 protected:
  // Three points in a row, 1 apart; the platform covers 1 a second.
  MovingPlatform* Put(const std::string& type) {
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
      // A point counts within 0.1 of its place, and staying there adds no second digit.
      if (std::abs(x - std::round(x)) < 0.1f && (visits.empty() || visits.back() != point)) visits += point;
    }
    return visits;
  }
};

TEST_F(MovingPlatformTest, FollowsItsPathByItsKind) {
  // With half a second of rest at either end, the platform reaches its points at 0, 1.5, 2.5, 4,
  // 5, 6.5, 7.5 and 9 seconds, which makes eight digits.
  EXPECT_EQ(Visits(Put("PingPong"), 9), "01210121");

  auto* elevator = Put("Elevator");
  EXPECT_EQ(Visits(elevator, 2), "0");
  elevator->MoveForward();
  EXPECT_EQ(Visits(elevator, 5), "012");
  EXPECT_FALSE(elevator->Moving());
  elevator->MoveForward();
  elevator->MoveForward();  // already there
  EXPECT_EQ(Visits(elevator, 2), "2");
  // Puts the platform back at once: a ride home would show a 1 on the way.
  elevator->ResetPlatform();
  EXPECT_EQ(Visits(elevator, 1), "0");

  auto* loop = Put("Loop");
  Steps(1);
  loop->MoveForward();
  EXPECT_EQ(Visits(loop, 6), "01210") << "the way back to the first point leads past the middle";
}
