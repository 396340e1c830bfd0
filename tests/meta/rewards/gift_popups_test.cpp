// Popups that give something: the full chest, the rescued ball and the chests of the Ramadan event.
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/popup_chest_reward.h"
#include "meta/rewards/popup_event_ramadan.h"
#include "meta/store/popup_unlock_skin.h"
#include "support/ads.h"
#include "support/popups.h"

struct GiftPopupsTest : PopupTest {
  // The tests count from no coins and the single skin "1", which is also the one worn.
  GiftPopupsTest() {
    MainModel::InitGameInfo(3, 0, PlayMode::Normal);
    MainModel::totalCoin = 0;
    MainModel::unlockSkins = {"1"};
    MainModel::SetCurrentSkin("1");
  }

  AskedAds* ads = AskedAds::Make();
};

TEST_F(GiftPopupsTest, AFullChestIsClaimedOnceAnOpening) {
  using Popup = PopupChestReward;
  auto plain = [](Popup* popup) { popup->ClaimOnclick(); };
  auto video = [this](Popup* popup) {
    popup->ClaimX3Onclick();
    ads->Pay();
  };
  // The plain claim comes while the video is still running, so the video's end must add nothing.
  auto both = [&](Popup* popup) {
    popup->ClaimX3Onclick();
    popup->ClaimOnclick();
    ads->Pay();
  };
  struct Row {
    std::function<void(Popup*)> claim;
    int total;
  };
  // The totals add up over the rows: 1000 for the plain claim, 3000 more for the video, and again
  // 1000 when both are tried.
  for (const auto& [claim, total] : {Row{plain, 1000}, {video, 4000}, {both, 5000}}) {
    auto* popup = Open<Popup>(PopupType::Chest);
    ASSERT_TRUE(popup);
    EXPECT_FALSE(popup->m_buttonNothank->Active());
    RunSeconds(3);
    EXPECT_TRUE(popup->m_buttonNothank->Active());
    claim(popup);
    // Must come before time runs on, as the popup is gone a second later.
    plain(popup);
    EXPECT_EQ(MainModel::totalCoin, total);
    RunSeconds(1);
    EXPECT_FALSE(popups->GetInChildren<Popup>());
  }
}

TEST_F(GiftPopupsTest, ARescuedBallIsFreeTwice) {
  // Closing the popup without taking the ball uses up a free offer too, so the third opening asks
  // for a video.
  for (bool free : {true, true, false}) {
    MainModel::levelResult->skin = 11;
    auto* popup = Open<PopupUnlockSkin>(PopupType::UnlockSkin);
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->m_skin->skin, "11");
    EXPECT_EQ(popup->m_buttonGetFree->Active(), free);
    EXPECT_EQ(popup->m_buttonGetAd->Active(), !free);
    if (free)
      popup->CloseOnclick();
    else
      popup->ButtonAdOnClick();
    // Nothing is put on yet, neither after closing nor while the video is still to be paid.
    EXPECT_EQ(MainModel::currentSkin(), "1");
    RunSeconds(1);
  }
  // The popup is destroyed while its video runs; the skin must still be given and put on when the
  // video ends.
  Destroy(popups->GetInChildren<PopupUnlockSkin>()->object);
  Steps(1);
  ads->Pay();
  EXPECT_TRUE(MainModel::IsSkinUnlock("11"));
  EXPECT_EQ(MainModel::currentSkin(), "11");
}

TEST_F(GiftPopupsTest, WithoutARescuedBallThereIsOnlyTheWayBack) {
  // The level result names no skin here, so even a direct call of the free button's handler gives
  // nothing.
  auto* popup = Open<PopupUnlockSkin>(PopupType::UnlockSkin);
  popup->ButtonFreeOnClick();
  EXPECT_EQ(MainModel::unlockSkins.size(), 1);
  popup->m_buttonNoThanks->Get<Button>()->Click();
  RunSeconds(1);
  EXPECT_FALSE(popups->GetInChildren<PopupUnlockSkin>());
}

TEST_F(GiftPopupsTest, TheEventsChestsOpenOnceEachByTheirStars) {
  MainModel::ramadanRewardChestClaimed.clear();
  MainModel::totalHeart = 0;
  // Coins, hearts, gold potions and the skin got last.
  auto owned = [] {
    return fmt::format("{} {} {} {}", MainModel::totalCoin, MainModel::totalHeart,
                       PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion), MainModel::unlockSkins.back());
  };
  struct Row {
    int levels;  // with three stars each
    const char* after;
    float bar;
  };
  // The bar is full at 30 stars: 3 levels with 3 stars each make 9, which is 0.3, and 33 stars go
  // beyond it to 1.1. The repeated last row shows that chests opened earlier don't pay again.
  for (const auto& [levels, after, bar] : {Row{2, "0 0 0 1", 0.2f},
                                           {3, "500 0 0 1", 0.3f},
                                           {7, "500 3 0 1", 0.7f},
                                           {11, "500 3 2 16", 1.1f},
                                           {11, "500 3 2 16", 1.1f}}) {
    // The earlier levels are saved again in each row without adding up, otherwise the second row
    // would show 15 stars instead of 9.
    for (int level = 0; level < levels; ++level) progress->SaveRamadanPoint(level, 3);
    auto* popup = Open<PopupEventRamadan>(PopupType::EventRamadan);
    ASSERT_TRUE(popup);
    EXPECT_FLOAT_EQ(popup->m_processImage->fill, bar);
    for (auto& chest : popup->m_chests) {
      // Two clicks on each chest, opened or not, must pay at most once.
      chest->OnClick();
      chest->OnClick();
    }
    RunSeconds(1);
    EXPECT_EQ(owned(), after);
    popup->CloseOnclick();
    RunSeconds(1);
  }
}
