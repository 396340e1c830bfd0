#include "core/popups/popup_manager.h"
#include "support/game.h"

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
