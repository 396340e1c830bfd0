// What the home screen does with the last level, with its own template.
#include "home/home_entry.h"
#include "core/main_model.h"

#include "core/main_controller.h"
#include "core/popups/popup_mode_selection.h"
#include "core/popups/popup_type.h"
#include "core/save/data_key.h"
#include "home/level_result_view.h"
#include "support/ads.h"
#include "support/game.h"

// Opens the home screen on a prepared level result and records what it raises. A test calls Play
// first, changes the result if needed, and then calls Open, which leaves the screen behind its
// curtain, or OpenReady, which also reports the scene as ready.
struct HomeEntryTest : GameTest {
  HomeEntryTest() {
    Reach(0, 6);
    MainModel::keyQuantity = 0;
    MainModel::totalCoin = 1000;
    MainModel::introWorldTarget.clear();
    HomeEntry::m_showDaily = true;
    RemoteConfig::levelsShowRamadan = {"6", "8", "12"};
    // The log listens before any screen exists, so events raised during opening are caught too.
    // Take hands over the lines and leaves the log empty for the next check.
    raised.Watch(MainController::openPopupEvent, "popup");
    raised.Watch(MainController::showWorldTargetEvent, "route");
    raised.Watch(MainController::showWorldLevelsEvent, "levels");
    raised.Watch(MainController::introduceNewModeEvent, "new");
  }
  ~HomeEntryTest() override {
    // These statics outlive the fixture, so whatever a test changed is put back here.
    RemoteConfig::showWorldTarget = false;
    RemoteConfig::levelsSpecialShop.clear();
    RemoteConfig::levelModX2Button = 1;
    RemoteConfig::popupCompleteLevelConfig = {};
    MainModel::keyQuantity = 0;
    MainModel::introWorldTarget.clear();
    MainModel::currentSceneType = SceneType::Game;
  }

  // The result of a level of the first world, as it comes home.
  LevelResult& Play(int level, bool won, PlayMode mode = PlayMode::Normal) {
    // This creates the result that the returned reference points into. The reference must not be
    // used after levelResult is reset or the next Play.
    MainModel::InitGameInfo(level, 0, mode);
    LevelResult& result = *MainModel::levelResult;
    result.isReplay = false;
    result.isComplete = won;
    // Both numbers start out equal. Tests set them apart where the place on the map and the
    // running count of levels differ, as at the start of the second world.
    result.mapLevel = result.fakeLevelIndex = level;
    result.coin = 20;  // which every level gives
    return result;
  }
  void Open() {
    home = Instantiate(Load<Template>("home").Shared());
    Steps(3);
  }
  void Close() {
    Destroy(home);
    Steps(1);
  }
  void OpenReady() {
    Open();
    // Until the scene is reported ready, a click on play begins nothing.
    MainController::SceneReady(SceneType::Home);
    Steps(2);
  }
  Object* Part(const std::string& path) const { return home->Find("canvas/home-view/main-panel/" + path); }
  // Which of these can be seen, in this order.
  std::string Seen() const {
    std::string seen;
    // Only the last part of a path is written, so both button-select-level entries read the same.
    // A part below a hidden parent does not count as seen.
    for (const char* part :
         {"worlds", "play", "button-select-level", "fail/button-retry", "fail/button-skip", "fail/button-go-on", "win",
          "win/win-play-group/button-select-level", "win/win-play-group/button-x2-reward-ads",
          "win/win-play-group/button-x2-reward", "win/win-play-group/text-nothanks"})
      if (Part(part)->ActiveInHierarchy()) seen += (seen.empty() ? "" : " ") + Part(part)->name;
    return seen;
  }

  Object* home = nullptr;
  RaiseLog raised;
};

