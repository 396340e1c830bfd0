#include "objects/level_objects.h"

// Plays a level by a short record: always to the right, with jumps where the list says and wherever the way is blocked.
class FirstWorldTest : public LevelObjectTest {
 protected:
  bool PlayToTheDoor(const std::string& address, std::vector<float> jumps, float mostSeconds) {
    bool finished = false;
    GameController::finishEvent.Listen(level->Add<SortingGroup>(), [&finished](Vec2, Vec2) { finished = true; });
    Object* made = Put(address, {0, 0});
    EXPECT_EQ(FindAllTagged("star").size(), 3u);
    Object* hero = made->Find("ball");
    auto next = jumps.begin();
    float before = -1;
    const char* trace = std::getenv("TRACE_LEVEL");
    for (int i = 0; i < mostSeconds / kPhysicsStep && !finished; ++i) {
      InputController::rightAction();
      float x = hero->Position().x;
      bool planned = next != jumps.end() && x >= *next;
      if (planned) ++next;
      if (planned || (i % 10 == 0 && x - std::exchange(before, x) < 0.05f)) InputController::jumpAction();
      Steps(1);
      if (trace && i % 10 == 0)
        fmt::print("{:.1f}: {:.1f} {:.1f}\n", i * kPhysicsStep, hero->Position().x, hero->Position().y);
    }
    return finished;
  }
};

TEST_F(FirstWorldTest, TheFirstLevelIsPlayedToItsDoor) { EXPECT_TRUE(PlayToTheDoor("level-w1-1", {180.6f}, 40)); }
TEST_F(FirstWorldTest, TheSecondLevelIsPlayedToItsDoor) {
  EXPECT_TRUE(PlayToTheDoor("level-w1-2", {6.5f, 10.5f, 25, 28, 50, 58, 63.5f, 66}, 40));
}
TEST_F(FirstWorldTest, TheThirdLevelIsPlayedToItsDoor) {
  EXPECT_TRUE(PlayToTheDoor("level-w1-3", {8.5f, 22, 52, 60}, 40));
}
TEST_F(FirstWorldTest, TheFourthLevelIsPlayedToItsDoor) {
  EXPECT_TRUE(PlayToTheDoor("level-w1-4", {33, 42, 46, 48.5f, 55, 78.5f, 85, 88.5f}, 40));
}
