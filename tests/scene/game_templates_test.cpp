#include <filesystem>

#include "support/world.h"

class GameTemplatesTest : public WorldTest {};

// Every class, field, method, reference and address in the game's own files exists.
TEST_F(GameTemplatesTest, AllLoadWithoutAWord) {
  for (std::string folder : {"templates", "levels"}) {
    if (!std::filesystem::exists(ASSETS "/" + folder)) continue;
    for (const auto& file : std::filesystem::recursive_directory_iterator(ASSETS "/" + folder))
      if (file.path().extension() == ".json") {
        EXPECT_TRUE(Load<Template>(file.path().stem().string())) << file.path();
        EXPECT_EQ(TakeLog(), "") << file.path();
      }
  }
}