TEST_F(HomeEntryTest, AWonLevelOpensThePopupsItEarnedInOrder) {
  struct Row {
    const char* what;
    std::function<void(LevelResult&)> make;
    std::string raised;
  };
  // The rows share the model and run in this order, so settings carry over. A row that needs an
  // earlier key, skin or progress gone has to clear it, and showWorldTarget stays on for every row
  // after the one that sets it.
  const Row rows[] = {
      {"nothing special", [](auto&) {}, ""},
      {"all at once",
       [](auto& result) {
         // The popups are expected in a fixed order that differs from the order of these
         // assignments: the pre-treasure is set before the keys and the spin, but its popup comes
         // last.
         result.skin = 0;
         result.keepableSkin = 2;
         MainModel::availablePreTreasureKey = 4;
         MainModel::keyQuantity = 2;
         result.hasFreeSpin = true;
       },
       "popup UnlockSkin 0\npopup Treasure 0\npopup KeepSkin 0\npopup LuckySpin 0\npopup ClaimPreTreasure 0\n"},
      {"owned skins",
       [](auto& result) {
         // Both values still hold what the row before left and would open their popups again.
         MainModel::availablePreTreasureKey = -1;
         MainModel::keyQuantity = 0;
         // Skin 1 is expected to open nothing in either role, unlike skins 0 and 2 above.
         result.skin = result.keepableSkin = 1;
       },
       ""},
      {"the score of another mode",
       [&](auto& result) {
         Reach(1, 0);
         result.playMode = PlayMode::Bonus;
       },
       ""},
      {"skins of a replay are known",
       [&](auto& result) {
         // Progress returns to the first world after the row before moved it to the second.
         Reach(0, 6);
         result.skin = result.keepableSkin = 3;
         // A replay opens the level list of its world instead of any skin popup.
         result.isReplay = true;
         MainModel::keyQuantity = 0;
       },
       "levels 0 0\n"},
      {"level 5", [](auto& result) { result.fakeLevelIndex = 5; }, "popup LuckySpin 0\n"},
      {"level 8", [](auto& result) { result.fakeLevelIndex = 8; }, "popup EventRamadan 1\n"},
      {"the way to the next boss hides most",
       [](auto& result) {
         RemoteConfig::showWorldTarget = true;
         RemoteConfig::popupCompleteLevelConfig.showCompleteLevel = 1;
         // Level 5 earns a spin as in the row above, and key 4 earns the pre-treasure. Both still
         // follow the route, while the popups for the skin and the completed level are left out.
         result.mapLevel = result.fakeLevelIndex = 5;
         result.skin = 0;
         MainModel::availablePreTreasureKey = 4;
       },
       "route 5 0\npopup LuckySpin 0\npopup ClaimPreTreasure 0\n"},
      {"once",
       [](auto&) {
         MainModel::availablePreTreasureKey = -1;
         // With this target already noted, the route is not shown again and the popup for the
         // completed level takes its place.
         MainModel::introWorldTarget = {"3"};
       },
       "popup CompleteLevel 1\n"},
      {"the second world begins",
       [](auto& result) {
         result.fakeLevelIndex = 12;
         result.mapLevel = 0;
         // Index 12 with map level 0 in world 1 is the first level of the second world. It shows
         // the route, and the Ramadan popup follows because 12 is in levelsShowRamadan.
         result.worldLevel = 1;
       },
       "route 0 1\npopup EventRamadan 1\n"},
      {"a premium level beside it",
       [](auto& result) {
         result.fakeLevelIndex = 12;
         result.mapLevel = 0;
         result.worldLevel = 1;
         // Same numbers as the row above, but the premium mode leaves out both the route and the
         // Ramadan popup.
         result.playMode = PlayMode::Premium;
       },
       "popup CompleteLevel 1\n"},
      {"level 12 of a longer first world", [](auto& result) { result.mapLevel = result.fakeLevelIndex = 12; },
       "popup CompleteLevel 1\npopup EventRamadan 1\n"},
  };
  for (const Row& row : rows) {
    // The row edits the result that Play has just made, before Open builds the screen that reads
    // it.
    row.make(Play(3, true));
    Open();
    EXPECT_EQ(raised.Take(), row.raised) << row.what;
    Close();
  }
}

