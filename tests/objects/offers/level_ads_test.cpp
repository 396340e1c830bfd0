#include "objects/level_objects.h"
#include "objects/offers/object_ads_pub_scale.h"
#include "objects/offers/object_button_ads_item.h"
#include "support/ads.h"

using AdButtonTest = LevelObjectTest;

TEST_F(AdButtonTest, PopsUpNearTheBallAndItsVideoRaisesTheKeys) {
  auto* ads = AskedAds::Make();
  RaiseLog log;
  log.Watch(GameController::triggerEvent, "key");
  auto* button = Put("ad-button", {0, 0.5f})->Get<ObjectButtonAdsItem>();
  Object* picture = button->m_buttonAds;
  // Both keys must be raised by one video, in this order.
  button->m_keys = {"gate", "lift"};
  PutBall({20, 0.5f});
  RunSeconds(0.1f);
  button->Tapped();
  EXPECT_EQ(ads->Take(), "") << "far away";
  EXPECT_EQ(picture->LocalScale().x, 0);
  MoveBall({2, 0.5f});
  RunSeconds(1);
  EXPECT_EQ(picture->LocalScale().x, 1);
  // The collider's trigger flag follows the picture: on while the button is shown, off again once
  // the ball has gone.
  EXPECT_TRUE(button->m_boxCollider2D->IsTrigger());
  MoveBall({20, 0.5f});
  RunSeconds(1);
  EXPECT_EQ(picture->LocalScale().x, 0);
  EXPECT_FALSE(button->m_boxCollider2D->IsTrigger());

  MoveBall({2, 0.5f});
  button->Tapped();
  EXPECT_EQ(ads->Take(), "WATCH_AD_BUTTON_INGAME");
  // Asking for the video raises no key yet; only the payment below does.
  EXPECT_EQ(log.Take(), "");
  // A Ref turns false when its object is destroyed, so it can be checked after the button has
  // removed itself.
  Ref<Object> left = button->object;
  ads->Pay();
  EXPECT_EQ(log.Take(), "key gate 1 …\nkey lift 1 …\n");
  Steps(1);
  EXPECT_FALSE(left);
}

// Provides a fake ad service and a camera. The ad writes each call into a shared string, and a
// static pointer leads to the newest ad, because the billboard gets the only owning one.
struct BillboardTest : LevelObjectTest {
  struct Ad : NativeAd {
    Ad() { latest = this; }
    bool Loaded() const override { return true; }
    void Show() override { told += "show "; }
    void Hide() override { told += "hide "; }
    void Fetch() override { told += "fetch "; }
    void ResetFetchCondition() override { told += "refresh "; }
    static inline Ad* latest;
    static inline std::string told;
  };
  struct Ads : NativeAds {
    std::unique_ptr<NativeAd> MakeAd(Object*) override { return std::make_unique<Ad>(); }
  };
  BillboardTest() {
    TheServices().nativeAds = std::make_unique<Ads>();
    // The switch is static and outlives the test, which is why the destructor turns it off again.
    RemoteConfig::useAdsPubscale = true;
    AskedAds::Make();
    camera = NewObject("camera")->Add<Camera>()->object;
    Ad::told.clear();
  }
  ~BillboardTest() override { RemoteConfig::useAdsPubscale = false; }

  // Takes the camera far enough away to lose sight of the billboard, waits, and comes back.
  // Returns the calls made up to then and empties the record, so successive looks don't mix.
  std::string LookAgainAfter(float seconds) {
    camera->SetPosition({100, 0, 0});
    RunSeconds(seconds);
    camera->SetPosition({0, 0, 0});
    Steps(2);
    return std::exchange(Ad::told, {});
  }
  Object* camera;
};

TEST_F(BillboardTest, RefreshesWhenItIsSeenAgainLongAfterAnImpression) {
  Put("billboard", {0, 1});
  EXPECT_EQ(LookAgainAfter(40), "fetch ") << "no impression yet";
  Ad::latest->impression();
  EXPECT_EQ(LookAgainAfter(10), "");
  // With the 10 seconds from before, a little over 31 have passed since the impression. That is
  // enough for one refresh, which also uses the impression up: even 40 more seconds bring no
  // other.
  EXPECT_EQ(LookAgainAfter(21), "refresh ");
  EXPECT_EQ(LookAgainAfter(40), "") << "until the next impression";
}

TEST_F(BillboardTest, AClickFetchesOnTheReturnAndPanelsHideTheAd) {
  Put("billboard", {0, 1});
  Steps(2);
  // Drops the calls made while the billboard was set up, so that only the reaction to the click is
  // compared.
  Ad::told.clear();
  Ad::latest->clicked();
  EXPECT_TRUE(AdsManager::api->resumeFromNativeAds);
  // The app is left and resumed twice after one click. Only the first return may fetch, so the
  // click has to be forgotten by then.
  App::SetPaused(true);
  App::SetPaused(false);
  App::SetPaused(true);
  App::SetPaused(false);
  EXPECT_EQ(std::exchange(Ad::told, {}), "fetch ");
  GameController::DisableNativeAdPubScale(true);
  GameController::DisableNativeAdPubScale(false);
  EXPECT_EQ(Ad::told, "hide show ");
}

TEST_F(BillboardTest, IsAbsentWhileSwitchedOff) {
  RemoteConfig::useAdsPubscale = false;
  Object* board = Put("billboard", {0, 1});
  Steps(2);
  EXPECT_FALSE(board->Active());
  // A billboard that is switched off must not react to panels either.
  GameController::DisableNativeAdPubScale(true);
  EXPECT_EQ(Ad::told, "");
}
