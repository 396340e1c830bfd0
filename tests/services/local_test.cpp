/*
 * Checks the services that work without any network: full-screen ads shown as a panel, banners,
 * remote values read from a file and events written as lines. The ad tests add a word to one text
 * for each listener call, so a single comparison proves order and number. They also read the time
 * scale, because an ad on screen holds the game's time and has to give it back. The file tests use
 * a folder of their own.
 */
#include "engine/services/local.h"

#include <filesystem>

#include "engine/app/modules.h"
#include "engine/data/files.h"
#include "engine/services/ad_panel.h"
#include "support/world.h"

namespace fs = std::filesystem;

class LocalAdsTest : public WorldTest {
 protected:
  LocalAdsTest() {
    NewObject("camera")->Add<Camera>();
    NewObject("canvas")->Add<Canvas>();
    ad = TheServices().mediation->MakeAd(AdKind::Rewarded, "unit");
    auto note = [this](const char* what) { return [this, what] { heard += what; }; };
    // The closed listener looks at the time scale itself: time has to run again before the game
    // hears of the closing, or the word differs and the test fails.
    ad->listener = {.loaded = note("loaded "),
                    .displayed = note("displayed "),
                    .rewarded = note("rewarded "),
                    .closed = [this] { heard += Time::Scale() > 0 ? "closed " : "closed while held "; },
                    .clicked = note("clicked "),
                    .loadFailed = [this](auto&&) { heard += "no fill "; },
                    .displayFailed = [this](auto&&) { heard += "not shown "; }};
  }
  // The outcome isn't part of the ad and would stay for the next test.
  ~LocalAdsTest() override { SetAdOutcome({}); }
  // Calls Show whatever the load's answer was; with NoFill the expected text proves that nothing
  // more is heard then.
  void Show() {
    ad->Load();
    RunSeconds(1);
    ad->Show("");
    RunSeconds(0.1f);
  }
  std::string heard;
  std::unique_ptr<FullScreenAd> ad;
};

TEST_F(LocalAdsTest, WatchingToTheEndPays) {
  Show();
  EXPECT_EQ(Time::Scale(), 0);
  // Long enough to see the ad to its end, which has to come although the time scale is 0.
  RunSeconds(10);
  // A share of the screen's width and height, not pixels. A frame passes between press and release
  // so that both are seen.
  const Vec2 closeButton{0.95f, 0.09f};
  Input::FeedTouch(0, closeButton, true);
  Steps(1);
  Input::FeedTouch(0, closeButton, false);
  RunSeconds(0.1f);
  EXPECT_EQ(heard, "loaded displayed rewarded closed ");
  EXPECT_FALSE(FindFirst<AdPanel>());
  // One load is good for one show.
  EXPECT_FALSE(ad->Ready());
}

// The same ad goes through all cases, so they also prove that it can be loaded again after each
// failure.
TEST_F(LocalAdsTest, OtherOutcomes) {
  const std::pair<AdOutcome, std::string> cases[] = {{AdOutcome::NoFill, "no fill "},
                                                     {AdOutcome::FailsToShow, "loaded not shown "},
                                                     {AdOutcome::ClosedEarly, "loaded displayed closed "}};
  for (auto& [outcome, expected] : cases) {
    heard.clear();
    SetAdOutcome(outcome);
    Show();
    RunSeconds(2);
    EXPECT_EQ(heard, expected);
    EXPECT_EQ(Time::Scale(), 1);
  }
}

// The ad goes while its panel is up. The panel has to go with it and time has to run again, but
// closed must not be called.
TEST_F(LocalAdsTest, ADestroyedAdIsSilentAndGivesTimeBack) {
  Show();
  heard.clear();
  ad = nullptr;
  RunSeconds(0.1f);
  EXPECT_EQ(heard, "");
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_FALSE(FindFirst<AdPanel>());
}

