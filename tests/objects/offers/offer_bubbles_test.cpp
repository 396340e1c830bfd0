/*
 * Checks the bubbles that offer rewards or skins, either free or for a video. A test puts a bubble
 * at the origin, lets the ball touch it and, if a video is asked for, pays through the fake ad
 * service. What follows is read from the event log and from MainModel. Some effects are booked at
 * the payment and others only after an animation, so it matters whether a check stands before or
 * after the RunSeconds that follows.
 */
#include "core/main_model.h"
#include "objects/level_objects.h"
#include "objects/offers/object_ads.h"
#include "objects/offers/object_ads_skin.h"
#include "support/ads.h"

struct OfferBubbleTest : LevelObjectTest {
  OfferBubbleTest() {
    ads = AskedAds::Make();
    // The ball waits out of reach of the origin, where the bubbles are put.
    PutBall({-9, 0});
  }
  template <class Bubble>
  Bubble* Put(const char* address, bool isFree) {
    // The helper hides the inherited Put of the same name, hence the qualified call.
    auto* bubble = LevelObjectTest::Put(address, {0, 0})->Get<Bubble>();
    bubble->m_isFree = isFree;
    return bubble;
  }
  // Goes in and out again, so that the next call makes a new contact.
  void Touch() {
    MoveBall({0, 0});
    MoveBall({-9, 0});
  }
  bool Shown(const Component* bubble, const char* child) { return bubble->object->Find(child)->Active(); }

  AskedAds* ads;
};

TEST_F(OfferBubbleTest, EachRewardHasItsLabelVideoAndEffect) {
  using Type = RewardBubble::Type;
  struct Row {
    Type type;
    int quantity;
    std::string label, placement, raised;
  };
  // Coins are labelled at five times their quantity: 3 gives "+15". The event and the totals at
  // the end still use the plain 3.
  const Row rows[] = {
      {Type::Heart, 2, "+2", "WATCH_AD_INGAME_LIVE", "heart 2 some\n"},
      {Type::Coin, 3, "+15", "WATCH_AD_INGAME_COIN", "coin 3 some\n"},
      {Type::Coin, 0, "", "WATCH_AD_INGAME_COIN", "coin 0 some\n"},
      {Type::Magnet, 1, "", "WATCH_AD_INGAME_MAGNET", "magnet\n"},
      {Type::Magnet, 2, "+2", "WATCH_AD_INGAME_MAGNET", "magnet\n"},
      {Type::Teleport, 1, "", "WATCH_AD_INGAME_COIN_TELEPORT", "teleport …\n"},
  };
  RaiseLog log;
  log.Watch(GameController::updateHeartEvent, "heart");
  log.Watch(GameController::getCoinAdsEvent, "coin");
  log.Watch(GameController::activeMagnetEvent, "magnet");
  log.Watch(GameController::teleportEvent, "teleport");
  for (const Row& row : rows) {
    // Hearts are brought to 0 for each row, so the total after the payment is exactly what the
    // bubble gave.
    MainModel::UpdateHeart(-MainModel::totalHeart);
    Ref<ObjectAdsPath> bubble = Put<ObjectAdsPath>("flying-reward-bubble", false);
    bubble->m_spriteType = row.type;
    bubble->m_quantity = row.quantity;
    Touch();
    EXPECT_EQ(bubble->m_text->text, row.label);
    EXPECT_TRUE(Shown(bubble, "video") && Shown(bubble, "token"));
    EXPECT_EQ(ads->Take(), row.placement);
    // No video was watched after the first touch, so the offer must still stand.
    Touch();
    EXPECT_EQ(ads->Take(), row.placement) << "asks again";
    EXPECT_EQ(log.Take(), "");
    const int tokens = MainModel::totalAdsToken;
    ads->Pay();
    // The token and the hearts are booked at the moment of payment, before the bubble's animation.
    // The event follows within the next second and must not book the token again.
    EXPECT_EQ(MainModel::totalAdsToken, tokens + 1) << "whoever leaves now has it";
    EXPECT_EQ(MainModel::totalHeart, row.type == Type::Heart ? 2 : 0) << "and the hearts";
    RunSeconds(1);
    EXPECT_EQ(MainModel::totalAdsToken, tokens + 1);
    EXPECT_EQ(log.Take(), row.raised);
    EXPECT_FALSE(bubble);
  }
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 3);
  EXPECT_EQ(MainModel::leaderboardScore->coins, 3);
}

