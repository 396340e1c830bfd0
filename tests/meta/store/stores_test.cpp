// The stores and skin offers, each with its own template: what they show, what they pay, and that they pay once.
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/player_pref_controller.h"
#include "meta/store/popup_event_store.h"
#include "meta/store/popup_shop_special.h"
#include "meta/store/popup_skin_pack.h"
#include "meta/store/popup_store_booster.h"
#include "meta/store/popup_store_unique_skin.h"
#include "meta/store/skin_offer.h"
#include "support/ads.h"
#include "support/game.h"
#include "support/wall_clock.h"

// Puts one popup at a time under a bare canvas, without the controller that opens popups in the
// game. Payments are checked in the static model, closings through the event log.
struct StoresTest : GameTest {
  StoresTest() {
    // Open hangs the popup on the root canvas, so one has to exist before.
    NewObject("canvas")->Add<Canvas>();
    ReadJson(*LoadConfig("unique-skin-config"), progress->uniqueSkinConfig);
    // Back to its defaults, because one test puts in entries of its own.
    RemoteConfig::uniqueSkinConfig = {};
    // The booster store keeps its progress at home but not in a level, so tests start from home.
    MainModel::currentSceneType = SceneType::Home;
    MainModel::unlockSkins = {"1"};
    MainModel::SetCurrentSkin("1");
    MainModel::totalCoin = MainModel::totalHeart = MainModel::totalAdsToken = MainModel::eventCurrency = 0;
    raised.Watch(MainController::closePopupEvent, "close");
  }
  ~StoresTest() override { MainModel::currentSceneType = SceneType::Game; }

  // The old popup goes first, and two steps let the new one start. Opening again therefore acts as
  // a new visit that sees just what was saved.
  void Open(const char* address) {
    if (popup) Destroy(popup);
    popup = Instantiate(Load<Template>(address).Shared(), Canvas::Root()->object);
    Steps(2);
  }
  Object* Part(const std::string& path) { return popup->Find("panel/" + path); }
  void Tap(const std::string& path) { Part(path)->Get<Button>()->Click(); }
  // Tap alone leaves the video asked for but unpaid; this also finishes it.
  void TapAndWatch(const std::string& path) {
    Tap(path);
    ads->Pay();
  }
  std::string Text(const std::string& path) { return Part(path)->Get<TextView>()->text; }
  static int Potions() { return PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion); }

  AskedAds* ads = AskedAds::Make();
  // Empties when the popup is destroyed, so Open works after a test has destroyed it itself.
  Ref<Object> popup;
  RaiseLog raised;
};

// --- Skins with skills ---

struct UniqueStoreTest : StoresTest {
  // The cells belong to the popup, so they are read again on each visit; older pointers are dead
  // by then.
  void Open() {
    StoresTest::Open("popup-unique-skin-store");
    cells = Part("skins/row")->Children();
  }
  // The skin must be in the row, because the result of the search is used without a check.
  Object* Cell(const std::string& skin) {
    return *std::ranges::find_if(cells,
                                 [&](Object* cell) { return cell->Find("ball")->Get<FigureView>()->skin == skin; });
  }
  void Get(const std::string& skin) { Cell(skin)->Find("get")->Get<Button>()->Click(); }
  std::string Counted(const std::string& skin) { return Cell(skin)->Find("progress/text")->Get<TextView>()->text; }
  // Neither button is active on the skin that is worn, which gives "none".
  std::string Shown(const std::string& skin) {
    for (const char* name : {"get", "select"})
      if (Cell(skin)->Find(name)->Active()) return name;
    return "none";
  }
  std::vector<Object*> cells;
};

