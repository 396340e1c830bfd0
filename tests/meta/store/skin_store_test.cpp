// The skin store with its own template, in a small catalogue.
#include "core/main_model.h"
#include "core/popups/core_popups.h"
#include "meta/store/popup_skin.h"
#include "support/ads.h"
#include "support/popups.h"

// Holds one open store at a time. Tests open it on a page, put a skin in focus, tap by path, and
// read the buttons and marks back as strings.
struct SkinStoreTest : PopupTest {
  SkinStoreTest() {
    // Skin "1" is owned from the start, so nine of the ten coin skins are left to buy. The premium
    // page also lists the treasure, unique and event skins.
    MainModel::LoadConfig(R"({
      "premium_skins": [{"skin": "5"}, {"skin": "6"}],
      "coin_skins": [{"price": 100, "skin": "1"}, {"price": 300, "skin": "7"}, {"price": 500, "skin": "9"},
                     {"price": 500, "skin": "10"}, {"price": 500, "skin": "18"}, {"price": 500, "skin": "20"},
                     {"price": 500, "skin": "21"}, {"price": 500, "skin": "23"}, {"price": 500, "skin": "28"},
                     {"price": 500, "skin": "33"}],
      "rescue_skins": [{"skin": "11", "level": 5}, {"skin": "12", "level": 6}],
      "treasure_skins": [{"skin": "13"}],
      "unique_skins": [{"skin": "4"}, {"skin": "55"}],
      "event_skins": [{"skin": "15"}, {"skin": "16"}]
    })");
    progress->uniqueSkinConfig.configs = {{"4", {BoosterType::BonusCoin}}, {"55", {BoosterType::FreeLive}}};
    // Just one of the two boosters has a display, so skin "55" has a skill with nothing to draw.
    progress->uniqueSkinConfig.skillDisplays = {{BoosterType::BonusCoin, "", "", "aura-crown", ""}};
    MainModel::unlockSkins = {"1"};
    MainModel::SetCurrentSkin("1");
    MainModel::totalCoin = 5000;
    MainModel::shopCoinSkinsGetAllCount = 0;
    // At level 5 skin "11" can be got for a video, while "12", which asks for level 6, can only be
    // tried.
    Reach(0, 5);
  }
  // These settings are static and would otherwise reach the tests that follow.
  ~SkinStoreTest() override {
    RemoteConfig::shopCoinSkinConfig = {};
    RemoteConfig::hideTryRescueSkin = false;
  }

  void Open(const char* tab = "premium") {
    MainController::OpenPopup(PopupType::Skin, true);
    RunSeconds(0.5f);
    store = popups->GetInChildren<PopupSkin>();
    Show(tab);
  }
  // A short time leaves the page while it is still being filled, which some tests want.
  void Show(const char* tab, float seconds = 0.5f) {
    store->object->Find(std::string("panel/toggles/") + tab)->Get<Toggle>()->Tapped();
    RunSeconds(seconds);
  }
  // FAIL leaves just this helper, not the test, so a missing cell also shows in the checks that
  // follow.
  void Focus(const std::string& skin) {
    for (auto* item : store->object->GetAllInChildren<StoreSkinItem>())
      if (item->skin == skin) return item->Get<Button>()->Click();
    FAIL() << "no cell for " << skin;
  }
  void Tap(const char* button) { store->object->Find(std::string("panel/") + button)->Get<Button>()->Click(); }

  // What stands below the ball, from the top.
  std::string Buttons() const {
    // A space follows each name, so one comparison covers which parts are active, their order, and
    // that there are no others.
    std::string shown;
    for (Object* part : store->object->Find("panel/buttons")->Children())
      if (part->Active()) shown += part->name + ' ';
    return shown;
  }
  // Collects every marked cell instead of stopping at the first, so two marks at once would fail a
  // comparison with one name.
  std::string InFocus() const {
    std::string marked;
    for (auto* item : store->object->GetAllInChildren<StoreSkinItem>())
      if (item->m_check->Active()) marked += item->skin + ' ';
    return marked;
  }
  std::vector<std::string> Owned() const { return MainModel::unlockSkins; }

  AskedAds* ads = AskedAds::Make();
  // Set by Open and of no use once the store is closed; call Open again before using it.
  PopupSkin* store = nullptr;
};

