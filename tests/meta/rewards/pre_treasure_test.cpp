/*
 * Checks the treasure popup, whose chest pays several rewards at once, and the small popup that
 * tells where the key is. The fixture sets up one treasure and marks it as available in the static
 * model. The tests open the popup, tap, let time pass or close it early, and compare the
 * possessions, both in memory and as read back from the save.
 */
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "meta/rewards/popup_claim_pre_treasure.h"
#include "meta/rewards/popup_pre_treasure_infor.h"
#include "support/popups.h"

struct PreTreasureTest : PopupTest {
  PreTreasureTest() {
    // The chest looks like skin 2 and holds three rewards; for a skin the number is its id and not
    // an amount. The last two numbers are the treasure's level and that of its key.
    progress->preTreasureConfig.m_configs = {
        {2, {{RewardType::Coin, 500}, {RewardType::Heart, 1}, {RewardType::Skin, 13}}, 3, 5}};
    progress->preTreasureConfig.UpdatePreTreasureID();
    MainModel::availablePreTreasureLevel = 3;
    MainModel::totalCoin = MainModel::totalHeart = 0;
    MainModel::unlockSkins = {"1"};
  }
  // -1 means that no treasure is waiting.
  ~PreTreasureTest() override { MainModel::availablePreTreasureLevel = -1; }

  static std::string Owned() {
    return fmt::format("{} {} {}", MainModel::totalCoin, MainModel::totalHeart, Join(MainModel::unlockSkins, ","));
  }
  auto* OpenPopup() { return Open<PopupClaimPreTreasure>(PopupType::ClaimPreTreasure); }
};

TEST_F(PreTreasureTest, ATapOpensTheChestWhichPaysAndCloses) {
  auto* popup = OpenPopup();
  EXPECT_EQ(popup->m_chestSpine->skin, "2");
  EXPECT_EQ(Owned(), "0 0 1");
  popup->OpenChest();
  popup->OpenChest();
  // Four seconds after the tap the chest is still opening and has paid nothing; after nine it has.
  RunSeconds(4);
  EXPECT_EQ(Owned(), "0 0 1");
  RunSeconds(5);
  EXPECT_EQ(Owned(), "500 1 1,13");
  EXPECT_FALSE(OpenPopup()) << "it is claimed";
  EXPECT_EQ(Owned(), "500 1 1,13");
}

TEST_F(PreTreasureTest, EndedInTheMiddleItPaysAllTheSame) {
  for (bool tapped : {false, true}) {
    // Paying clears the treasure, so the second round has to make it available again.
    MainModel::availablePreTreasureLevel = 3;
    MainModel::totalCoin = 0;
    auto* popup = OpenPopup();
    if (tapped) popup->OpenChest();
    RunSeconds(1);
    // Closed after a second, with or without a tap, the popup must still pay, and just once.
    MainController::ClosePopup(PopupType::ClaimPreTreasure);
    RunSeconds(9);
    EXPECT_EQ(MainModel::totalCoin, 500) << tapped;
  }
}

TEST_F(PreTreasureTest, TheSaveHoldsTheTreasureOrItsRewards) {
  MainModel::SaveAllInfo();
  auto saved = [] {
    // Loads the save over the model, so the text shows what a restarted game would find.
    MainModel::LoadUserInfo();
    return fmt::format("{}, {}", MainModel::availablePreTreasureLevel, Owned());
  };
  auto* popup = OpenPopup();
  EXPECT_EQ(saved(), "3, 0 0 1");
  popup->OpenChest();
  RunSeconds(4);
  EXPECT_EQ(saved(), "3, 0 0 1");
  RunSeconds(5);
  // The treasure goes and its rewards come together: at no checked moment does the save hold both
  // or neither.
  EXPECT_EQ(saved(), "-1, 500 1 1,13");
}

TEST_F(PreTreasureTest, TheChestOnTheHomeScreenTellsWhereItsKeyLies) {
  auto* popup = Open<PopupPreTreasureInfor>(PopupType::PreTreasureInfor);
  EXPECT_EQ(popup->m_text->text, "Key at level 5");
  popup->CloseOnclick();
  RunSeconds(1);
  EXPECT_FALSE(popups->GetInChildren<PopupPreTreasureInfor>());
}