TEST_F(UniqueStoreTest, TokensStandInForVideosAndTheLastOneGivesTheSkin) {
  // Skin "55" needs three videos, so two tokens pay for 2/3 and the last one has to be watched.
  MainModel::totalAdsToken = 2;
  Open();
  EXPECT_EQ(Counted("55"), "0/3");
  Get("55");
  Get("55");
  EXPECT_EQ(MainModel::totalAdsToken, 0);
  // An empty name means that no video was asked for.
  EXPECT_EQ(ads->Take(), "");
  Open();
  EXPECT_EQ(Counted("55"), "2/3") << "kept for the next visit";
  Get("55");
  EXPECT_EQ(ads->Take(), "WATCH_AD_GET_UNIQUE_SKIN");
  // Asking for the video is not enough; the skin comes when it is paid.
  EXPECT_FALSE(MainModel::IsSkinUnlock("55"));
  ads->Pay();
  EXPECT_TRUE(MainModel::IsSkinUnlock("55"));
  EXPECT_EQ(Shown("55"), "get") << "until the bar is full";
  // The skin is owned already, but its button is still there while the bar fills. A tap now must
  // not ask for another video.
  Get("55");
  EXPECT_EQ(ads->Take(), "");
  RunSeconds(1.2f);
  EXPECT_EQ(Shown("55"), "select");
  Cell("55")->Find("select")->Get<Button>()->Click();
  EXPECT_EQ(MainModel::currentSkin(), "55");
  EXPECT_EQ(Shown("55"), "none");
  Open();
  EXPECT_EQ(Shown("55"), "none");
  // The skin is changed from outside while the store is open, and the cell has to follow.
  MainController::SelectSkin("1");
  EXPECT_EQ(Shown("55"), "select");
}

TEST_F(UniqueStoreTest, AWatchedVideoCountsEvenWhenTheStoreHasClosed) {
  // Skin "4" needs a single video here, and a single one shows no count. Skin "63" has no entry,
  // so it falls back on the table.
  RemoteConfig::uniqueSkinConfig.uniqueSkinEntries = {{"4", 1}};
  Open();
  EXPECT_EQ(Counted("4"), "");
  EXPECT_EQ(Counted("63"), "0/5") << "the table's own count";
  Get("4");
  // Destroyed between asking and paying, so the reward must not reach for the popup.
  Destroy(popup);
  Steps(1);
  ads->Pay();
  EXPECT_TRUE(MainModel::IsSkinUnlock("4"));
  Open();
  EXPECT_EQ(Shown("4"), "select");
}

TEST_F(UniqueStoreTest, ASkinThatNeedsFewerVideosNowIsGivenForThoseWatched) {
  // Under the default remote settings four are enough, while the table alone asks for five. The
  // tap then has to give the skin without a video.
  PlayerPrefController::SetAdsWatchedUniqueSkin("63", 4);
  Open();
  Get("63");
  RunSeconds(1.2f);
  EXPECT_EQ(ads->Take(), "");
  EXPECT_EQ(Shown("63"), "select");
}

TEST_F(UniqueStoreTest, ASkinGotElsewhereIsNotSoldAgain) {
  MainModel::BuySkin("63");  // as the skin pack does
  Open();
  EXPECT_EQ(Shown("63"), "select");
}

// --- Boosters ---

TEST_F(StoresTest, BoostersArePaidOnceADay) {
  // The number of videos an item takes, and what it pays once they are watched. Two rows pay the
  // same booster, so the amount before is taken anew in each.
  struct Row {
    const char* item;
    BoosterType type;
    int videos, amount;
  };
  for (const Row& row : {Row{"potion", BoosterType::GoldPotion, 1, 1}, Row{"potions", BoosterType::GoldPotion, 3, 5},
                         Row{"magnets", BoosterType::Magnet, 2, 3}}) {
    const std::string cell = "items/" + std::string(row.item);
    const int before = PlayerPrefController::GetBoosterAmount(row.type);
    for (int video = 0; video < row.videos; ++video) {
      // A new visit before each video: the progress must be kept, and nothing is paid until the
      // last. The five potions come after the third video, not in parts.
      Open("popup-booster-store");
      EXPECT_EQ(PlayerPrefController::GetBoosterAmount(row.type), before);
      TapAndWatch(cell + "/get");
    }
    EXPECT_EQ(PlayerPrefController::GetBoosterAmount(row.type), before + row.amount);
    // One tap too many, while the bar still fills; the amount must not rise again.
    Tap(cell + "/get");
    RunSeconds(1.2f);
    EXPECT_TRUE(Part(cell + "/sold-out")->Active());
    EXPECT_TRUE(popup->Find("player")->Active());
    Open("popup-booster-store");
    EXPECT_FALSE(Part(cell + "/get")->Active());
    EXPECT_EQ(PlayerPrefController::GetBoosterAmount(row.type), before + row.amount);
  }
  RunSeconds(5);
  // Starts the goods over: the sold out item is on offer again and its count is back at 0/3.
  PlayerPrefController::RenewBoosterStore();
  Open("popup-booster-store");
  EXPECT_TRUE(Part("items/potions/get")->Active());
  EXPECT_EQ(Text("items/potions/progress/text"), "0/3");
}

