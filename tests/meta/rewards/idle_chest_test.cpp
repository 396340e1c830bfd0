/*
 * Checks the chest that fills by the wall clock on a level's display: a chain of five, each with
 * its own wait and gift, and then a long rest. A test sets the held clock, builds the game display
 * anew as on entering a level, taps the chest and compares its label and the player's possessions.
 * Progress is kept in the store, so it outlives each display. The chest pointer is null while the
 * chain rests, and it is looked up again by each Open.
 */
#include "core/main_model.h"
#include "meta/rewards/idle_chest_manager.h"

#include "core/game_controller.h"
#include "core/save/data_key.h"
#include "core/save/player_pref_controller.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "play/cutscene/cut_scene_controller.h"
#include "support/ads.h"
#include "support/game.h"
#include "support/wall_clock.h"

struct IdleChestTest : GameTest {
  IdleChestTest() {
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    LeaderBoardManager::api = NewObject("leaderboard")->Add<LeaderBoardManager>();
    ads = AskedAds::Make();
    Reach(0, 8);
    MainModel::InitGameInfo(8, 0, PlayMode::Normal);
    MainModel::totalCoin = MainModel::totalHeart = 0;
    MainModel::unlockSkins = {"1"};
    Open();
  }

  // The display of a newly entered level.
  void Open() {
    if (game) Destroy(game);
    // Lets the old display go before the new one is built, so that the search below can't find the
    // old chest.
    Steps(1);
    game = Instantiate(Load<Template>("game").Shared());
    Steps(2);
    GameController::initUIEvent(3);
    Steps(2);
    chest = FindFirst<IdleChestManager>();
  }
  void OpenAfter(double seconds) {
    // The held clock takes a moment and not a span, so the spans are added up here. Time passed in
    // RunSeconds isn't part of that sum.
    clock.Set(now += seconds);
    Open();
  }
  void OpenAtLast() {
    Store::SetInt(DataKey::IDLE_CHEST_INDEX, 4);
    // Without the stored countdown the fifth chest, at index 4, starts its full wait of 15
    // minutes.
    Store::Delete(DataKey::CHEST_COUNTDOWN_TIME);
    Open();
  }
  void Tap() { chest->m_button->Tapped(); }
  // A dash stands for a chest that isn't there, so a failing test prints something instead of
  // crashing.
  std::string Label() const { return chest ? chest->m_timerText->text : "-"; }
  static std::string Owned() {
    return fmt::format("{} coins, {} hearts, {} potions, {}", MainModel::totalCoin, MainModel::totalHeart,
                       PlayerPrefController::GetBoosterAmount(BoosterType::GoldPotion), MainModel::unlockSkins.back());
  }

  HeldWallClock clock;
  double now = 0;
  AskedAds* ads;
  Object* game = nullptr;
  IdleChestManager* chest = nullptr;
};

TEST_F(IdleChestTest, EachOfTheChainPaysOnceThenItRestsForTwelveHours) {
  struct Row {
    const char *looks, *after;
    bool video;
  };
  for (const auto& [looks, after, video] : {Row{"1", "200 coins, 0 hearts, 0 potions, 1", false},
                                            {"2", "200 coins, 1 hearts, 0 potions, 1", false},
                                            {"3", "700 coins, 1 hearts, 0 potions, 1", true},
                                            {"4", "700 coins, 1 hearts, 1 potions, 1", true},
                                            {"5", "700 coins, 1 hearts, 1 potions, 5", true}}) {
    EXPECT_EQ(chest->m_chestSpine->skin, looks);
    const std::string before = Owned();
    Tap();
    EXPECT_EQ(Owned(), before) << "it isn't full yet";
    // One second more than the longest wait in the chain, 15 minutes, fills any of the five.
    OpenAfter(901);
    // The second tap must neither pay nor ask for anything more.
    for (int i = 0; i < 2; ++i) Tap();
    EXPECT_EQ(ads->Take().empty(), !video);
    // The chests with a video pay when it ends, the first two at the tap.
    EXPECT_EQ(Owned(), video ? before : after);
    ads->Pay();
    EXPECT_EQ(Owned(), after);
    RunSeconds(4);
    EXPECT_FALSE(chest->Claiming());
  }
  Open();
  EXPECT_FALSE(chest) << "it rests";
  OpenAfter(12 * 3600);
  // After twelve hours the chain starts again with the first chest and its five minutes.
  EXPECT_EQ(Label(), "05:00");
  EXPECT_EQ(Owned(), "700 coins, 1 hearts, 1 potions, 5");
}

TEST_F(IdleChestTest, ALevelLeftWhileItOpensHasPaidAlready) {
  OpenAfter(301);
  EXPECT_EQ(Label(), "Ready");
  Tap();
  // Leaves the level while the lid is still moving. The 200 coins are there, and the second chest
  // has begun its three minutes.
  Open();
  EXPECT_EQ(MainModel::totalCoin, 200);
  EXPECT_EQ(Label(), "03:00");
  OpenAfter(100);
  // 180 - 100 leaves 80 seconds.
  EXPECT_EQ(Label(), "01:20");
}

TEST_F(IdleChestTest, TheLastOneWaitsForAnHour) {
  OpenAtLast();
  EXPECT_EQ(Label(), "15:00");
  OpenAfter(900);
  // Once full, the last chest shows how long it can still be claimed. 3590 seconds later 10 are
  // left, and after those a tap asks for no video.
  EXPECT_EQ(Label(), "59:59");
  OpenAfter(3590);
  EXPECT_EQ(Label(), "00:10");
  RunSeconds(11);
  Tap();
  EXPECT_EQ(ads->Take(), "");
  Open();
  EXPECT_FALSE(chest);
}

TEST_F(IdleChestTest, WhoHasAllSkinsGetsCoins) {
  // With no skin left to give, the last chest pays 2000 coins instead.
  MainModel::unlockSkins = {"5", "7"};
  OpenAtLast();
  OpenAfter(900);
  Tap();
  ads->Pay();
  EXPECT_EQ(Owned(), "2000 coins, 0 hearts, 0 potions, 7");
}

TEST_F(IdleChestTest, ACutsceneHidesItOnceItHasOpened) {
  // The same two calls come both before and during an opening, to show that only an opening delays
  // the hiding.
  auto begin = [] {
    CutSceneController::DoCutSceneTransition(true, 0.5f, false);
    GameController::ActivateUI(false);
  };
  begin();
  EXPECT_FALSE(chest->object->Active());
  GameController::ActivateUI(true);
  RunSeconds(2.1f);
  EXPECT_EQ(Label(), "04:58") << "it goes on counting";

  OpenAfter(301);
  Tap();
  begin();
  // The chest has been tapped, so it stays visible until its opening is over.
  EXPECT_TRUE(chest->object->Active());
  RunSeconds(4);
  EXPECT_FALSE(chest->object->Active());
  GameController::ActivateUI(true);
  EXPECT_EQ(Label(), "03:00");
}

TEST_F(IdleChestTest, AChainThatWasLongerOnceBeginsAnew) {
  // The chain has the indexes 0 to 4, so a stored 9 points past its end and the first chest is
  // taken.
  Store::SetInt(DataKey::IDLE_CHEST_INDEX, 9);
  Open();
  EXPECT_EQ(Label(), "05:00");
}
