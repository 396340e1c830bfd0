/*
 * Opens the catalogue on a small folder of its own and checks how assets are found, how damage is
 * reported and how long loaded data lives. The log is collected in a string, so a test can tell a
 * reported failure from a silent one. Unloading and late answers move only with the clock, which
 * Frame() drives by hand.
 */
#include "engine/data/catalogue.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/app/modules.h"
#include "engine/data/files.h"

namespace fs = std::filesystem;

class CatalogueTest : public testing::Test {
 protected:
  void SetUp() override {
    WriteFile(folder / "config/deep/prices.json", R"({"coin": 5})");
    // The line break puts the error on the second line, which the message has to name.
    WriteFile(folder / "config/broken.json", "{\n\"coin\": }");
    WriteFile(folder / "secret.json", "{}");
    SetLogListener([this](LogLevel, std::string_view line) { log += line; });
    Catalogue::Open(folder);
  }
  void TearDown() override {
    // The listener holds a pointer to this fixture, so it must go before the fixture does.
    SetLogListener({});
    Catalogue::Close();
    fs::remove_all(folder);
  }
  static void Frame(float seconds) {
    // The clock moves first, so that Advance() already sees the new frame's time.
    ClockModule::BeginFrame(seconds);
    Catalogue::Advance();
  }
  // The process number keeps test runs side by side out of each other's folder.
  const fs::path folder = fs::temp_directory_path() / fmt::format("assets-{}", getpid());
  std::string log;
};

TEST_F(CatalogueTest, FindsByNameAloneAndNeverByPath) {
  EXPECT_EQ((*LoadConfig("prices"))["coin"], 5);
  EXPECT_EQ(log, "");
  for (auto address : {"deep/prices", "../secret", "prices.json", "", "nothing"}) {
    log.clear();
    EXPECT_FALSE(Load<Json>(address)) << address;
    EXPECT_NE(log.find(address), std::string::npos);
  }
}

TEST_F(CatalogueTest, DamageNamesFileAndLineOnce) {
  EXPECT_FALSE(Load<Json>("broken"));
  EXPECT_NE(log.find("broken.json"), std::string::npos);
  EXPECT_NE(log.find("line 2"), std::string::npos);
  log.clear();
  // The failure is remembered: asking again fails too, but without a second message.
  EXPECT_FALSE(Load<Json>("broken"));
  EXPECT_EQ(log, "");
}

TEST_F(CatalogueTest, AnAssetLeavesSomeTimeAfterItsLastHandle) {
  auto first = Load<Json>("prices");
  auto second = Load<Json>("prices");
  EXPECT_EQ(first.Get(), second.Get());
  // A weak pointer watches the data without keeping it loaded as a handle would.
  std::weak_ptr<const Json> data = first.Shared();
  first = {};
  // 600 frames of 0.1 make 60 seconds, in which the second handle alone must keep the data.
  for (int i = 0; i < 600; i++) Frame(0.1f);
  EXPECT_FALSE(data.expired());
  second = {};
  for (int i = 0; i < 600; i++) Frame(0.1f);
  EXPECT_TRUE(data.expired());
  EXPECT_TRUE(Load<Json>("prices"));
}

TEST_F(CatalogueTest, LaterIsNeverNow) {
  auto answer = LoadLater<Json>("prices");
  // Advancing within the same frame must not deliver; the answer comes with the next one.
  Catalogue::Advance();
  EXPECT_FALSE(answer.Ready());
  Frame(0.02f);
  ASSERT_TRUE(answer.Ready());
  EXPECT_TRUE(answer.Take());
}