TEST_F(StoresTest, TheSellerInALevelRemembersNothing) {
  Open("popup-booster-store");
  // Leaves a known state at home: the single potion sold out, the potions at 1/3.
  TapAndWatch("items/potion/get");
  TapAndWatch("items/potions/get");
  MainModel::currentSceneType = SceneType::Game;
  // Both visits start at 0/3 and sell the potion again, so the first leaves nothing behind for the
  // second.
  for (int visit = 0; visit < 2; ++visit) {
    const int before = Potions();
    Open("popup-booster-store");
    EXPECT_EQ(Text("items/potions/progress/text"), "0/3");
    TapAndWatch("items/potion/get");
    EXPECT_EQ(Potions(), before + 1);
  }
  MainModel::currentSceneType = SceneType::Home;
  // The visits in the level must not have touched what home has saved.
  Open("popup-booster-store");
  EXPECT_FALSE(Part("items/potion/get")->Active());
  EXPECT_EQ(Text("items/potions/progress/text"), "1/3");
}

// --- The event's goods ---

TEST_F(StoresTest, EventGoodsCostWhatTheySay) {
  Open("popup-event-store");
  const int potions = Potions();
  // Tapped without any lanterns, so nothing may be handed out.
  for (const char* item : {"potion", "hearts", "skin"}) Tap(fmt::format("items/{}/get", item));
  EXPECT_EQ(Potions(), potions);
  EXPECT_EQ(MainModel::totalHeart, 0);

  MainController::UpdateEventCurrency(100);
  int left = 100;
  // The skin comes twice. The second time it is no longer offered, so nothing is taken off and the
  // tap must be free.
  for (const char* item : {"potion", "hearts", "skin", "skin"}) {
    const bool offered = Part(fmt::format("items/{}/get", item))->Active();
    // Read before the tap, since buying may change the label.
    if (offered) left -= *ParseInt(Text(fmt::format("items/{}/get/label", item)));
    Tap(fmt::format("items/{}/get", item));
    EXPECT_EQ(MainModel::eventCurrency, left) << item;
  }
  EXPECT_EQ(Text("lanterns/text"), std::to_string(left));
  EXPECT_EQ(Potions(), potions + 1);
  EXPECT_EQ(MainModel::totalHeart, 3);
  EXPECT_TRUE(MainModel::IsSkinUnlock("15"));
  EXPECT_TRUE(Part("items/skin/sold-out")->Active());
}

// --- The skin met in a level ---

TEST_F(StoresTest, AFoundSkinIsFree) {
  MainModel::freeSkinIngame = "63";
  Open("popup-free-skin-ingame");
  Tap("get");
  EXPECT_TRUE(MainModel::IsSkinUnlock("63"));
  EXPECT_EQ(MainModel::currentSkin(), "63");
  RunSeconds(1.1f);
  EXPECT_EQ(raised.Take(), "close FreeSkinIngame\n");
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_FREE_SKIN_INGAME");
  // With no skin to give, the popup closes by itself, without a tap.
  MainModel::freeSkinIngame = "";
  Open("popup-free-skin-ingame");
  EXPECT_EQ(raised.Take(), "close FreeSkinIngame\n");
}

TEST_F(StoresTest, ASkinWornOnTrialIsKeptForItsVideos) {
  MainModel::InitGameInfo(3, 0, PlayMode::Normal);
  // The result keeps the skin as a number, while the list of owned skins holds it as "7".
  MainModel::levelResult->keepableSkin = 7;
  MainModel::keepSkinAdsCondition = 2;
  Open("popup-keep-skin");
  // The way to decline is missing at first and shows up later, here after the 4.1 seconds.
  EXPECT_FALSE(Part("lose")->Active());
  TapAndWatch("keep");
  RunSeconds(4.1f);
  EXPECT_EQ(Text("progress/text"), "1/2");
  // One video of two fills half the bar.
  EXPECT_EQ(Part("progress/fill")->Get<ImageView>()->fill, 0.5f);
  EXPECT_TRUE(Part("lose")->Active());
  EXPECT_FALSE(MainModel::IsSkinUnlock("7"));
  TapAndWatch("keep");
  EXPECT_TRUE(MainModel::IsSkinUnlock("7"));
  EXPECT_EQ(MainModel::currentSkin(), "7");
  // The skin is given at once, but the popup stays open a while longer, so no closing has been
  // raised yet.
  EXPECT_EQ(raised.Take(), "");
  RunSeconds(2.7f);
  EXPECT_EQ(raised.Take(), "close KeepSkin\n");
}