// Here the listener frees the ad in the middle of the ad's own call, so whatever runs after that
// call must not touch the ad or its listener.
TEST_F(LocalAdsTest, AnAdMayBeDestroyedByItsOwnListener) {
  for (auto call :
       {&FullScreenAd::Listener::loaded, &FullScreenAd::Listener::displayed, &FullScreenAd::Listener::closed}) {
    ad = TheServices().mediation->MakeAd(AdKind::Interstitial, "unit");
    ad->listener.*call = [this] { ad = nullptr; };
    ad->Load();
    RunSeconds(1);
    // In the first case the ad has gone while loading.
    if (ad) ad->Show("");
    RunSeconds(0.1f);
    // Needed for the closed case; in the other two the ad has already gone by now.
    if (auto* panel = FindFirst<AdPanel>()) panel->Close();
    RunSeconds(0.1f);
    EXPECT_FALSE(ad);
    EXPECT_EQ(Time::Scale(), 1);
  }
}

// The second Load comes 0.2 s after the first, before its answer, and joins it: one loaded, one
// paid. A Load after the answer starts a new round.
TEST_F(LocalAdsTest, ABannerAskedForTwiceLoadsAndPaysOnce) {
  auto banner = TheServices().directAds->MakeBanner("unit", {}, true);
  banner->listener.loaded = [this](auto&&...) { heard += "loaded "; };
  banner->listener.paid = [this](auto&&) { heard += "paid "; };
  banner->Load();
  RunSeconds(0.2f);
  banner->Load();
  RunSeconds(1);
  EXPECT_EQ(heard, "loaded paid ");
  banner->Load();
  RunSeconds(1);
  EXPECT_EQ(heard, "loaded paid loaded paid ") << "the next one";
}

class LocalFilesTest : public WorldTest {
 protected:
  LocalFilesTest() {
    // A run that broke off may have left a folder with the same process id.
    fs::remove_all(folder);
    fs::create_directories(folder);
  }
  ~LocalFilesTest() override { fs::remove_all(folder); }
  // The process id keeps apart test runs that go on at the same time.
  const std::string folder = fs::temp_directory_path() / fmt::format("services-{}", getpid());
};

// LEVEL is 3 from the defaults until Fetch and Activate are through, then 7 from the file. OTHER
// isn't in the file and keeps its default. An object comes back as JSON text without spaces, and
// an unknown key as empty text, 0 or false.
TEST_F(LocalFilesTest, ThePlayersOwnRemoteValuesWin) {
  WriteFile(folder + "/remote.json", R"({"LEVEL": 7, "ON": true, "TEXT": "a,b", "RECORD": {"x": [1]}})");
  TheServices() = LocalServices(folder);
  auto& remote = *TheServices().remote;
  remote.SetDefaults({{"LEVEL", "3"}, {"OTHER", "0.5"}});
  EXPECT_EQ(remote.Whole("LEVEL"), 3);
  remote.Fetch(0, [&](bool ok) {
    EXPECT_TRUE(ok);
    remote.Activate([] {});
  });
  // The answer to Fetch comes in a later frame, so nothing has changed yet.
  EXPECT_EQ(remote.Whole("LEVEL"), 3);
  Steps(3);
  EXPECT_EQ(remote.Whole("LEVEL"), 7);
  EXPECT_EQ(remote.Number("OTHER"), 0.5);
  EXPECT_TRUE(remote.Flag("ON"));
  EXPECT_EQ(remote.Text("RECORD"), R"({"x":[1]})");
  EXPECT_EQ(remote.Text("UNKNOWN") + std::to_string(remote.Whole("UNKNOWN")), "0");
  EXPECT_FALSE(remote.Flag("UNKNOWN"));
}

TEST_F(LocalFilesTest, EventsAreLinesAndNameNobody) {
  TheServices() = LocalServices(folder);
  TheServices().analytics->SetUserId("secret-player");
  TheServices().analytics->SetUserProperty("user_id_prop", "secret-player");
  TheServices().analytics->Log("level_start", {{"level", 3LL}, {"value", 0.1}, {"mode", "Normal"}});
  const std::string text = ReadFile(folder + "/analytics.jsonl").value_or("");
  EXPECT_EQ(text.find("secret"), std::string::npos);
  // The event is the second line; another is written before it.
  const Json event = Json::parse(Split(text, '\n').at(1));
  EXPECT_EQ(event["event"], "level_start");
  // Compared as text, which also fixes the order of the values and the short form of 0.1.
  EXPECT_EQ(event["values"].dump(), R"({"level":3,"value":0.1,"mode":"Normal"})");
}