TEST_F(HomeEntryTest, TheLastModesMapOpensAgainHoweverTheLevelEnded) {
  RaiseLog shown;
  shown.Watch(MainController::showSurvivalViewEvent, "survival");
  shown.Watch(MainController::showRamadanViewEvent, "ramadan");
  shown.Watch(MainController::showRedBlueViewEvent, "red-blue");
  shown.Watch(MainController::showStickFightViewEvent, "stick");
  shown.Watch(MainController::showPremiumViewEvent, "premium");
  const std::pair<PlayMode, std::string> rows[] = {
      {PlayMode::Survival, "survival\n"}, {PlayMode::Ramadan, "ramadan\n"},     {PlayMode::RedBlue, "red-blue\n"},
      {PlayMode::StickFight, "stick\n"},  {PlayMode::PremiumMode, "premium\n"}, {PlayMode::Normal, ""}};
  for (const auto& [mode, map] : rows) {
    Play(3, true, mode);
    // With the result gone, only the mode in the game info can tell which map to open.
    MainModel::levelResult.reset();  // left through the pause panel
    Open();
    EXPECT_EQ(shown.Take(), map);
    Close();
  }
  Play(3, true, PlayMode::Ramadan);
  OpenReady();
  // This last popup asks for no ad, so finishing it goes straight on to presenting the win.
  MainModel::lastPopup = PopupType::FreeSkinIngame;
  MainController::FinishPopup();
  EXPECT_FALSE(Part("effect-win")->Active());  // the map has presented the win
  Close();
  Play(3, false, PlayMode::DailyChallenge);
  Open();
  // The daily challenge replaces the home view rather than lying over it.
  EXPECT_FALSE(home->Find("canvas/home-view")->Active());
  EXPECT_TRUE(home->Find("canvas/daily-challenge")->Active());
}

TEST_F(HomeEntryTest, EachEndOfALevelHasItsButtons) {
  struct Row {
    const char* what;
    std::function<void()> play;
    std::string atOnce, later;
  };
  // Each row lists what is seen right after opening and again 2.1 seconds later. Only
  // text-nothanks arrives in between, and the first level never gets it.
  const Row rows[] = {
      {"no level yet", [] {}, "worlds play", "worlds play"},
      {"left", [this] { Play(3, true), MainModel::levelResult.reset(); }, "worlds play", "worlds play"},
      {"lost", [this] { Play(6, false); }, "button-retry button-skip", "button-retry button-skip"},
      {"an old level lost", [this] { Play(3, false).isReplay = true; }, "button-retry button-go-on",
       "button-retry button-go-on"},
      {"first level", [this] { Play(0, true); }, "win button-x2-reward", "win button-x2-reward"},
      {"third", [this] { Play(2, true); }, "win button-x2-reward", "win button-x2-reward text-nothanks"},
      {"later", [this] { Play(7, true); }, "win button-x2-reward-ads", "win button-x2-reward-ads text-nothanks"},
      {"odd with two",
       [this] {
         Play(7, true);
         // The video button depends on the level being divisible by this number: 7 % 1 is 0 and
         // shows it, 7 % 2 is 1 and hides it. The value stays set until the fixture ends, so a row
         // added below would see it too.
         RemoteConfig::levelModX2Button = 2;
       },
       "win", "win text-nothanks"},
  };
  for (const Row& row : rows) {
    row.play();
    OpenReady();
    MainController::ToggleMainPanel(true);  // a repeated level's result lies under the level list
    EXPECT_EQ(Seen(), row.atOnce) << row.what;
    RunSeconds(2.1f);
    EXPECT_EQ(Seen(), row.later) << row.what;
    Close();
  }
}