// --- The special shop ---

TEST_F(StoresTest, TheSpecialShopPaysWhatItShows) {
  Open("popup-special-shop");
  // There are no coins yet, so a heart can't be bought.
  EXPECT_FALSE(Part("items/heart/get")->Get<Button>()->interactable);
  TapAndWatch("items/skin/get");
  EXPECT_TRUE(MainModel::IsSkinUnlock("5"));
  EXPECT_FALSE(Part("items/skin/get")->Get<Button>()->interactable);
  // Skips the sign in front of the number.
  const int coins = *ParseInt(Text("items/coins/value").substr(1));
  EXPECT_TRUE(coins >= 500 && coins <= 1900 && coins % 100 == 0) << coins;
  TapAndWatch("items/coins/get");
  EXPECT_EQ(MainModel::totalCoin, coins);

  // Brings the purse to exactly 3900 whatever the random coins were, so what the hearts cost can
  // be checked.
  MainController::UpdateCoin(3900 - coins);
  int hearts = 0;
  // Buys until the button goes off, which also ends the loop.
  for (; Part("items/heart/get")->Get<Button>()->interactable; ++hearts) Tap("items/heart/get");
  EXPECT_EQ(MainModel::totalHeart, hearts);
  EXPECT_TRUE(hearts >= 2 && hearts <= 3) << hearts;
  // The hearts share one price, a multiple of 100. Three for 3600 give 3600 % 300 == 0, which is
  // 1200 each.
  EXPECT_EQ((3900 - MainModel::totalCoin) % (100 * hearts), 0);

  // Without premium skins there is nothing to offer, and the button must be off.
  MainModel::LoadConfig(R"({"premium_skins": []})");
  Open("popup-special-shop");
  EXPECT_FALSE(Part("items/skin/get")->Get<Button>()->interactable);
}

// --- The bundle ---

TEST_F(StoresTest, TheBundleGivesAllForItsVideos) {
  HeldWallClock clock;
  RemoteConfig::skinBundleConfig = {};
  auto& skins = RemoteConfig::skinBundleConfig.skinIds;
  // "5" stands twice and "999" is no skin to draw. That leaves fourteen: four groups of three and
  // a last one with two.
  skins = {"2", "3", "4", "5", "5", "6", "7", "8", "9", "10", "11", "12", "13", "14", "15", "999"};
  MainModel::skinBundleSaveData.InitSkinBundle();
  Open("popup-skin-pack");
  const auto rows = Part("skins")->Children();
  ASSERT_EQ(rows.size(), 1u);
  const auto groups = rows.front()->Children();
  ASSERT_EQ(groups.size(), 5u);
  // A group keeps its unused places as inactive children, so just the active ones count.
  EXPECT_EQ(std::ranges::count_if(groups.back()->Children(), &Object::Active), 2);
  EXPECT_EQ(Text("time/text"), "12:00:00");

  TapAndWatch("claim");
  EXPECT_FALSE(MainModel::IsSkinUnlock("2"));
  // The bundle takes two videos, and the first must still count on a new visit.
  Open("popup-skin-pack");
  TapAndWatch("claim");
  // What the list names is unlocked, "999" too, although it has no picture.
  for (const std::string& skin : skins) EXPECT_TRUE(MainModel::IsSkinUnlock(skin)) << skin;
  EXPECT_EQ(raised.Take(), "close SkinPack\n");
  // Clears the placement of the last video, so the next check sees just what the extra tap asks
  // for.
  ads->Take();
  Tap("claim");
  EXPECT_EQ(ads->Take(), "");

  // The bundle runs twelve hours. One hour past its end the time shown must stop at zero.
  clock.Set(13 * 3600);
  Open("popup-skin-pack");
  EXPECT_EQ(Text("time/text"), "00:00:00");
  RemoteConfig::skinBundleConfig = {};
}