TEST_F(OfferBubbleTest, AFreeOneOpensAtATouch) {
  for (bool isFree : {true, false}) {
    Ref<ObjectAds> bubble = Put<ObjectAds>("reward-bubble", isFree);
    Steps(1);
    EXPECT_EQ(Shown(bubble, "token"), !isFree);
    EXPECT_EQ(Shown(bubble, "video"), !isFree);
    EXPECT_EQ(bubble->m_background->ClipOn(0), isFree ? "Free-form" : "Try-form");
    Touch();
    // A free bubble is used up by the touch; the other one stays and waits for its video.
    EXPECT_EQ(!bubble, isFree);
  }
}

TEST_F(OfferBubbleTest, FliesOnEachTimeTheBallComesNear) {
  Ref<ObjectAdsSkinPath> bubble = Put<ObjectAdsSkinPath>("flying-skin-bubble", false);
  bubble->m_path = {{10, 0, 0}, {30, 0, 0}};
  // Replaces the second point, so the bubble flies from 0 to 10 and then to 18, not to 30.
  bubble->UpdatePath({18, 0, 0}, 1);
  for (float x : {0, 10, 18}) {
    // The ball stops 2.5 short of the bubble, which is near enough to send it on. At 18 the path
    // is finished, so there is no flight and no camera.
    MoveBall({x - 2.5f, 0});
    RunSeconds(1.3f);
    EXPECT_EQ(Shown(bubble, "camera"), x < 18);
    EXPECT_TRUE(x == 18 || bubble->m_virtualCam->Position().x < x + 4) << "the ball is still in the picture";
    // The ball leaves in the middle of the second flight. The camera must let go of the flight at
    // once, while the bubble still completes its way to 18.
    if (x == 10) MoveBall({-9, 0});
    RunSeconds(0.1f);
    EXPECT_EQ(Shown(bubble, "camera"), x == 0) << "a ball that has gone on is looked at, not the flight";
    RunSeconds(1.8f);
    EXPECT_EQ(bubble->object->Position().x, x == 0 ? 10 : 18);
    EXPECT_FALSE(Shown(bubble, "camera"));
  }
}

TEST_F(OfferBubbleTest, SkinsArePutOnForGoodOrForThisLevel) {
  RaiseLog log;
  log.Watch(MainController::changeSkinEvent, "skin");
  log.Watch(GameController::resumePlayerEvent, "resume");
  auto* bubble = Put<ObjectAdsSkin>("skin-bubble", false);
  bubble->m_skin = 12;
  Touch();
  EXPECT_EQ(bubble->m_spine->skin, "12");
  EXPECT_EQ(ads->Take(), "WATCH_AD_INGAME_TRY_SKIN");
  ads->Pay();
  // The player is resumed at the payment, but the skin changes only after the animation.
  EXPECT_EQ(log.Take(), "resume\n");
  RunSeconds(1);
  EXPECT_EQ(log.Take(), "skin 1 12\n");
  EXPECT_EQ(MainModel::currentSkin(), "12");

  Put<ObjectAdsKeepSkin>("keep-skin-bubble", true)->m_skin = 7;
  Touch();
  // The event names the old skin and the new one. The ball now looks like 7 while the current skin
  // remains 12; the 7 is only noted in the level result as one that may be kept.
  EXPECT_EQ(log.Take(), "skin 12 7\n");
  EXPECT_EQ(MainModel::currentSkin(), "12");
  EXPECT_EQ(MainModel::levelResult->keepableSkin, 7);
}

TEST_F(OfferBubbleTest, TheRandomOneHoldsASkinThatIsntOwnedYet) {
  MainModel::unlockSkins = {"1", "5"};
  Put<ObjectAdsSkinRandom>("random-skin-bubble", true);
  Touch();
  EXPECT_EQ(MainModel::currentSkin(), "7");
  // With 7 owned as well, the bubble has no skin left to offer and removes itself without being
  // touched.
  MainModel::unlockSkins = {"1", "5", "7"};
  Ref<ObjectAdsSkinRandom> none = Put<ObjectAdsSkinRandom>("random-skin-bubble", true);
  Steps(2);
  EXPECT_FALSE(none);
}
