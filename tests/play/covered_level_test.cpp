// What a popup hides waits for the player, or the hero would be lost unseen.
#include "meta/store/popup_store_booster.h"
#include "support/level_play.h"

using CoveredLevelTest = LevelPlay;

TEST_F(CoveredLevelTest, TheHeroWaitsBehindTheSellersShop) {
  constexpr float kBesideSeller = 142, kBrakingWay = 2;
  const Player right = [] { return Keys{1}; };
  const Condition shopIsOpen = [] { return bool(FindFirst<PopupStoreBooster>()); };
  Open("w2-2");
  ball->SetPosition({kBesideSeller, 12.5f});
  ASSERT_TRUE(Play(right, shopIsOpen, 5));
  const float place = ball->Position().x;
  const Condition hasLeft = [&] { return std::abs(ball->Position().x - place) > kBrakingWay; };
  EXPECT_FALSE(Play(right, hasLeft, 2));
  GameController::ReleaseInput();  // as a video does
  EXPECT_FALSE(Play(right, hasLeft, 2));
  FindFirst<PopupStoreBooster>()->BackOnClick();
  EXPECT_TRUE(Play(right, hasLeft, 2));
}