TEST_F(HomeEntryTest, TheWinWaitsForThePopups) {
  AskedAds* ads = AskedAds::Make();
  // The free spin opens a popup that nobody closes, so the reward button must still be missing
  // after eight seconds.
  Play(3, true).hasFreeSpin = true;
  OpenReady();
  RunSeconds(8);
  EXPECT_EQ(Seen(), "win");
  MainModel::lastPopup = PopupType::FreeSkinIngame;  // no ad after this one
  MainController::FinishPopup();
  EXPECT_EQ(Seen(), "win button-x2-reward");
  EXPECT_EQ(ads->Take(), "");
  // The last popup decides whether an ad follows its closing: LuckySpin asks for one,
  // FreeSkinIngame does not.
  MainModel::lastPopup = PopupType::LuckySpin;
  MainController::FinishPopup();
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_POPUP_BACK");
  Part("play")->Get<Button>()->Click();
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_PLAY");
  // The last popup is still LuckySpin, which asked for an ad above. The level that has begun is
  // what holds it back now.
  MainController::FinishPopup();  // the one that began the level has closed
  EXPECT_EQ(ads->Take(), "");
}

TEST_F(HomeEntryTest, TheCoinBarEndsAtTheTotal) {
  Play(3, true).coin = 50;
  Open();
  // The watch begins after these two seconds, so anything the bar reports on opening stays out of
  // the log.
  RunSeconds(2);
  RaiseLog coins;
  coins.Watch(MainController::updateCoinEvent, "");
  MainController::SceneReady(SceneType::Home);
  RunSeconds(6);
  const std::string steps = coins.Take();
  // The steps are five apart at both ends, and the last one equals totalCoin, which the animation
  // must reach exactly.
  EXPECT_TRUE(steps.starts_with(" 905\n 910\n")) << steps;
  EXPECT_TRUE(steps.ends_with(" 995\n 1000\n")) << steps;
  EXPECT_EQ(Part("coin-shower")->Children().size(), 1u);

  Close();
  Play(3, true).coin = 50;
  OpenReady();
  RunSeconds(2);
  // Drops the steps counted so far, so that only the jump caused by hiding the panel is left to
  // read.
  coins.Take();
  MainController::ToggleMainPanel(false);  // a map opens over the flying coins
  // An interrupted count goes to the total in a single step instead of stopping halfway.
  EXPECT_EQ(coins.Take(), " 1000\n");
  Steps(1);
  // The same single child remains as after a full count, so no flying coin is left behind.
  EXPECT_EQ(Part("coin-shower")->Children().size(), 1u);
}

// A map that is closed forgets the result, and a level called off replaces it.
TEST_F(HomeEntryTest, TheShownResultIsPaidAndRetriedWhateverCameSince) {
  AskedAds* ads = AskedAds::Make();
  RaiseLog paid;
  paid.Watch(MainController::bonusCoinEvent, "");
  Play(7, true).coin = 12;
  OpenReady();
  Part("win/win-play-group/button-x2-reward-ads")->Get<Button>()->Click();
  EXPECT_EQ(ads->Take(), "WATCH_AD_X2REWARD");
  // The result disappears between the click and the payment, so the screen has to hold on to the
  // one it showed.
  MainModel::levelResult.reset();
  ads->Pay();
  // The payment is five times the coin value: 12 * 5 = 60.
  EXPECT_EQ(paid.Take(), " 60\n");
  RunSeconds(3);
  EXPECT_EQ(Seen(), "play win");

  Close();
  Play(4, false);
  OpenReady();
  // Game info now names level 1 of world 1. Retry must use the result on the screen, level 4 of
  // world 0.
  MainModel::InitGameInfo(1, 1, PlayMode::Normal);
  Part("fail/button-retry")->Get<Button>()->Click();
  EXPECT_EQ(MainModel::gameInfo->level, 4);
  EXPECT_EQ(MainModel::gameInfo->world, 0);
}

TEST_F(HomeEntryTest, ALevelBeginsOnlyOnce) {
  AskedAds::Make();
  Open();
  auto* play = Part("play")->Get<Button>();
  play->Click();
  EXPECT_FALSE(MainModel::gameInfo);  // the screen is still behind its curtain
  MainController::SceneReady(SceneType::Home);
  play->Click();
  auto begun = MainModel::gameInfo;
  // Without this stop, two empty values would compare equal below and the test would pass with no
  // level begun.
  ASSERT_TRUE(begun);
  play->Click();
  // An unchanged game info shows that the second click did not begin the level anew.
  EXPECT_EQ(MainModel::gameInfo, begun);
}