TEST_F(SkinStoreTest, EachSkinOffersWhatCanBeDoneWithIt) {
  struct Row {
    const char *tab, *skin;
    bool owned, worn;
    std::string buttons;
  };
  // The rows with a skin that is worn also own it. A worn premium skin "5" keeps its select
  // button, while a worn unique or coin skin shows just the equipped mark.
  for (const Row& row : {Row{"premium", "5", false, false, "try "},
                         {"premium", "5", true, false, "select "},
                         {"premium", "5", true, true, "equipped select "},
                         {"premium", "13", false, false, "get-from treasure "},
                         {"premium", "13", true, false, "select "},
                         {"premium", "4", false, false, "get-from unique "},
                         {"premium", "4", true, true, "equipped "},
                         {"premium", "15", true, false, "select "},
                         {"coin", "7", false, false, "random-label buy "},
                         {"coin", "7", true, true, "equipped "},
                         {"rescue", "11", false, false, "get try "},
                         {"rescue", "12", false, false, "try "},
                         {"rescue", "12", true, false, "select "}}) {
    // Built anew for each row, so a skin owned in one row is not owned in the next.
    MainModel::unlockSkins = {"1"};
    if (row.owned) MainModel::unlockSkins.push_back(row.skin);
    MainModel::SetCurrentSkin(row.worn ? row.skin : "1");
    Open(row.tab);
    Focus(row.skin);
    RunSeconds(0.1f);
    EXPECT_EQ(Buttons(), row.buttons) << row.tab << ' ' << row.skin << row.owned << row.worn;
    EXPECT_EQ(InFocus(), std::string(row.skin) + ' ');
    store->CloseOnclick();
    RunSeconds(0.5f);
  }
}

TEST_F(SkinStoreTest, TheWornSkinIsInFocusOnEachPageElseTheFirst) {
  // Skin "15" is an event skin, so it stands on the premium page and the rescue page has to fall
  // back on its first cell.
  MainModel::unlockSkins = {"1", "15"};
  MainModel::SetCurrentSkin("15");
  Open();
  EXPECT_EQ(InFocus(), "15 ");
  Show("rescue");
  EXPECT_EQ(InFocus(), "11 ");
  Show("premium");
  EXPECT_EQ(InFocus(), "5 ") << "later showings leave the uppermost group alone";
  // Changes the worn skin while the store is open; the coin page, which holds "1", must then mark
  // it.
  MainController::SelectSkin("1");
  Show("coin");
  EXPECT_EQ(InFocus(), "1 ");
}

TEST_F(SkinStoreTest, APageLeftWhileItFillsIsWholeTheNextTime) {
  Open();
  // Too short for ten cells, so the page is left half filled.
  Show("coin", 0.05f);
  Show("rescue");
  Show("coin");
  // Ten items and ten children: nothing is missing after the break, and no cell was made twice.
  EXPECT_EQ(store->m_tabCoinSkins->Items().size(), 10u);
  EXPECT_EQ(store->m_tabCoinSkins->m_content->Children().size(), 10u);
}

TEST_F(SkinStoreTest, TheDrawBuysTheSkinItStopsAt) {
  // Counts the coin skins not yet owned. Each round draws one, until the ninth round leaves none.
  for (std::size_t left = 9; left > 0; --left) {
    // Exactly the price of one draw, so the purse must be empty afterwards.
    MainModel::totalCoin = 2000;
    Open("premium");
    // Odd rounds wait for the full page; even ones, such as the one with 8 left, start the draw
    // after 0.02 seconds.
    Show("coin", left % 2 ? 0.5f : 0.02f);  // also while the page still fills
    std::size_t owned = Owned().size();
    Tap("buttons/buy");
    // A second tap during the draw must not start another: one skin is added and the coins end at
    // 0.
    Tap("buttons/buy");
    RunSeconds(1.8f);
    ASSERT_EQ(Owned().size(), owned + 1);
    EXPECT_EQ(MainModel::totalCoin, 0);
    // A new skin goes to the end of the list, so the last entry is the one just drawn, and the
    // focus must have stopped there.
    EXPECT_EQ(InFocus(), Owned().back() + ' ');
    EXPECT_EQ(Buttons(), "select ");
    EXPECT_FALSE(store->m_blockInput->Active());
    store->CloseOnclick();
    RunSeconds(0.5f);
  }
  // With the ten coin skins owned there is nothing to draw, and the answer is an empty name.
  EXPECT_EQ(PopupSkin::GetRandomCoinSkin(), "");
}

TEST_F(SkinStoreTest, ADrawThatIsLeftCostsNothing) {
  Open("coin");
  Tap("buttons/buy");
  // Just after the start, well before the 1.8 seconds that the other test allows for a draw.
  RunSeconds(0.05f);
  EXPECT_TRUE(store->Scrolling());
  EXPECT_EQ(Buttons(), "equipped ");
  // Changing the page ends the draw. Three seconds are longer than a whole one, so a late payment
  // or a skin that still arrived would show below.
  Show("premium", 3);
  EXPECT_FALSE(store->Scrolling());
  EXPECT_FALSE(store->m_blockInput->Active());
  EXPECT_EQ(MainModel::totalCoin, 5000);
  EXPECT_EQ(Owned(), std::vector<std::string>{"1"});
}

TEST_F(SkinStoreTest, WithoutADrawEachSkinHasItsPrice) {
  // A price of 0 turns the draw off, and the prices of the catalogue count.
  RemoteConfig::shopCoinSkinConfig.priceCoin = 0;
  // Too little for skin "9" at 500, enough for "7" at 300, which leaves 100.
  MainModel::totalCoin = 400;
  Open("coin");
  Focus("9");
  Tap("buttons/buy");
  RunSeconds(0.5f);
  EXPECT_TRUE(popups->GetInChildren<PopupWatchAds>()) << "too few coins";
  Focus("7");
  Tap("buttons/buy");
  EXPECT_EQ(MainModel::totalCoin, 100);
  // A skin bought at its price is put on at once, unlike a drawn one, which still has to be
  // selected.
  EXPECT_EQ(MainModel::currentSkin(), "7");
  EXPECT_EQ(Buttons(), "equipped ");
}

