/*
 * Opens the pause, revive and boost popups over a running level and checks what they do to time,
 * music, coins and the way the level ends. A test sets up the mode and the static settings first,
 * then opens a panel, because the panel reads them as it appears. After that it taps or lets time
 * pass and asks the raise log which game events came out. Tests that open several panels in a row
 * close each and give it a second to go before the next one.
 */
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/data_key.h"
#include "core/sound_manager.h"
#include "play/panels/panel_boost_items.h"
#include "play/panels/panel_pause.h"
#include "play/panels/revive_panel.h"
#include "services/ads/ads_manager.h"
#include "support/popups.h"

struct PanelsTest : PopupTest {
  PanelsTest() {
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    AdsManager::api = NewObject("ads")->Add<AdsManager>();  // without a service there is never a video
    Play(PlayMode::Normal);
    raised.Watch(GameController::quitEvent, "quit");
  }
  // These settings are static and outlast the fixture, so a layout or a pause left behind would
  // change the tests that run later.
  ~PanelsTest() override {
    RemoteConfig::uiPopupReviveVersion = 0;
    RemoteConfig::reviveSkipSetting = {};
    MainModel::paused = false;
  }

  template <class Panel>
  Panel* Open(PopupType type) {
    MainController::OpenScene(SceneType::Game);  // the panel before may have left its level
    // The qualified name is needed: this Open hides the one of the base, and an unqualified call
    // would find itself.
    return PopupTest::Open<Panel>(type);
  }
  void Play(PlayMode mode, int level = 0) { MainModel::InitGameInfo(level, 0, mode); }

  // Take hands out what was raised since the last Take and empties the log, which is why the tests
  // can expect an empty string between two events.
  RaiseLog raised;
};

TEST_F(PanelsTest, TheLevelStandsStillBehindThePause) {
  auto* pause = Open<PanelPause>(PopupType::Pause);
  EXPECT_EQ(Time::Scale(), 0);
  EXPECT_TRUE(MainModel::paused);
  Tap(pause, "panel/resume");
  // The closing has to finish although the pause put the time scale at 0, so it can't depend on
  // scaled game time.
  RunSeconds(1);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_FALSE(MainModel::paused);
}

TEST_F(PanelsTest, OnlyTheNextLevelCanBeSkipped) {
  // Progress stands at level 4 of the first world. In normal mode level 4 may therefore be skipped
  // and level 2, already behind the player, may not. Bonus mode offers the skip at level 2 as
  // well, while RedBlue refuses it even at level 4.
  Reach(0, 4);
  struct Row {
    PlayMode mode;
    int level;
    bool skips;
  };
  for (auto [mode, level, skips] : {Row{PlayMode::Normal, 4, true},
                                    {PlayMode::Normal, 2, false},
                                    {PlayMode::Bonus, 2, true},
                                    {PlayMode::RedBlue, 4, false}}) {
    Play(mode, level);
    auto* pause = Open<PanelPause>(PopupType::Pause);
    EXPECT_EQ(pause->m_buttonSkip->interactable, skips) << EnumName(mode) << level;
    pause->CloseOnclick();
    RunSeconds(1);
  }
}

TEST_F(PanelsTest, SwitchingTheMusicOffInThePauseLeavesTheEffectsOn) {
  auto* pause = Open<PanelPause>(PopupType::Pause);
  pause->m_music->Tapped();
  // The default passed is 1, so reading 0 proves that the tap wrote the setting. Opening the pause
  // again then shows that the switch takes its state from what was kept.
  EXPECT_EQ(Store::GetInt(DataKey::MUSIC, 1), 0);
  EXPECT_FALSE(SoundManager::IsMusicOn());
  pause->CloseOnclick();
  RunSeconds(1);
  EXPECT_TRUE(SoundManager::IsSoundOn());
  EXPECT_FALSE(Open<PanelPause>(PopupType::Pause)->m_music->On());
}

TEST_F(PanelsTest, TheLevelIsLostWhenTheCountRunsOut) {
  struct Row {
    PopupType type;
    int layout;
    float seconds;
  };
  for (auto [type, layout, seconds] : {Row{PopupType::Revive, 0, 10},
                                       {PopupType::Revive, 1, 10},
                                       {PopupType::Revive, 3, 5},
                                       {PopupType::ReviveRedBlue, 0, 10},
                                       {PopupType::ReviveStick, 0, 10}}) {
    RemoteConfig::uiPopupReviveVersion = layout;
    auto* panel = Open<RevivePanel>(type);
    // A whole float prints without a fraction, so 10 reads "(10)".
    EXPECT_EQ(panel->m_textTime->text, fmt::format("({})", seconds));
    // Looks 1.5 s before the end and 0.5 s after it. For 10 s that is 8.5 s with nothing raised
    // and 10.5 s with the level lost; for 5 s it is 3.5 s and 5.5 s.
    RunSeconds(seconds - 1.5f);
    EXPECT_EQ(raised.Take(), "") << EnumName(type) << layout;
    RunSeconds(2);
    EXPECT_EQ(raised.Take(), "quit Fail 1\n") << EnumName(type) << layout;
  }
}

