/*
 * Opens and closes popups through MainController and compares what then stands on screen, which
 * pins down the queue between them: who shows, who waits, who is dropped when a level begins or
 * ends. Screen checks go through Shown(), which lets a second of game time pass first, so an
 * opening or closing has taken effect before names are compared. The fixture watches the finished
 * event from its constructor on, and raised.Take() tells whether it came and how often.
 */
#include "core/game_controller.h"
#include "core/popups/popup_type.h"
#include "support/popups.h"

struct PopupsTest : PopupTest {
  PopupsTest() { raised.Watch(MainController::finishPopupEvent, "finished"); }

  // What stands there a second later, in drawing order.
  std::string Shown() {
    RunSeconds(1);
    std::string names;
    // Only direct children that are active count, and each name is followed by a space, so an
    // empty screen gives "" and one popup gives "mask popup-update ".
    for (Object* child : popups->Children())
      if (child->Active()) names += child->name + ' ';
    return names;
  }

  RaiseLog raised;
};

TEST_F(PopupsTest, WaitForEachOther) {
  MainController::OpenPopup(PopupType::LevelBonusFail, true);  // time stands still behind it
  MainController::OpenPopup(PopupType::Update, true);
  MainController::OpenPopup(PopupType::ModeSelection, true);
  // Three were asked for at once, yet only the first shows; the others follow in the order of
  // their requests.
  EXPECT_EQ(Shown(), "mask popup-level-bonus-fail ");
  MainController::ClosePopup(PopupType::LevelBonusFail);
  EXPECT_EQ(Shown(), "mask popup-update ");
  MainController::ClosePopup(PopupType::Update);
  EXPECT_EQ(Shown(), "mask popup-mode-selection ");
  // Two popups have closed by now, but the event waits for the queue to run empty and then comes
  // once.
  EXPECT_EQ(raised.Take(), "");
  MainController::ClosePopup(PopupType::ModeSelection);
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(raised.Take(), "finished\n");
}

TEST_F(PopupsTest, WhatWaitsForTheLevelGoesWithIt) {
  MainController::OpenPopup(PopupType::Update, true);
  MainController::OpenPopup(PopupType::ReviveStick, true);
  MainController::OpenPopup(PopupType::ModeSelection, true);
  MainController::OpenPopup(PopupType::Pause, true);
  EXPECT_EQ(Shown(), "mask popup-update ");
  // Takes the waiting ReviveStick and Pause out of the queue but leaves ModeSelection, which is
  // therefore next once Update closes, with nothing after it.
  GameController::Quit(QuitGameReason::Back, false);
  MainController::ClosePopup(PopupType::Update);
  EXPECT_EQ(Shown(), "mask popup-mode-selection ");
  MainController::ClosePopup(PopupType::ModeSelection);
  EXPECT_EQ(Shown(), "");
}

TEST_F(PopupsTest, NoneOfALevelOpensOnceItIsWonOrLeft) {
  MainController::OpenPopup(PopupType::LevelBonusFail, true);  // on its way
  // The level ends while its popup is still opening, so both that one and a later request have to
  // stay away.
  GameController::Finish({}, {});
  MainController::OpenPopup(PopupType::BoostItems, true);
  EXPECT_EQ(Shown(), "");
  MainController::OpenScene(SceneType::Game);
  GameController::Quit(QuitGameReason::Back, false);
  MainController::OpenPopup(PopupType::BoostItems, true);
  EXPECT_EQ(Shown(), "");
  MainController::OpenScene(SceneType::Game);
  MainController::OpenPopup(PopupType::LevelBonusFail, true);
  EXPECT_EQ(Shown(), "mask popup-level-bonus-fail ");
}

TEST_F(PopupsTest, ALevelBeginsWithoutThoseOfHome) {
  MainController::OpenPopup(PopupType::Update, true);
  MainController::OpenPopup(PopupType::ModeSelection, true);
  // When the scene changes, Update has had half a second, ModeSelection is waiting and WatchAds
  // was just requested, so all three stages must be cleared.
  RunSeconds(0.5f);
  MainController::OpenPopup(PopupType::WatchAds, true);  // on its way
  MainController::OpenScene(SceneType::Game);
  EXPECT_EQ(Shown(), "");
  MainController::OpenPopup(PopupType::LevelBonusFail, true);
  EXPECT_EQ(Shown(), "mask popup-level-bonus-fail ");
}

TEST_F(PopupsTest, TheOfferOfAVideoStandsOverAnother) {
  MainController::OpenPopup(PopupType::Update, true);
  MainController::OpenPopup(PopupType::WatchAds, true);
  // The offer doesn't wait behind Update, and asking twice gives one copy: a single close removes
  // it.
  MainController::OpenPopup(PopupType::WatchAds, true);
  EXPECT_EQ(Shown(), "mask popup-update popup-watch-ads ");
  MainController::ClosePopup(PopupType::WatchAds);
  EXPECT_EQ(Shown(), "mask popup-update ");
  MainController::ClosePopup(PopupType::Update);
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(raised.Take(), "finished\n");
}

TEST_F(PopupsTest, OneThatCannotBeShownBlocksNobody) {
  constexpr PopupType kWithoutPopup{3};
  MainController::OpenPopup(kWithoutPopup, true);
  // A request with nothing to show must be passed over, or Update would wait for a close that
  // never comes.
  MainController::OpenPopup(PopupType::Update, true);
  EXPECT_EQ(Shown(), "mask popup-update ");
  // The object goes without ClosePopup; closing its type afterwards must still end it and raise
  // the event.
  Destroy(popups->Find("popup-update"));
  MainController::ClosePopup(PopupType::Update);
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(raised.Take(), "finished\n");
}

TEST_F(PopupsTest, OneOnScreenIsNotOpenedTwice) {
  MainController::OpenPopup(PopupType::Update, true);
  EXPECT_EQ(Shown(), "mask popup-update ");
  MainController::ClearAllPrevPopup();
  // Update is still on screen, so no copy may be queued: one close has to leave the screen empty.
  MainController::OpenPopup(PopupType::Update, true);
  EXPECT_EQ(Shown(), "mask popup-update ");
  MainController::ClosePopup(PopupType::Update);
  EXPECT_EQ(Shown(), "");
}

TEST_F(PopupsTest, AClosingOneTakesNoMoreTaps) {
  NewObject("camera")->Add<Camera>();
  MainController::OpenPopup(PopupType::WatchAds, true);
  // Called only for the second it runs, so that the popup is up before it is tapped.
  Shown();
  Object* close = popups->Find("popup-watch-ads/panel/close");
  int taps = 0;
  close->Get<Button>()->clickedEvent.Listen(popups->Get<PopupManager>(), [&] { ++taps; });
  // Position counts from the middle with y upwards, a touch runs from 0 to 1 with y downwards. A
  // button a quarter of the size right of and above the middle is touched at 0.75, 0.25.
  const Vec2 place = close->Position(), size = Canvas::Size() * popups->Scale();
  // Each tap is a press and a release in steps of their own; the second falls while the popup is
  // closing and must not be counted.
  for (int tap = 0; tap < 2; ++tap)
    for (bool down : {true, false}) {
      Input::FeedTouch(0, {0.5f + place.x / size.x, 0.5f - place.y / size.y}, down);
      Steps(1);
    }
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(Shown(), "");
}
