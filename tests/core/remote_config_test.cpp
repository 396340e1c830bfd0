#include "core/start/system_controller.h"
#include "engine/services/services.h"
#include "support/game.h"

namespace {

// What the service would answer; keys that were registered but never set give their default.
struct FakeRemote : RemoteValues {
  void Check(std::function<void(bool)> done) override { done(true); }
  void SetDefaults(const std::map<std::string, std::string>& values) override { defaults = values; }
  // Answers false, yet the tests expect the values to arrive, so this answer must not stop them
  // from being read.
  void Fetch(float, std::function<void(bool)> done) override { done(false); }
  void Activate(std::function<void()> done) override { done(); }
  std::string Text(const std::string& key) const override {
    if (auto set = values.find(key); set != values.end()) return set->second;
    auto known = defaults.find(key);
    return known == defaults.end() ? "" : known->second;
  }
  std::map<std::string, std::string> values, defaults;
};

struct RemoteConfigTest : GameTest {
  RemoteConfigTest() {
    auto fake = std::make_unique<FakeRemote>();
    remote = fake.get();
    // The services own the fake from here on; the plain pointer kept in remote is good only while
    // it stays installed.
    TheServices().remote = std::move(fake);
  }
  ~RemoteConfigTest() override { RemoteConfig::dailyChallengeConfig = challenge; }
  void Start() { NewObject("remote")->Add<RemoteConfig>()->OnInit(); }
  FakeRemote* remote;
  // Copied before the constructor's body runs, so it holds the state from before Start() for the
  // destructor to put back.
  const decltype(RemoteConfig::dailyChallengeConfig) challenge = RemoteConfig::dailyChallengeConfig;
};

}  // namespace

TEST_F(RemoteConfigTest, FetchedValuesArriveAndAreCached) {
  remote->values = {{"LEVEL_SHOW_LEADERBOARD", "25"},
                    {"SHOW_INTER_WIN", "true"},
                    {"LEVEL_SHOW_POPUP_RAMADAN", " 6,8 "},
                    {"NO_INTER_AT_LEVEL", "[5, 10, x, 15]"},
                    {"NOT_BACK_TO_MAIN_AT", "5,x,7"},
                    {"DAILY_WORLD_CONFIG", R"({"time": 20, "worlds": [1, 40, 3], "levelUnlock": 12})"},
                    {"LEVEL_TEST_LIST", "LEVEL_TEST_w1_l3,LEVEL_TEST_w1_l4"},
                    {"LEVEL_TEST_w1_l3", "w9_l1"}};
  Start();
  EXPECT_TRUE(RemoteConfig::fetchComplete);
  EXPECT_EQ(RemoteConfig::levelShowLeaderBoard, 25);
  EXPECT_TRUE(RemoteConfig::showInterWin);
  EXPECT_EQ(RemoteConfig::levelsShowRamadan, (std::vector<std::string>{"6", "8"}));
  // The unreadable x is dropped from this list, while in the next one it keeps its place as -1.
  EXPECT_EQ(RemoteConfig::noInterAtLevel, (std::vector{5, 10, 15}));
  EXPECT_EQ(RemoteConfig::levelNotBackToMain.ToString(), "5,-1,7");
  // World 40 is left out, and the other two come back as 3, 1.
  EXPECT_EQ(RemoteConfig::dailyChallengeConfig.worlds, (std::vector{3, 1}));
  // The list names two keys, but only the first has a value of its own; its prefix is cut off and
  // the second leaves no entry.
  EXPECT_EQ(RemoteConfig::testLevels, (std::map<std::string, std::string>{{"w1_l3", "w9_l1"}}));

  // Spoils the fields, so the values checked next can only have come from the cache.
  RemoteConfig::levelShowLeaderBoard = 1;
  RemoteConfig::showInterWin = false;
  RemoteConfig::LoadLocalData();
  EXPECT_EQ(RemoteConfig::levelShowLeaderBoard, 25);
  EXPECT_TRUE(RemoteConfig::showInterWin);
  EXPECT_EQ(Store::GetText("LEVEL_SHOW_POPUP_RAMADAN"), "6,8");
  // A second fetch replaces the values above, which would otherwise stay in the static fields for
  // later tests.
  remote->values = {{"LEVEL_SHOW_LEADERBOARD", "10"}, {"SHOW_INTER_WIN", "false"}, {"DAILY_WORLD_CONFIG", "{}"}};
  Start();
}

TEST_F(RemoteConfigTest, AnUnreadableValueStaysAndTheOthersGoOn) {
  // A word where a number belongs and a record cut short: both fields keep what they had, and the
  // key after them is still read.
  remote->values = {{"CHEST_REWARD", "many"}, {"BANNER_MODE", "{"}, {"USE_INTER_ADS_BREAK", "true"}};
  int loaded = 0;
  SystemController::configLoadedEvt.Listen(progress, [&] { ++loaded; });
  Start();
  EXPECT_EQ(RemoteConfig::chestReward, 1000);
  EXPECT_EQ(RemoteConfig::bannerMode.bannerMode, 1);
  EXPECT_TRUE(RemoteConfig::useAdBreak);  // the last key
  EXPECT_EQ(loaded, 1);
  RemoteConfig::useAdBreak = false;
}

TEST_F(RemoteConfigTest, TheCompletePopupHasItsOwnForm) {
  auto read = ParseRecord<PopupCompleteLevelConfig>(R"({"ui": 1, "multiplierValues": "2|a|4"})", "test");
  // The unreadable piece becomes 0 instead of being dropped, so the others keep their positions.
  EXPECT_EQ(read->multiplierValue, (std::vector<float>{2, 0, 4}));
  // A member missing from the text reads as false here, although a config made without text has
  // true, as the next check shows.
  EXPECT_FALSE(read->showNewSkin);
  EXPECT_EQ(PopupCompleteLevelConfig().ToString(), R"({"ui":0,"multiplierValues":"2|3|4|5","showNewSkin":true})");
}

TEST_F(RemoteConfigTest, AValueTakenBackLeavesTheCache) {
  const std::string keys[] = {"LINK_DISCORD", "UI_POPUP_REVIVE", "LEVELS_SHOW_RATE_US", "CHEST_REWARD"};
  for (auto& key : keys) remote->values[key] = "4";
  Start();
  for (auto& key : keys) EXPECT_TRUE(Store::Has(key)) << key;
  // Two keys now answer with empty text and two are no longer set; either way the cached entry has
  // to go.
  remote->values = {{"LINK_DISCORD", ""}, {"CHEST_REWARD", ""}};
  Start();
  for (auto& key : keys) EXPECT_FALSE(Store::Has(key)) << key;
  // The first fetch put 4 into these static fields, so they are set back by hand.
  RemoteConfig::chestReward = 1000;
  RemoteConfig::uiPopupReviveVersion = 0;
  RemoteConfig::levelsShowRateUs.clear();
}