TEST_F(SkinStoreTest, VideosPayAlsoWhenTheStoreHasBeenLeft) {
  // The last field says whether the video unlocks the skin; trying one on just wears it. The try
  // video is asked for without a placement name.
  struct Row {
    const char *tab, *skin, *button, *placement;
    bool owned;
  };
  for (bool stays : {true, false})
    for (const Row& row : {Row{"premium", "5", "buttons/try", "", false},
                           {"rescue", "11", "buttons/get", "WATCH_AD_UNLOCK_SKIN", true}}) {
      MainModel::unlockSkins = {"1"};
      MainModel::SetCurrentSkin("1");
      Open(row.tab);
      Focus(row.skin);
      Tap(row.button);
      EXPECT_EQ(ads->Take(), row.placement);
      // The store is gone before the video ends, so the reward may not depend on it. The store
      // pointer isn't used again in this round.
      if (!stays) {
        store->CloseOnclick();
        RunSeconds(0.5f);
      }
      ads->Pay();
      EXPECT_EQ(MainModel::currentSkin(), row.skin);
      EXPECT_EQ(MainModel::IsSkinUnlock(row.skin), row.owned);
      if (stays) {
        // Read only while the store is open. A skin on trial is worn but not owned, so it can
        // still be tried.
        EXPECT_EQ(Buttons(), row.owned ? "equipped " : "equipped try ");
        store->CloseOnclick();
        RunSeconds(0.5f);
      }
    }
}

TEST_F(SkinStoreTest, AVideoPaysCoinsOnThePagesWithoutPrices) {
  Open();
  for (const char* page : {"premium", "rescue"}) {
    Show(page);
    const int coins = MainModel::totalCoin;
    Tap(fmt::format("tab-{}/list/coins", page).c_str());
    // The tap alone pays nothing; the 500 coins come when the video has been watched.
    EXPECT_EQ(MainModel::totalCoin, coins);
    ads->Pay();
    EXPECT_EQ(MainModel::totalCoin, coins + 500) << page;
  }
}

TEST_F(SkinStoreTest, AFewVideosGiveAllCoinSkins) {
  // Half of the four videos are counted already, so two more finish the set.
  MainModel::shopCoinSkinsGetAllCount = 2;
  Open("coin");
  Object* button = store->m_buttonBuyAllCoinSkins;
  for (const char* label : {"GET ALL\n(2/4)", "GET ALL\n(3/4)"}) {
    EXPECT_TRUE(button->Active());
    EXPECT_EQ(store->m_buyAllCoinSkinsLabel->text, label);
    Tap("get-all");
    ads->Pay();
  }
  EXPECT_FALSE(button->Active());
  // Skin "1" and the nine that were missing. The coins and the worn skin stay as they were.
  EXPECT_EQ(Owned().size(), 10u);
  EXPECT_EQ(MainModel::totalCoin, 5000);
  EXPECT_EQ(Buttons(), "equipped ");
}

TEST_F(SkinStoreTest, ASkillIsShownAroundTheBallThatHasIt) {
  Open();
  // Auras are siblings of the ball, so the active children of its parent tell what is drawn around
  // it.
  Object* stage = store->m_ball->object->Parent();
  auto parts = [stage] {
    std::string names;
    for (Object* part : stage->Children())
      if (part->Active()) names += part->name + ' ';
    return names;
  };
  Focus("4");
  EXPECT_EQ(parts(), "ball aura-crown ");
  // Its skill has no display, so the crown of the skin before must go and nothing takes its place.
  Focus("55");
  EXPECT_EQ(parts(), "ball ");
}

TEST_F(SkinStoreTest, ACaptiveTellsItsLevelUntilThatIsPassedOrItIsOwned) {
  struct Row {
    int level;
    bool owned, told;
  };
  // Level 5 itself still shows the text, level 6 is past it, and owning the skin hides it even at
  // level 5.
  for (auto [level, owned, told] : {Row{5, false, true}, {6, false, false}, {5, true, false}}) {
    Reach(0, level);
    MainModel::unlockSkins = {"1"};
    if (owned) MainModel::unlockSkins.push_back("11");
    Open("rescue");
    // The first rescue cell is skin "11", whose level is 5.
    StoreSkinItem* cell = store->m_tabRescueSkin->Items().front();
    EXPECT_EQ(cell->m_textUnlock->object->Active(), told) << level << owned;
    // The text is filled in even while its object is hidden, so this holds in the three rows.
    EXPECT_EQ(cell->m_textUnlock->text, "UNLOCK\nAT LEVEL 5");
    store->CloseOnclick();
    RunSeconds(0.5f);
  }
}
