/*
 * Drives the ad services with faked networks: a test asks for a video or an interstitial, fires
 * the listener calls that a network would make, and compares the text that the callbacks have
 * collected. The fixture first walks through the whole start, from consent to loaded ads, as the
 * requests depend on it. A TEST_P runs once for each of the two service classes, a TEST_F with
 * IronSourceAdsService alone. Many answers come some frames after their cause, so the seconds that
 * a test lets pass are part of what it checks.
 */
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/start/system_controller.h"
#include "services/ads/ads_manager.h"
#include "services/ads/ads_service.h"
#include "services/ads/app_open_ad_manager.h"
#include "support/game.h"
#include "support/services.h"

// A service that has started, with an ad of each kind loaded.
struct AdsTest : GameTest {
  explicit AdsTest(const char* name = "IronSourceAdsService") {
    Reach(1, 5);
    MainModel::InitGameInfo(5, 1, PlayMode::Normal);
    SystemVariable::firebaseReady = false;
    RemoteConfig::showAppOpen = true;
    NewObject("app-open")->Add<AppOpenAdManager>()->OnInit();
    // The fakes store these callbacks only when the game asks for consent and for the start, so
    // the order here has to follow the game's; calling one that is still empty would throw.
    world.consent->refreshed("");
    world.consent->dismissed("");
    world.directAds->started();
    service =
        Make(R"({"name": "ads", "components": [{"class": ")" + std::string(name) + R"("}]})")->Get<IAdsServicce>();
    service->Initialize();
    Steps(260);  // the user id may take 5 s
    // Stays empty with a service that never starts the mediation.
    if (world.mediation->started) world.mediation->started("");
    Steps(160);
    // Both ads must have been made by now, as LatestAd gives null otherwise.
    world.LatestAd(AdKind::Interstitial)->FinishLoading();
    world.LatestAd(AdKind::Rewarded)->FinishLoading();
    RunSeconds(60);
    // Notices to the player go into the same text as the callbacks, so a test sees their order
    // too.
    MainController::noticeEvent.Listen(service, [this](std::string text) { said += text + "\n"; });
    // Drops what the start has noted; a test then reads only its own calls.
    world.Take();
  }
  // These values are static and would reach the next test: the constructor or single tests below
  // change them.
  ~AdsTest() override {
    RemoteConfig::showAppOpen = RemoteConfig::reloadInter = false;
    RemoteConfig::noInterAtLevel = {};
  }
  // A callback that runs twice leaves two lines, so comparing the text also proves how often it
  // ran.
  std::function<void()> Says(std::string word) {
    return [this, word] { said += word + "\n"; };
  }
  std::string Said() { return std::exchange(said, {}); }

  // Built after GameTest but before the constructor's body, so the fakes are in place when the
  // first object there asks for a service.
  ServiceRecorder world;
  IAdsServicce* service;
  std::string said;
};

struct BothServicesTest : AdsTest, testing::WithParamInterface<const char*> {
  BothServicesTest() : AdsTest(GetParam()) {}
};
// The generator puts the class name into the test's name; by default gtest would only number the
// two.
INSTANTIATE_TEST_SUITE_P(, BothServicesTest, testing::Values("IronSourceAdsService", "AdmobAdsService"),
                         [](auto& info) { return std::string(info.param); });

TEST_P(BothServicesTest, AVideoPaysOrFails) {
  for (bool watched : {true, false}) {
    auto* ad = world.LatestAd(AdKind::Rewarded);
    service->ShowVideoReward("WATCH_AD_REVIVE", Says("paid"), Says("failed"), {});
    if (watched) ad->listener.rewarded();
    ad->listener.closed();
    RunSeconds(0.5f);
    EXPECT_EQ(Said(), watched ? "paid\n" : "failed\n");
    // Showing has used the ad up; the second pass needs it ready again.
    ad->FinishLoading();
  }
}

// Both are open at once. The video was asked for first but closes last, so a single shared
// callback would give the wrong word.
TEST_P(BothServicesTest, AnInterstitialAndAVideoKeepTheirOwnAnswers) {
  auto *interstitial = world.LatestAd(AdKind::Interstitial), *video = world.LatestAd(AdKind::Rewarded);
  service->ShowVideoReward("WATCH_AD_REVIVE", Says("paid"), Says("failed"), {});
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("on"));
  interstitial->listener.closed();
  RunSeconds(0.5f);
  EXPECT_EQ(Said(), "on\n");
  video->listener.closed();
  RunSeconds(0.5f);
  EXPECT_EQ(Said(), "failed\n");
}

// The second request of each pass comes while a load is still open and must not add another, so
// the count is 1, not 2. A failure ends that load, and the next pass may ask again. After three
// failures, the 6 s bring one retry, not three.
TEST_P(BothServicesTest, ALoadIsAskedForOnceHoweverOftenItFailed) {
  auto* ad = world.LatestAd(AdKind::Interstitial);
  RemoteConfig::reloadInter = true;
  ad->ready = false;
  world.Take();
  // Take empties the notes, so each count covers only the time since the last one.
  auto loads = [this] {
    int count = 0;
    for (auto& line : Split(world.Take(), '\n')) count += line == "load Interstitial";
    return count;
  };
  for (int i = 0; i < 3; ++i) {
    service->ShowInterstitial("INTERSTITIAL_PLAY", Says("on"));
    service->ShowInterstitial("INTERSTITIAL_PLAY", Says("on"));
    EXPECT_EQ(loads(), 1);
    ad->listener.loadFailed("no fill");
  }
  RunSeconds(6);
  EXPECT_EQ(loads(), 1);
}