TEST_F(PanelsTest, WithoutAVideoTheBallsCountGoesOn) {
  // Both counts start at 10 and the button is pressed after 2.6 s. The first panel goes on to 4.6
  // s, which leaves 5.4 and reads 5. The RedBlue one stays where the press found it, with 7.4
  // left, and reads 7.
  for (auto [type, left] : {std::pair{PopupType::Revive, "(5)"}, {PopupType::ReviveRedBlue, "(7)"}}) {
    auto* panel = Open<RevivePanel>(type);
    RunSeconds(2.6f);
    panel->RiviveOnclick();
    RunSeconds(2);
    EXPECT_EQ(panel->m_textTime->text, left) << EnumName(type);
    EXPECT_EQ(raised.Take(), "");
    panel->CloseOnclick();
    // A second tap on a closing panel must not end the level again: one quit is expected for the
    // two calls.
    panel->CloseOnclick();
    EXPECT_EQ(raised.Take(), "quit Fail 1\n");
    RunSeconds(1);
  }
}

TEST_F(PanelsTest, ALevelLostOftenMayBeSkipped) {
  struct Row {
    PlayMode mode;
    int shown;
    bool hasAds;
    const char* buttons;
  };
  for (auto [mode, shown, hasAds, buttons] : {Row{PlayMode::Normal, 1, true, ""},
                                              {PlayMode::Normal, 2, true, "ad"},
                                              {PlayMode::Normal, 2, false, "free"},
                                              {PlayMode::Ramadan, 2, true, ""}}) {
    Play(mode);
    // The count is started from zero and raised by hand before the panel opens, so a row's number
    // is how often the popup had been shown earlier.
    MainModel::gameInfo->ResetPopupReviveCount();
    for (int i = 0; i < shown; ++i) MainModel::gameInfo->OnPopupReviveShown();
    RemoteConfig::reviveSkipSetting.hasAds = hasAds;
    auto* panel = Open<PanelRivive>(PopupType::Revive);
    // Both names go into one string, so two buttons showing together would read "adfree" and fail.
    std::string offered;
    if (panel->m_buttonSkipAd->Active()) offered += "ad";
    if (panel->m_buttonSkipFree->Active()) offered += "free";
    EXPECT_EQ(offered, buttons);
    panel->CloseOnclick();
    RunSeconds(1);
  }
}

TEST_F(PanelsTest, TheBossesOffersAreSoldOnceAndThenTheFightBegins) {
  raised.Watch(GameController::boostItemEvent, "fight");
  auto damage = std::make_shared<BoostDamageItem>();
  auto health = std::make_shared<BoostHealthItem>();
  damage->active = health->active = true;
  damage->price = 100;
  health->price = 150;
  // Together the offers cost 100 + 150 = 250. With 200 coins the damage is bought, 100 remain and
  // the health is too dear, so the panel waits to be closed. With 250 both are sold, nothing
  // remains, and the panel goes without a tap.
  for (int coins : {200, 250}) {
    MainModel::totalCoin = coins;
    auto* panel = Open<PanelBoostItems>(PopupType::BoostItems);
    GameController::ActiveBoostItem(damage);
    GameController::ActiveBoostItem(health);
    Tap(panel, "panel/items/damage/button-buy");
    Tap(panel, "panel/items/health/button-buy");
    bool both = coins == 250;
    EXPECT_EQ(MainModel::totalCoin, both ? 0 : 100);
    RunSeconds(0.4f);
    // Buying alone doesn't start the fight at once; 0.4 s after the taps the event is still to
    // come, even when both offers are gone.
    EXPECT_EQ(raised.Take(), "");
    if (!both) panel->CloseOnclick();
    RunSeconds(1);
    EXPECT_EQ(raised.Take(), "fight\n") << coins;
  }
}

TEST_F(PanelsTest, TheOffersGoWithTheLevelThatBeginsAnew) {
  raised.Watch(GameController::boostItemEvent, "fight");
  Ref<PanelBoostItems> panel = Open<PanelBoostItems>(PopupType::BoostItems);
  GameController::ReplayGame(false);
  RunSeconds(1);
  // The reference may have become empty or the panel may merely be switched off; either counts as
  // gone. The log must then hold the quit alone, with no fight for a level that has been left.
  EXPECT_FALSE(panel && panel->ActiveAndOn());
  EXPECT_EQ(raised.Take(), "quit Replay 0\n");
}
