/*
 * Plays whole levels from the start to the door, to show that they can be finished. The first
 * level is steered by a simple rule that looks at the hero's place before each step. The others
 * replay recorded keys from text files and must also end with all three stars. Both learn of the
 * door through finishEvent.
 */
#include "core/game_controller.h"
#include "core/main_model.h"
#include "engine/app/script.h"
#include "objects/level_objects.h"
#include "play/level/level_trial.h"
#include "support/world.h"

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
      // The jumps are places on the x axis, not times, and must be in rising order, since only the
      // next one is looked at.
      bool planned = next != jumps.end() && x >= *next;
      if (planned) ++next;
      // Every tenth step the place is compared with the one kept at the last such look, and less
      // than 0.05 of progress means the way is blocked. A planned jump skips the look and leaves
      // the kept place as it was.
      if (planned || (i % 10 == 0 && x - std::exchange(before, x) < 0.05f)) InputController::jumpAction();
      Steps(1);
      if (trace && i % 10 == 0)
        fmt::print("{:.1f}: {:.1f} {:.1f}\n", i * kPhysicsStep, hero->Position().x, hero->Position().y);
    }
    return finished;
  }
};

TEST_F(FirstWorldTest, TheFirstLevelIsPlayedToItsDoor) { EXPECT_TRUE(PlayToTheDoor("level-w1-1", {180.6f}, 40)); }

// The next levels want more than that: their recorded ways, with all stars.
class FirstWaysTest : public WorldTest, public testing::WithParamInterface<const char*> {};

TEST_P(FirstWaysTest, LeadToTheDoorWithAllStars) {
  LeaveNothingToChance();
  ASSERT_TRUE(LevelTrial::Start(app, fmt::format("level-{}", GetParam())));
  bool finished = false;
  GameController::finishEvent.Listen(NewObject("watch")->Add<SortingGroup>(), [&](Vec2, Vec2) { finished = true; });
  auto way = InputScript::Read(fmt::format("tests/ways/{}.txt", GetParam()));
  // The extra half second lets the door end the level when the last key brings the ball there.
  way.Play(app, way.Length() + 0.5f);
  EXPECT_TRUE(finished);
  EXPECT_EQ(MainModel::levelResult->point, 3);
}
INSTANTIATE_TEST_SUITE_P(, FirstWaysTest, testing::Values("w1-2", "w1-3", "w1-4"));
