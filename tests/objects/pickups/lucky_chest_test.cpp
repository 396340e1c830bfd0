/*
 * Plays the game of three chests: the ball starts it, the chests are shuffled, the ball picks one,
 * and a popup pays either that reward or, for a video, all of them. The fixture sets up the popup
 * manager, the game and a list of the chests; PickThatWith goes through the whole sequence up to
 * the popup. It depends on the order and on the waits, as a chest takes no ball before the shuffle
 * is over.
 */
#include "core/main_model.h"
#include "objects/pickups/boxes/object_lucky_chest.h"

#include "core/popups/popup_manager.h"
#include "objects/level_objects.h"
#include "play/panels/popup_lucky_chest.h"
#include "support/ads.h"

struct LuckyChestTest : LevelObjectTest {
  LuckyChestTest() {
    ads = AskedAds::Make();
    popups = Make(R"({"components": [{"class": "Rect"}, {"class": "PopupManager", "m_mask": "mask"}], "children": [
      {"name": "mask", "components": [{"class": "Rect"}, {"class": "ImageView"}]}
    ]})");
    PutBall({-9, 0.5f});
    game = Put("lucky-game", {0, 0})->Get<ObjectLuckyChest>();
    // The list keeps the order from before the shuffle, so an index stands for a reward and not
    // for a place.
    for (const auto& chest : game->m_chests) chests.push_back(chest);
  }
  // Up to the popup.
  PopupLuckyChest* PickThatWith(int reward) {
    // Coming near starts the game; the ball then leaves, so as not to be in the way of the
    // shuffle.
    MoveBall({-3, 0.5f});
    MoveBall({-9, 0.5f});
    RunSeconds(7);
    // The chest has moved by now, so its position is read here and not remembered from the start.
    MoveBall(Vec2(chests[reward]->object->Position()) + Vec2{0, 0.5f});
    GameController::MakeChoice(MainModel::currentChoice);
    RunSeconds(5);
    return FindFirst<PopupLuckyChest>();
  }

  AskedAds* ads;
  Object* popups;
  ObjectLuckyChest* game;
  std::vector<ObjectLuckyChestItem*> chests;
};

TEST_F(LuckyChestTest, AreShuffledToPlacesOfTheirOwnBeforeTheyTakeTheBall) {
  MoveBall({-3, 0.5f});
  EXPECT_TRUE(MainModel::isLuckyChestMode);
  RunSeconds(4);
  EXPECT_FALSE(MainModel::currentChoice);
  MoveBall({-9, 0.5f});
  RunSeconds(3);
  std::vector<float> places;
  for (auto* chest : chests) places.push_back(std::round(chest->object->Position().x * 10) / 10);
  // Any chest may be at any place, so the places are rounded to a tenth and sorted before they are
  // compared: there must be one chest at each of the three.
  std::ranges::sort(places);
  EXPECT_EQ(places, (std::vector<float>{-2.7f, 0, 2.7f}));
  MoveBall({0, 0.5f});
  EXPECT_TRUE(MainModel::currentChoice);
}

TEST_F(LuckyChestTest, ThePickedRewardIsPaidOnce) {
  int hearts = MainModel::totalHeart;
  chests[1]->m_knockDownCount = 3;
  auto* popup = PickThatWith(1);
  ASSERT_TRUE(popup);
  // The ball is held still while the popup is open and set free when it closes.
  EXPECT_EQ(ball->Get<Body>()->Type(), BodyType::Kinematic);
  popup->NoThanksOnClick();
  // A second click while the popup is closing must not add another 200.
  popup->NoThanksOnClick();
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 200);
  EXPECT_EQ(MainModel::leaderboardScore->coins, 200);
  EXPECT_EQ(MainModel::totalHeart, hearts);
  EXPECT_EQ(ball->Get<Body>()->Type(), BodyType::Dynamic);
  EXPECT_FALSE(MainModel::isLuckyChestMode);
}

TEST_F(LuckyChestTest, AllArePaidForAVideo) {
  int hearts = MainModel::totalHeart;
  auto* popup = PickThatWith(2);
  ASSERT_TRUE(popup);
  popup->ClaimAllOnClick();
  EXPECT_EQ(ads->Take(), "WATCH_AD_INGAME_LUCKY_GET_ALL");
  ads->Pay();
  RunSeconds(0.4f);
  EXPECT_EQ(MainModel::totalHeart, hearts + 1) << "the picked one first";
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 0);
  RunSeconds(2);
  // The 200 of chest 1 and 100 from chest 0 make 300. They come after the heart of the picked
  // chest, which is why there were no coins yet at 0.4 seconds.
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 300);
}
