// Popups that give something: the full chest and the rescued ball.
#include "core/main_controller.h"
#include "core/popups/popup_manager.h"
#include "core/popups/popup_type.h"
#include "meta/popup_chest_reward.h"
#include "meta/popup_unlock_skin.h"
#include "support/ads.h"
#include "support/game.h"

// Builds a bare popup manager and starts from no coins and one owned skin, so that each gift shows
// up in the totals.
struct GiftPopupsTest : GameTest {
  GiftPopupsTest() {
    canvas->Add<Canvas>();
    popups = Make(R"({
      "components": [{"class": "Rect"}, {"class": "PopupManager", "m_mask": "mask"}],
      "children": [{"name": "mask", "components": [{"class": "Rect"}, {"class": "ImageView"}]}]
    })",
                  canvas);
    MainModel::InitGameInfo(3, 0, PlayMode::Normal);
    MainModel::totalCoin = 0;
    MainModel::unlockSkins = {"1"};
    MainModel::SetCurrentSkin("1");
  }

  // Waits until the popup has appeared. The result is null if it didn't, so callers assert it
  // before use.
  template <class Popup>
  Popup* Open(PopupType type) {
    MainController::OpenPopup(type, true);
    RunSeconds(0.6f);
    return popups->GetInChildren<Popup>();
  }

  Object* canvas = NewObject("canvas");
  Object* popups;
  AskedAds* ads = AskedAds::Make();
};

TEST_F(GiftPopupsTest, AFullChestIsClaimedOnceAnOpening) {
  using Popup = PopupChestReward;
  auto plain = [](Popup* popup) { popup->ClaimOnclick(); };
  auto video = [this](Popup* popup) {
    popup->ClaimX3Onclick();
    ads->Pay();
  };
  // Claims plainly while the video is still running. The video's payment then comes too late and
  // must add nothing.
  auto both = [&](Popup* popup) {
    popup->ClaimX3Onclick();
    popup->ClaimOnclick();
    ads->Pay();
  };
  struct Row {
    std::function<void(Popup*)> claim;
    int total;
  };
  // The total runs on through the rows: 1000 plain, 3000 more for the video, then 1000 as the
  // plain claim wins.
  for (const auto& [claim, total] : {Row{plain, 1000}, {video, 4000}, {both, 5000}}) {
    auto* popup = Open<Popup>(PopupType::Chest);
    ASSERT_TRUE(popup);
    EXPECT_FALSE(popup->m_buttonNothank->Active());
    RunSeconds(3);
    EXPECT_TRUE(popup->m_buttonNothank->Active());
    claim(popup);
    // A further claim on the same opening must leave the total as it is.
    plain(popup);
    EXPECT_EQ(MainModel::totalCoin, total);
    RunSeconds(1);
    EXPECT_FALSE(popups->GetInChildren<Popup>());
  }
}

TEST_F(GiftPopupsTest, ARescuedBallIsFreeTwice) {
  // The third opening costs a video, although the first two were closed without taking the ball.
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
    EXPECT_EQ(MainModel::currentSkin(), "1");
    RunSeconds(1);
  }
  // The popup is gone before the video pays, and the skin must still be unlocked and put on.
  Destroy(popups->GetInChildren<PopupUnlockSkin>()->object);
  Steps(1);
  ads->Pay();
  EXPECT_TRUE(MainModel::IsSkinUnlock("11"));
  EXPECT_EQ(MainModel::currentSkin(), "11");
}

TEST_F(GiftPopupsTest, WithoutARescuedBallThereIsOnlyTheWayBack) {
  auto* popup = Open<PopupUnlockSkin>(PopupType::UnlockSkin);
  // With no rescued skin in the result, the free button must not unlock anything, so the one owned
  // skin stays the only one.
  popup->ButtonFreeOnClick();
  EXPECT_EQ(MainModel::unlockSkins.size(), 1);
  popup->m_buttonNoThanks->Get<Button>()->Click();
  RunSeconds(1);
  EXPECT_FALSE(popups->GetInChildren<PopupUnlockSkin>());
}
