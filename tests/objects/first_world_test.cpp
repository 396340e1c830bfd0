#include <fstream>

#include "objects/level_objects.h"

// Plays a level by a short record: always to the right, with jumps where the list says.
class FirstWorldTest : public LevelObjectTest {
 protected:
  bool PlayToTheDoor(const std::string& address, std::vector<float> jumps, float mostSeconds) {
    bool finished = false;
    GameController::finishEvent.Listen(level->Add<SortingGroup>(), [&finished](Vec2, Vec2) { finished = true; });
    Object* made = Put(address, {0, 0});
    EXPECT_EQ(FindAllTagged("star").size(), 3u);
    Object* hero = made->Find("ball");
    auto next = jumps.begin();
    const char* trace = std::getenv("TRACE_LEVEL");
    for (int i = 0; i < mostSeconds / kPhysicsStep && !finished; ++i) {
      InputController::rightAction();
      if (next != jumps.end() && hero->Position().x >= *next) {
        InputController::jumpAction();
        ++next;
      }
      Steps(1);
      if (trace && i % 10 == 0)
        fmt::print("{:.1f}: {:.1f} {:.1f}\n", i * kPhysicsStep, hero->Position().x, hero->Position().y);
    }
    return finished;
  }
};

TEST_F(FirstWorldTest, TheFirstLevelIsPlayedToItsDoor) { EXPECT_TRUE(PlayToTheDoor("level-w1-1", {22, 39}, 30)); }
