/*
 * Checks what TrackingManager sends for the game's events. Events queue until the services are
 * ready and then leave one a frame, so a test makes its calls, steps frames and searches the
 * recorded notes.
 */
#include "core/main_model.h"
#include "core/start/game_asset_manager.h"
#include "core/start/system_controller.h"
#include "services/analytics/tracking_manager.h"
#include "support/game.h"
#include "support/services.h"

struct TrackingTest : GameTest {
  // Three frames let events from the start leave, and Take drops them.
  TrackingTest() {
    SystemVariable::firebaseReady = true;
    GameAssetManager::loadComplete = false;
    Steps(3);
    world.Take();
  }
  std::string Sent(int frames = 1) {
    Steps(frames);
    return world.Take();
  }
  ServiceRecorder world;
};

TEST_F(TrackingTest, EventsWaitForTheServicesAndLeaveOneAFrame) {
  SystemVariable::firebaseReady = false;
  TrackingManager::Impression("A");
  TrackingManager::Impression("B");
  EXPECT_EQ(Sent(5), "");
  SystemVariable::firebaseReady = true;
  // The two are initialised from left to right, so first holds the earlier frame.
  std::string first = Sent(), second = Sent();
  EXPECT_NE(first.find('A'), first.npos);
  EXPECT_EQ(first.find('B'), first.npos);
  EXPECT_NE(second.find('B'), second.npos);

  TakeLog();
  TrackingManager::TrackingEditorLog("C", {{"level", "3"}});
  EXPECT_NE(TakeLog().find("Tracking: C\nParameters:\nlevel: 3"), std::string::npos);
  // The editor's log goes to the log alone, and no service gets it.
  EXPECT_EQ(Sent(), "");
}

// The first reason stays: SetFailReasonIfNone doesn't replace it and an empty one doesn't erase
// it. Once the attempt has ended, a later fail sends nothing.
TEST_F(TrackingTest, AnAttemptEndsOnce) {
  MainModel::InitGameInfo(0, 0, PlayMode::Normal);
  TrackingManager::TrackLevelStart();
  TrackingManager::SetFailReason("out_of_heart");
  TrackingManager::SetFailReasonIfNone("quit");
  TrackingManager::SetFailReason("");
  TrackingManager::TrackLevelEnd(false);
  TrackingManager::TrackLevelEnd(true);
  TrackingManager::TrackLevelFail();
  std::string sent = Sent(10);
  EXPECT_NE(sent.find("out_of_heart"), sent.npos);
  auto end = sent.find("level_end");
  EXPECT_NE(end, sent.npos);
  EXPECT_EQ(sent.find("level_fail"), sent.npos);
}

// 250'000 are millionths, so 0.25; with 0.5 this makes 0.75, and the negative revenue isn't
// counted.
TEST_F(TrackingTest, RevenueAddsUpOnTheDevice) {
  TrackingManager::LogAdRevenueSdk({.adFormat = "INTER", .revenue = 0.5});
  TrackingManager::LogAdRevenueSdk({.adFormat = "Custom", .revenue = -3});
  TrackingManager::AppOpenAdRevenue({250'000, "USD", "exact"}, "unit");
  EXPECT_FLOAT_EQ(Store::GetFloat("lifetime_ad_revenue"), 0.75f);
  EXPECT_EQ(TrackingManager::MapAdFormat("Rewarded_Video"), "rewarded_video");
  EXPECT_EQ(TrackingManager::MapAdFormat("Custom"), "custom");
}
