#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/system_controller.h"
#include "services/ads_manager.h"
#include "services/ironsource_ads_service.h"
#include "support/game.h"
#include "support/services.h"

// The mediated service, started, with an ad of each kind loaded.
struct AdsTest : GameTest {
  AdsTest() {
    Reach(1, 5);
    MainModel::InitGameInfo(5, 1, PlayMode::Normal);
    service = NewObject("ads")->Add<IronSourceAdsService>();
    SystemVariable::firebaseReady = false;
    service->Initialize();
    Steps(260);  // the user id may take 5 s
    world.mediation->started("");
    Steps(60);
    world.LatestAd(AdKind::Interstitial)->FinishLoading();
    world.LatestAd(AdKind::Rewarded)->FinishLoading();
    RunSeconds(60);
    MainController::noticeEvent.Listen(service, [this](std::string text) { said += text + "\n"; });
  }
  std::function<void()> Says(std::string word) {
    return [this, word] { said += word + "\n"; };
  }
  std::string Said() { return std::exchange(said, {}); }

  ServiceRecorder world;
  IronSourceAdsService* service;
  std::string said;
};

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

TEST_F(AdsTest, WithoutAVideoThePlayerIsToldAtOnce) {
  world.LatestAd(AdKind::Rewarded)->ready = false;
  service->ShowVideoReward("", Says("paid"), Says("failed"), {});
  EXPECT_EQ(Said(), "No Video ads are available at the moment\nfailed\n");
}

TEST_F(AdsTest, AnInterstitialsContinuationRunsOnceInEveryCase) {
  auto* ad = world.LatestAd(AdKind::Interstitial);
  service->ShowInterstitial("INTERSTITIAL_LOSE", Says("blocked"));
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("shown"));
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("another is on screen"));
  EXPECT_EQ(Said(), "blocked\nanother is on screen\n");
  ad->listener.closed();
  EXPECT_EQ(Said(), "shown\n");
  ad->FinishLoading();
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("too soon"));
  EXPECT_EQ(Said(), "too soon\n");
  RunSeconds(61);
  service->ShowInterstitial("INTERSTITIAL_PLAY", Says("after a failure"));
  EXPECT_EQ(Said(), "");
  ad->listener.displayFailed("no surface");
  EXPECT_EQ(Said(), "after a failure\n");
}

TEST_F(AdsTest, LevelsOfTheRemoteListShowNone) {
  RemoteConfig::noInterAtLevel = {15};
  service->ShowInterstitial("INTERSTITIAL_REPLAY", Says("replay"));
  MainModel::InitGameInfo(6, 1, PlayMode::Normal);
  service->ShowInterstitial("INTERSTITIAL_WIN", Says("won the one after"));
  EXPECT_EQ(Said(), "replay\nwon the one after\n");
  RemoteConfig::noInterAtLevel = {};
}

TEST_F(AdsTest, ARequestBeforeTheStartIsAnswered) {
  auto* facade = NewObject("facade")->Add<AdsManager>();
  facade->ShowInterstitial("INTERSTITIAL_PLAY", Says("on"));
  facade->ShowVideoReward(Says("paid"), Says("failed"));
  EXPECT_EQ(Said(), "on\nNo Video ads are available at the moment\nfailed\n");
}
