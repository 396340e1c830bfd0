/*
 * Plays the treasure room popup through its own chest buttons and compares what it shows with what
 * lands in MainModel and the store. The fixture loads a tiny skin catalogue, so the prizes can be
 * named in advance. Enter sets the keys before the room opens, OpenChest clicks without letting
 * time pass, and Leave closes the room and lets that finish. The model, remote config and saved
 * counters are static, so tests set the values they depend on before they enter.
 */
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/data_key.h"
#include "meta/rewards/popup_treasure.h"
#include "meta/rewards/popup_treasure_item.h"
#include "meta/rewards/treasure_skin_progress.h"
#include "meta/store/popup_claim_skin.h"
#include "support/ads.h"
#include "support/popups.h"

struct TreasureTest : PopupTest {
  TreasureTest() {
    // With a single premium skin the best prize must be "5". The treasure skins are given in
    // listed order, "13" and then "12".
    MainModel::LoadConfig(R"({"premium_skins": [{"skin": "5"}], "treasure_skins": [{"skin": "13"}, {"skin": "12"}]})");
    MainModel::unlockSkins = {"1"};
    MainModel::secretTreasurePopupCount = 0;
  }
  // One test raises this static setting to 100, which would hold the best prize back in the tests
  // after it.
  ~TreasureTest() override { RemoteConfig::startBestPrize9Chest = 3; }

  PopupTreasure* Enter(int keys) {
    MainModel::keyQuantity = keys;
    auto* room = Open<PopupTreasure>(PopupType::Treasure);
    RunSeconds(1.5f);
    return room;
  }
  static void OpenChest(PopupTreasure* room, int chest) { room->m_objectItems[chest]->Get<Button>()->Click(); }
  static bool Owns(const std::string& skin) { return MainModel::IsSkinUnlock(skin); }
  void Leave(PopupTreasure* room) {
    room->CloseOnclick();
    RunSeconds(1);
  }

  AskedAds* ads = AskedAds::Make();
};

TEST_F(TreasureTest, EachKeyOpensAChestThatPaysWhatItShows) {
  auto* room = Enter(9);
  // Cleared after entering, so that the totals at the end can equal the sum of the amounts shown.
  MainModel::totalCoin = MainModel::totalHeart = 0;
  int coins = 0, hearts = 0;
  for (int chest = 0; chest < 9; ++chest) {
    EXPECT_FALSE(chest == 2 && Owns("5")) << "not in the first two";
    OpenChest(room, chest);
    // The second click hits an open chest and must not take a key: after chest 0 there are 8 left,
    // not 7.
    OpenChest(room, chest);
    EXPECT_EQ(MainModel::keyQuantity, 8 - chest);
    RunSeconds(1.5f);
    PopupTreasureItem* item = room->m_objectItems[chest];
    EXPECT_TRUE(item->m_gift->Active());
    const int amount = std::atoi(item->m_text->text.c_str());
    // The icon tells the currency: sprite 2 stands for coins, 0 and 1 for hearts.
    if (item->m_giftIcon->image == room->m_spriteGifts[2]) coins += amount;
    for (int heart : {0, 1})
      if (item->m_giftIcon->image == room->m_spriteGifts[heart]) hearts += amount;
  }
  EXPECT_TRUE(Owns("5"));
  EXPECT_GT(coins + hearts, 0);
  EXPECT_EQ(MainModel::totalCoin, coins);
  EXPECT_EQ(MainModel::totalHeart, hearts);
}

TEST_F(TreasureTest, TheBestPrizeComesAtLastHoweverLateItMay) {
  // Beyond the nine chests there are, so the prize has to come from the last one.
  RemoteConfig::startBestPrize9Chest = 100;
  auto* room = Enter(9);
  for (int chest = 0; chest < 9; ++chest) {
    EXPECT_FALSE(Owns("5"));
    OpenChest(room, chest);
  }
  EXPECT_TRUE(Owns("5"));
}

TEST_F(TreasureTest, TwoVideosGiveMoreKeysFromTheSecondVisitOn) {
  auto* room = Enter(0);
  EXPECT_FALSE(room->m_buttonGet->Active());
  RunSeconds(3);
  EXPECT_TRUE(room->m_buttonBack->Active());
  Leave(room);

  room = Enter(0);
  for (int keys : {3, 4}) {
    EXPECT_TRUE(room->m_buttonGet->Active());
    room->GetKeyOnclick();
    EXPECT_EQ(ads->Take(), "WATCH_AD_TREASURE_KEY");
    ads->Pay();
    EXPECT_EQ(MainModel::keyQuantity, keys);
    EXPECT_FALSE(room->m_buttonBack->Active());
    // Three keys open chests 0 to 2. On the second round those clicks are free, and the four new
    // keys open 3 to 6.
    for (int chest = 0; chest < 9 && MainModel::keyQuantity > 0; ++chest) OpenChest(room, chest);
  }
  EXPECT_FALSE(room->m_buttonGet->Active());
  // Chest 8 is still shut, but without a key the count must stay at 0 and not go below.
  OpenChest(room, 8);
  EXPECT_EQ(MainModel::keyQuantity, 0);
  RunSeconds(3.1f);
  EXPECT_TRUE(room->m_buttonBack->Active());
}

TEST_F(TreasureTest, TheTwentiethChestGivesTheNextSpecialSkinOnce) {
  // The first click makes 19, the second 20, which gives the skin and sets the count back to 0.
  Store::SetInt(DataKey::TREASURE_CHEST_OPENED, 18);
  auto* room = Enter(3);
  OpenChest(room, 0);
  EXPECT_FALSE(Owns("13"));
  OpenChest(room, 1);
  EXPECT_TRUE(Owns("13"));
  Leave(room);  // before anything of it was shown
  EXPECT_EQ(Store::GetInt(DataKey::TREASURE_SPECIAL_SKIN_CLAIMED), 1);
  EXPECT_EQ(Store::GetInt(DataKey::TREASURE_CHEST_OPENED), 0);

  Store::SetInt(DataKey::TREASURE_CHEST_OPENED, 19);
  room = Enter(1);
  OpenChest(room, 0);
  RunSeconds(6);
  auto* panel = room->object->GetInChildren<PopupClaimSkin>();
  ASSERT_TRUE(panel);
  EXPECT_EQ(panel->m_skin->skin, "12");
  RunSeconds(2);
  EXPECT_TRUE(panel->m_buttonContinue->Active());
  panel->ContinueOnClick();
  RunSeconds(1);
  EXPECT_FALSE(room->m_specialProcess->object->Active()) << "all are given";
  EXPECT_EQ(std::ranges::count(MainModel::unlockSkins, "12"), 1);
}
