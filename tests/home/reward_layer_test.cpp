/*
 * Follows the layer for rewards that the home screen puts just above the popups and takes away
 * again when it is destroyed.
 */
#include "core/main_controller.h"
#include "core/popups/popup_manager.h"
#include "support/game.h"
#include "support/popups.h"

using RewardLayerTest = GameTest;

TEST_F(RewardLayerTest, RewardsShowAbovePopupsWhileTheHomeScreenIsThere) {
  Instantiate(Load<Template>("main").Shared());
  Object* home = Instantiate(Load<Template>("home").Shared());
  Steps(2);
  Object* popups = PopupManager::Instance->object;
  Object* above = popups->Parent()->Child(popups->SiblingIndex() + 1);
  EXPECT_EQ(above->name, "rewards");
  Destroy(home);
  Steps(2);
  EXPECT_FALSE(popups->Parent()->Find("rewards"));
}

struct RewardFlightTest : PopupTest {};

TEST_F(RewardFlightTest, CoinsOnTheirWayGoWithTheHomeScreen) {
  // Seven frame counts in a row cover each phase of the five-frame rhythm, so the home screen also
  // goes away right as a coin takes off.
  for (int frames = 25; frames < 32; ++frames) {  // one more coin takes off every five
    Object* home = Instantiate(Load<Template>("home").Shared());
    Steps(2);
    MainController::BonusCoin(100);
    Steps(frames);
    TakeLog();
    Destroy(home);
    RunSeconds(1);
    EXPECT_EQ(TakeLog(), "") << frames;
  }
}