TEST_F(HomeEntryTest, TheDailyRewardOpensByItselfOnceARun) {
  HomeEntry::m_showDaily = false;
  Reach(0, 3);
  for (const char* opened : {"", "popup DailyReward 1\n", ""}) {  // too early, due, shown already
    Open();
    EXPECT_EQ(raised.Take(), opened);
    Close();
    // Level 6 is reached only after the first visit. Repeating it after the second changes no
    // progress, so only the remembered showing can keep the third visit quiet.
    Reach(0, 6);
  }
}

TEST_F(HomeEntryTest, NewModesAreIntroducedOnce) {
  AskedAds::Make();
  Reach(1, 3);
  RemoteConfig::showWorldTarget = true;
  Play(0, true);
  Open();
  // The route leads into the next level, so finishing its popup must not bring in the new modes.
  MainController::FinishPopup();  // over the route, which goes on into the next level
  EXPECT_EQ(raised.Take(), "route 0 0\n");
  Close();
  MainModel::levelResult.reset();
  // The challenge is removed from memory and from the store, so that the next visit finds none
  // from before.
  MainModel::dailyChallengeInfo.reset();
  Store::Delete(DataKey::DAILY_CHALLENGE_DATA);
  for (const char* introduced : {"new Ramadan 1 …\nnew DailyChallenge 1 …\n", ""}) {
    Open();
    // The introductions come after a short delay, so the log is read only after 0.6 seconds.
    RunSeconds(0.6f);
    EXPECT_EQ(raised.Take(), introduced);
    Close();
  }
}

TEST_F(HomeEntryTest, AMapThatClosesLetsTheNewDaysChallengeIn) {
  Reach(1, 2);  // there is no way to the other modes yet
  for (PlayMode mode : {PlayMode::Survival, PlayMode::DailyChallenge}) {
    // The round before has already introduced the challenge, so it is forgotten again.
    MainModel::dailyChallengeInfo.reset();
    Store::Delete(DataKey::DAILY_CHALLENGE_DATA);
    Play(0, true, mode);
    Open();
    RunSeconds(2);
    // An open map holds the introduction back even after two seconds. Closing it raises the event
    // at once.
    EXPECT_EQ(raised.Take(), "");
    const bool daily = mode == PlayMode::DailyChallenge;
    home->Find(daily ? "canvas/daily-challenge/panel/back" : "canvas/survival-view/panel/back")->Get<Button>()->Click();
    EXPECT_EQ(raised.Take(), "new DailyChallenge 1 …\n");
    Close();
  }
}

TEST_F(HomeEntryTest, TheDailyChallengeIsIntroducedIntoItsPlace) {
  Reach(1, 2);
  Open();
  auto* button = Part("right-button-group/button-daily-challenge");
  EXPECT_FALSE(button->Active());
  RunSeconds(1);
  // The place is taken while the button is still transparent, so the comparison at the end shows
  // that the introduction leaves it where it belongs.
  const Vec3 place = button->Position();
  EXPECT_EQ(button->Get<CanvasGroup>()->alpha, 0);
  RunSeconds(4);
  EXPECT_EQ(button->Get<CanvasGroup>()->alpha, 1);
  EXPECT_EQ(button->Position(), place);
}

TEST_F(HomeEntryTest, AModesFirstLevelBeginsWithOneAd) {
  AskedAds* ads = AskedAds::Make();
  OpenReady();
  Instantiate(Load<Template>("popup-mode-selection").Shared(), home->Find("canvas"))
      ->Get<PopupModeSelection>()
      ->PremiumOnClick();
  // Closing the popup could ask for an ad of its own, but the premium click has already begun a
  // level with one.
  MainController::FinishPopup();
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_PLAY");
}
