/*
 * Puts Store on a real file in a folder of its own and checks that values survive reopening,
 * damage, failed writes, links and a second process. Opening the same path again plays the part of
 * a new start of the program. Writing runs on between Flush() and Advance(), so a test that needs
 * the result without closing has to keep advancing.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <filesystem>

#include "engine/data/files.h"

namespace fs = std::filesystem;

class StoreTest : public testing::Test {
 protected:
  void SetUp() override {
    // The save's folders don't exist at first, so opening must cope with missing parents.
    fs::remove_all(folder);
    Store::Open(file);
  }
  void TearDown() override {
    // Takes the store off the file before its folder is removed.
    Store::OpenInMemory();
    fs::remove_all(folder);
  }
  const fs::path folder = fs::temp_directory_path() / fmt::format("store-test-{}", getpid());
  const std::string file = folder / "deep" / "save.json";
};

TEST_F(StoreTest, ValuesOutliveTheProgram) {
  Store::SetInt("coins", -5);
  Store::SetFloat("volume", 0.1f);
  Store::SetFloat("whole", 3);
  Store::SetText("name", "Nguyễn \"N\"");
  Store::SetInt("gone", 1);
  Store::Delete("gone");
  // What was set so far must reach the file before it is read anew.
  Store::Open(file);
  EXPECT_EQ(Store::GetInt("coins"), -5);
  EXPECT_EQ(Store::GetFloat("volume"), 0.1f);
  EXPECT_EQ(Store::GetFloat("whole"), 3);
  EXPECT_EQ(Store::GetText("name"), "Nguyễn \"N\"");
  EXPECT_FALSE(Store::Has("gone"));
  EXPECT_EQ(Store::GetInt("gone", 9), 9);
  EXPECT_EQ(Store::GetInt("name", 9), 9);  // another kind
}

TEST_F(StoreTest, DamagedSavesAreKeptBeside) {
  for (std::string damage : {"", "{\"coins\": 5", "[]", "{\"coins\": 5, \"list\": []}"}) {
    fs::remove_all(folder);
    // An older damaged save is already there and must not be overwritten, so the new one goes to
    // the next free name.
    ASSERT_TRUE(WriteFile(file + ".damaged", "older"));
    ASSERT_TRUE(WriteFile(file, damage));
    Store::Open(file);
    Store::SetInt("new", 1);
    Store::Close();
    EXPECT_EQ(ReadFile(file + ".damaged"), "older");
    EXPECT_EQ(ReadFile(file + ".damaged2"), damage);
    Store::Open(file);
    EXPECT_EQ(Store::GetInt("new"), 1);
  }
  // Its coins were readable beside the list that was not, and they were saved again together with
  // the new value.
  EXPECT_EQ(Store::GetInt("coins"), 5);  // what could be read of the last one
}

TEST_F(StoreTest, AFailedWriteIsTriedAgain) {
  // Advances until the file can be read, at most 100 rounds of a millisecond; when writing is
  // blocked, all rounds are used up.
  auto flush = [this] {
    Store::Flush();
    for (int i = 0; i < 100 && !ReadFile(file); i++) {
      Store::Advance();
      usleep(1000);
    }
  };
  Store::SetInt("coins", 5);
  fs::remove_all(folder / "deep");
  // A plain file in the folder's place makes the write fail whoever runs the test, even with full
  // rights.
  WriteFile(folder / "deep", "a file where the folder should be");
  flush();
  EXPECT_FALSE(ReadFile(file));
  EXPECT_TRUE(Store::Failing());
  fs::remove(folder / "deep");
  // Nothing is set again here: the value from the failed attempt must still be waiting to be
  // written.
  flush();
  Store::Open(file);
  EXPECT_EQ(Store::GetInt("coins"), 5);
}

TEST_F(StoreTest, LinksAndFoldersStayWhatTheyAre) {
  Store::OpenInMemory();
  const fs::path link = folder / "link.json";
  fs::create_symlink(file, link);
  ASSERT_TRUE(WriteFile(file, "{}"));
  Store::Open(link);
  Store::SetInt("coins", 5);
  Store::Close();
  // A save that put a new file in place of the path itself would have replaced the link.
  EXPECT_TRUE(fs::is_symlink(link));
  Store::Open(file);
  EXPECT_EQ(Store::GetInt("coins"), 5);
  // A folder is refused with an exception and left as it was.
  EXPECT_THROW(Store::Open(folder), std::invalid_argument);
  EXPECT_TRUE(fs::exists(folder));
}

TEST_F(StoreTest, ALinkMayComeBeforeItsFile) {
  const fs::path link = folder / "link.json";
  // The target is relative, so it is looked up beside the link, and it doesn't exist until the
  // save is written.
  fs::create_symlink("later.json", link);
  Store::Open(link);
  Store::SetInt("coins", 5);
  Store::Close();
  EXPECT_TRUE(fs::is_symlink(link));
  EXPECT_TRUE(fs::exists(folder / "later.json"));
}

TEST_F(StoreTest, AnotherGameOnTheSameSaveIsRefusedUntilTheFirstEnds) {
  auto secondGame = [this] {
    // The child begins with a copy of this process, the open store included, and reports through
    // its exit code: 0 for opened, 1 for refused.
    pid_t child = fork();
    if (child == 0) {
      try {
        Store::OpenInMemory();  // leaves the first game's lock alone
        Store::Open(file);
        // Leaves at once, without the exit handlers and destructors inherited from the test
        // program.
        _exit(0);
      } catch (const SaveInUse&) {
        _exit(1);
      }
    }
    int status = 0;
    waitpid(child, &status, 0);
    return WEXITSTATUS(status);
  };
  EXPECT_EQ(secondGame(), 1);
  Store::Close();
  EXPECT_EQ(secondGame(), 0);
  EXPECT_EQ(secondGame(), 0);  // the one before ended without closing
}
