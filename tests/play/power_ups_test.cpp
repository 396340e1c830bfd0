/*
 * Plays with the power-up widgets as the game would, through GameController calls and passing
 * time, and looks at which of them show. The fixture builds the widgets under a canvas after a
 * level has been set up, then gathers used boosters in one log and trigger keys in another. The
 * first test follows the countdown of the big form, the second the stock of a booster.
 */
#include "core/game_controller.h"
#include "core/level_types.h"
#include "core/main_model.h"
#include "core/save/player_pref_controller.h"
#include "support/game.h"

struct PowerUpsTest : GameTest {
  PowerUpsTest() {
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    Object* canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    widgets = Make(R"({"template": "power-ups", "name": "power-ups"})", canvas);
    raised.Watch(GameController::useBoosterEvent, "use");
    GameController::triggerEvent.Listen(widgets->Find("big-form")->Get<Rect>(),
                                        [this](std::string key, bool, Object*) { keys += key + ' '; });
  }
  // Eating hands over the time of 2, both keys and whether a video can be had; activating then
  // starts the form. The tests need the two calls in this order.
  void TakeBigForm(bool hasAds) {
    GameController::EatZazErorObject(2, "first", "second", hasAds);
    GameController::ActivateZazEror(true, "first", "second");
  }
  bool Shown(const char* path) { return widgets->Find(path)->ActiveInHierarchy(); }

  Object* widgets;
  RaiseLog raised;
  std::string keys;
};

TEST_F(PowerUpsTest, TheBigFormCanBeExtendedOnce) {
  TakeBigForm(true);
  RunSeconds(1);
  GameController::ActiveInput(false);
  RunSeconds(5);
  EXPECT_FALSE(Shown("big-form/countdown/extend")) << "the count stands while the input is off";
  GameController::ActiveInput(true);
  // Only time with the input on counts: 1 s before the break and 1.2 s after it make 2.2, just
  // past the 2 given. Had the 5 s between counted, the offer would have come too early.
  RunSeconds(1.2f);
  EXPECT_TRUE(Shown("big-form/countdown/extend"));

  TakeBigForm(false);
  EXPECT_FALSE(Shown("big-form/countdown/extend"));
  RunSeconds(2.5f);
  TakeBigForm(false);  // while the countdown shrinks away
  RunSeconds(1.5f);
  EXPECT_TRUE(Shown("big-form/countdown"));
  // The scale must be back at full size. A shrinking left running from the last countdown would
  // make the new one small or hide it, though only 1.5 s of its 2 have gone.
  EXPECT_EQ(widgets->Find("big-form/countdown")->LocalScale().x, 1);
  RunSeconds(2);
  EXPECT_FALSE(Shown("big-form/countdown"));
  EXPECT_EQ(keys, "first second second ");
}

TEST_F(PowerUpsTest, ABoosterIsUsedUpUnlessTheSkinCarriesIt) {
  RunSeconds(0.1f);
  EXPECT_FALSE(Shown("magnet/button"));
  PlayerPrefController::SetBoosterAmount(BoosterType::Magnet, 1);
  // Stops the test if the button is hidden, as the click below makes sense only on a shown one.
  ASSERT_TRUE(Shown("magnet/button"));
  widgets->Find("magnet/button")->Get<Button>()->Click();
  EXPECT_EQ(raised.Take(), "use Magnet\n");
  // The single magnet is spent by the click, so its button goes. The potion's button never came,
  // since only the magnet's amount was set.
  EXPECT_FALSE(Shown("magnet/button"));
  EXPECT_FALSE(Shown("gold-potion/button"));
}