// The failure plans a retry, but the ad is loaded and on screen by the time it is due.
TEST_P(BothServicesTest, ARetryThatIsLeftOverReplacesNothing) {
  auto* ad = world.LatestAd(AdKind::Interstitial);
  ad->listener.loadFailed("no fill");
  ad->FinishLoading();
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("after the ad"));
  RunSeconds(6);
  // Stops the test here if it fails, as ad would dangle once the service had replaced it.
  ASSERT_EQ(world.LatestAd(AdKind::Interstitial), ad);
  ad->listener.closed();
  Steps(2);
  EXPECT_EQ(Said(), "after the ad\n");
}

// A reward may come shortly after the closing: 0.04 s later it still pays, 0.3 s later the failure
// has been told and the reward is ignored. The last half second of each row gives a wrong second
// answer time to show up.
TEST_F(AdsTest, AVideoPaysOrFailsButNeverBoth) {
  struct Row {
    const char* what;
    bool rewardBefore, rewardAfter;
    float between;
    const char* expected;
  };
  for (auto& row : std::vector<Row>{{"rewarded, then closed", true, false, 0, "paid\n"},
                                    {"closed, then rewarded at once", false, true, 0.04f, "paid\n"},
                                    {"rewarded too late", false, true, 0.3f, "failed\n"},
                                    {"closed early", false, false, 0, "failed\n"}}) {
    auto* ad = world.LatestAd(AdKind::Rewarded);
    service->ShowVideoReward("WATCH_AD_REVIVE", Says("paid"), Says("failed"), {});
    ad->listener.displayed();
    if (row.rewardBefore) ad->listener.rewarded();
    ad->listener.closed();
    RunSeconds(row.between);
    if (row.rewardAfter) ad->listener.rewarded();
    RunSeconds(0.5f);
    EXPECT_EQ(Said(), row.expected) << row.what;
    ad->FinishLoading();
  }
}

// The first video is still waiting for a late reward when the second is asked for. That request
// has to settle the first one, or the next reward could be taken for it.
TEST_F(AdsTest, AnEarlyClosedVideoIsAnsweredBeforeTheNextOne) {
  auto* ad = world.LatestAd(AdKind::Rewarded);
  service->ShowVideoReward("", Says("first paid"), Says("first failed"), {});
  ad->listener.closed();
  ad->FinishLoading();
  service->ShowVideoReward("", Says("second paid"), Says("second failed"), {});
  EXPECT_EQ(Said(), "first failed\n");
  // Outlasts the wait of the first video, which must not fail the second.
  RunSeconds(1);
  ad->listener.rewarded();
  EXPECT_EQ(Said(), "second paid\n");
}

// No frame passes before the check: notice and failure both come within the call, in this order.
TEST_P(BothServicesTest, WithoutAVideoThePlayerIsToldAtOnce) {
  world.LatestAd(AdKind::Rewarded)->ready = false;
  service->ShowVideoReward("", Says("paid"), Says("failed"), {});
  EXPECT_EQ(Said(), "No Video ads are available at the moment\nfailed\n");
}

// Goes through a closed ad, a request while another is on screen, one too soon after the last, and
// a failed display. The two refusals continue within the call, the other two within two frames of
// the ad's answer.
TEST_P(BothServicesTest, AnInterstitialsContinuationRunsOnceInEveryCase) {
  auto* ad = world.LatestAd(AdKind::Interstitial);
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("shown"));
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("another is on screen"));
  EXPECT_EQ(Said(), "another is on screen\n");
  ad->listener.closed();
  Steps(2);
  EXPECT_EQ(Said(), "shown\n");
  ad->FinishLoading();
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("too soon"));
  EXPECT_EQ(Said(), "too soon\n");
  RunSeconds(61);
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("after a failure"));
  EXPECT_EQ(Said(), "");
  ad->listener.displayFailed("no surface");
  Steps(2);
  EXPECT_EQ(Said(), "after a failure\n");
}

TEST_F(AdsTest, SomePlacementsAndLevelsShowNone) {
  service->ShowInterstitial("INTERSTITIAL_LOSE", Says("blocked"));
  // The fixture's level: the 10 levels of the first world plus 5. After a win the game already
  // stands one further, at 6, yet the level just won still counts.
  RemoteConfig::noInterAtLevel = {15};
  service->ShowInterstitial("INTERSTITIAL_REPLAY", Says("replay"));
  MainModel::InitGameInfo(6, 1, PlayMode::Normal);
  service->ShowInterstitial("INTERSTITIAL_WIN", Says("won the one after"));
  EXPECT_EQ(Said(), "blocked\nreplay\nwon the one after\n");
}

// OnInit hasn't been called on this manager, so it has to answer by itself.
TEST_F(AdsTest, ARequestBeforeTheStartIsAnswered) {
  auto* facade = NewObject("facade")->Add<AdsManager>();
  facade->ShowInterstitial("INTERSTITIAL_PLAY", Says("on"));
  facade->ShowVideoReward(Says("paid"), Says("failed"));
  EXPECT_EQ(Said(), "on\nNo Video ads are available at the moment\nfailed\n");
}
