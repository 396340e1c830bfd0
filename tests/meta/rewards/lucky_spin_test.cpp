/*
 * Checks the wheel of fortune: what its eight segments pay, its doubling by a video, the price of
 * a spin for coins, and a spin cut short. The fixture opens the popup with one free spin. A test
 * then turns the wheel with Aim so that the random spin ends on a chosen segment, lets the spin
 * run out, and reads the caption, the visible buttons and the player's possessions.
 */
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/popup_lucky_spin.h"
#include "support/ads.h"
#include "support/popups.h"
#include "support/wall_clock.h"

struct LuckySpinTest : PopupTest {
  LuckySpinTest() {
    MainModel::totalCoin = 0;
    MainModel::spinCounter = 0;
    MainModel::spinQuatity = 1;
    wheel = Open<PopupLuckySpin>(PopupType::LuckySpin);
  }
  // The switch is static, and the other tests expect no button for coins.
  ~LuckySpinTest() override { RemoteConfig::useGoldSpin = false; }

  // Turns the wheel so that the next spin, of a random length, ends with this segment below the arrow.
  void Aim(const std::string& id) const {
    // The length is drawn once to learn it, then the same seed is set again so that the spin draws
    // the same number. Nothing else may draw a random number between Aim and the spin.
    Random::Seed(7);
    const int steps = Random::Between(60, 71);
    Random::Seed(7);
    // Segments are 45 degrees apart. The wheel starts ahead by the whole length of the spin, less
    // the segment's own angle; 60 steps would be 2700 degrees, seven and a half turns. The spin
    // takes that lead back and leaves the segment at the arrow.
    wheel->m_spin->SetLocalRotation(45 * steps - wheel->m_spin->Find(id)->LocalRotation());
  }
  void Spin(const std::string& id) {
    Aim(id);
    // Calls the controller directly and not a button, so the rows get eight spins although one was
    // granted.
    MainController::DoLuckySpin();
    // Long enough for the wheel to stop and the prize to be paid.
    RunSeconds(6.2f);
  }
  static std::string Owned() {
    return fmt::format("{} {} {} {} {} {}", MainModel::totalCoin, MainModel::totalHeart, MainModel::totalAdsToken,
                       PlayerPrefController::GetBoosterAmount(BoosterType::Magnet),
                       PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion), MainModel::unlockSkins.size());
  }
  std::string Buttons() const {
    // The names come in this fixed order, each followed by a space, so the expected texts must end
    // with one.
    std::string names;
    for (const char* name : {"spin", "spin-ads", "spin-gold", "again", "got", "no-thanks"})
      if (wheel->object->Find("panel/side")->Find(name)->Active()) (names += name) += ' ';
    return names;
  }

  HeldWallClock clock;
  AskedAds* ads = AskedAds::Make();
  PopupLuckySpin* wheel;
};

TEST_F(LuckySpinTest, PaysWhatItShowsAndOnceMoreForAVideo) {
  struct Row {
    const char *id, *caption, *once, *twice;  // coins, hearts, tokens, magnets, potions, skins
  };
  // The possessions are cleared for each row. A skin can't be doubled, so its two columns are
  // equal.
  for (const Row& row : {Row{"1", "YOU GOT\n 1 SKIN", "0 0 0 0 0 1", "0 0 0 0 0 1"},
                         {"2", "YOU GOT\n+500 COINS", "500 0 0 0 0 0", "1000 0 0 0 0 0"},
                         {"3", "YOU GOT\n+1 MAGNET", "0 0 0 1 0 0", "0 0 0 2 0 0"},
                         {"4", "YOU GOT\n+2 HEARTS", "0 2 0 0 0 0", "0 4 0 0 0 0"},
                         {"5", "YOU GOT\n+1 ADS TOKEN", "0 0 1 0 0 0", "0 0 2 0 0 0"},
                         {"6", "YOU GOT\n+2000 COINS", "2000 0 0 0 0 0", "4000 0 0 0 0 0"},
                         {"7", "YOU GOT\n+1 GOLD POTION", "0 0 0 0 1 0", "0 0 0 0 2 0"},
                         {"8", "YOU GOT\n+1 HEART", "0 1 0 0 0 0", "0 2 0 0 0 0"}}) {
    MainModel::totalCoin = MainModel::totalHeart = MainModel::totalAdsToken = 0;
    MainModel::unlockSkins.clear();
    for (BoosterType type : {BoosterType::Magnet, BoosterType::GoldPotion})
      PlayerPrefController::SetBoosterAmount(type, 0);
    Spin(row.id);
    EXPECT_EQ(wheel->m_textResult->text, row.caption);
    EXPECT_EQ(Owned(), row.once) << row.id;
    const bool isSkin = row.id == std::string("1");
    // A skin can just be accepted; other prizes offer a video for the same again.
    EXPECT_EQ(Buttons(), isSkin ? "got " : "again no-thanks ");
    if (isSkin) {
      wheel->GotOnclick();
    } else {
      wheel->X2RewardOnclick();
      EXPECT_EQ(ads->Take(), "WATCH_AD_LUCKY_SPIN_X2");
      ads->Pay();
    }
    EXPECT_EQ(Owned(), row.twice) << row.id;
    EXPECT_EQ(Buttons(), "spin-ads ");
  }
}

TEST_F(LuckySpinTest, WithoutSkinsToGiveThatSegmentPaysCoins) {
  // Must be emptied before the spin, which then has no skin to give on segment 1.
  MainModel::storeConfig.premium_skins.clear();
  Spin("1");
  EXPECT_EQ(wheel->m_textResult->text, "YOU GOT\n+500 COINS");
  EXPECT_EQ(MainModel::totalCoin, 500);
}

TEST_F(LuckySpinTest, ASpinForCoinsGetsDearerUntilTheNextDay) {
  RemoteConfig::useGoldSpin = true;
  MainModel::totalCoin = 3500;
  // Takes away the free spin, so that the ones for a video and for coins are offered.
  MainController::UpdateSpin(-1);
  EXPECT_EQ(Buttons(), "spin-ads spin-gold ");
  // The price rises by 1000 with each spin: 3500 - 1000 = 2500, then 2500 - 2000 = 500, too little
  // for the third at 3000. Segment 3 gives a magnet, so the prize doesn't disturb the coins.
  for (int left : {2500, 500}) {
    Aim("3");
    Tap(wheel, "panel/side/spin-gold");
    RunSeconds(6.2f);
    wheel->GotOnclick();
    EXPECT_EQ(MainModel::totalCoin, left);
  }
  EXPECT_FALSE(wheel->m_buttonSpinGold->interactable);
  EXPECT_EQ(wheel->m_textPriceSpinGold->text, "3,000");
  wheel->CloseOnclick();
  RunSeconds(1);
  // A day later the price is back at its start, read by a newly opened popup.
  clock.Set(86400);
  wheel = Open<PopupLuckySpin>(PopupType::LuckySpin);
  EXPECT_EQ(wheel->m_textPriceSpinGold->text, "1,000");
}

TEST_F(LuckySpinTest, APaidSpinOutlivesTheEndOfTheGame) {
  MainController::UpdateSpin(-1);
  wheel->SpinAdsOnclick();
  ads->Pay();
  RunSeconds(3);
  EXPECT_EQ(Buttons(), "");
  // The wheel is still turning here. The spin that the video paid for must be there again, and no
  // prize may arrive.
  Destroy(wheel->object);
  RunSeconds(6);
  EXPECT_EQ(MainModel::spinQuatity, 1);
  EXPECT_EQ(MainModel::totalCoin, 0);
}
