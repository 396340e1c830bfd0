/*
 * Feeds keys, touches and button calls to the game's controls and compares the actions they raise,
 * frame by frame. The listeners append a word to one string as each action is raised, so the
 * expected texts check the order as well as the number. The other tests stop, hide or pause the
 * controls through GameController and MainModel, and look at which buttons are shown.
 */
#include "play/display/input_controller.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "objects/flow/people/object_chooseable.h"
#include "support/game.h"

// The game's own controls, with a listener that writes down what they raise in each frame.
class InputControllerTest : public GameTest {
 protected:
  InputControllerTest() {
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    auto* canvas = Make(R"({"components": [{"class": "Canvas"}], "children": [{"template": "controls"}]})");
    controls = canvas->Child(0)->Get<InputController>();
    // A separate object carries the listeners, so they go on hearing while the controls are
    // hidden.
    auto* ear = NewObject("ear")->Add<Rect>();
    auto note = [&](Event<>& action, const char* word) {
      action.Listen(ear, [this, word] { (heard += heard.empty() ? "" : " ") += word; });
    };
    note(InputController::leftAction, "left");
    note(InputController::rightAction, "right");
    note(InputController::jumpAction, "jump");
    note(InputController::releaseMove, "release");
    note(InputController::fightAction, "fight");
    note(InputController::dashAction, "dash");
    GameController::ReadyPlay();
    Steps(1);
  }

  // Clears first, so the result holds what this one frame raised and nothing from direct calls
  // made before it.
  std::string NextFrame() {
    heard.clear();
    Steps(1);
    return heard;
  }

  InputController* controls;
  std::string heard;
};

TEST_F(InputControllerTest, KeysBecomeActions) {
  // A frame without a direction raises "release", even when no key was down before. A held jump
  // key raises the jump again in each frame, while fight and dash come once, in the frame of the
  // press.
  struct {
    Key key;
    const char *down, *held, *up;
  } cases[] = {
      {Key::Left, "left", "left", "release"},
      {Key::Right, "right", "right", "release"},
      {Key::Space, "jump release", "jump release", "release"},
      {Key::Up, "jump release", "jump release", "release"},
      {Key::S, "release fight", "release", "release"},
      {Key::D, "release dash", "release", "release"},
  };
  for (auto& test : cases) {
    Input::FeedKey(test.key, true);
    EXPECT_EQ(NextFrame(), test.down);
    EXPECT_EQ(NextFrame(), test.held);
    Input::FeedKey(test.key, false);
    EXPECT_EQ(NextFrame(), test.up);
  }
}

TEST_F(InputControllerTest, TheFighterJumpsOnceAPress) {
  // In this mode holding does not repeat the jump, whether it comes from the key or from the
  // button.
  MainModel::gameInfo->playMode = PlayMode::StickFight;
  Input::FeedKey(Key::Space, true);
  EXPECT_EQ(NextFrame(), "jump release");
  EXPECT_EQ(NextFrame(), "release");
  controls->OnJumpPointerEnter();
  EXPECT_EQ(NextFrame(), "jump release");
  EXPECT_EQ(NextFrame(), "release");
}

TEST_F(InputControllerTest, FingersPressTheZones) {
  // Positions are fractions of the screen, and the first number tells the fingers apart. Finger 1
  // slides from the left zone into the right one without being lifted, while finger 2 keeps
  // jumping.
  Input::FeedTouch(1, {0.08f, 0.85f}, true);
  EXPECT_EQ(NextFrame(), "left");
  Input::FeedTouch(2, {0.9f, 0.85f}, true);
  EXPECT_EQ(NextFrame(), "left jump");
  Input::FeedTouchMove(1, {0.2f, 0.85f});
  EXPECT_EQ(NextFrame(), "right jump");
  Input::FeedTouch(1, {0.2f, 0.85f}, false);
  Input::FeedTouch(2, {0.9f, 0.85f}, false);
  EXPECT_EQ(NextFrame(), "release");
}

TEST_F(InputControllerTest, LeftWinsOverRight) {
  controls->OnLeftPointerEnter();
  // Both directions are held now. The pause must drop the two of them, or right would take over
  // afterwards.
  controls->OnRightPointerEnter();
  EXPECT_EQ(NextFrame(), "left");
  controls->AppPaused(true);
  EXPECT_EQ(NextFrame(), "release") << "nothing is held after a pause";
}

TEST_F(InputControllerTest, TheHubStopsHidesAndResumesIt) {
  controls->OnLeftPointerEnter();
  // Stopped controls stay on the screen but raise nothing, not even a release, and the fight click
  // is lost instead of being kept for later.
  GameController::StopPlayer(false);
  controls->FightOnclick();
  EXPECT_EQ(NextFrame(), "");
  EXPECT_TRUE(controls->object->Active());
  GameController::ResumePlayer();
  EXPECT_EQ(NextFrame(), "release");
  heard.clear();
  GameController::ActiveInput(false);
  // The release comes from the call itself, before a further frame, so a hero does not roll on
  // when the controls vanish.
  EXPECT_EQ(heard, "release");
  EXPECT_FALSE(controls->object->Active());
  EXPECT_EQ(NextFrame(), "");
  GameController::ActiveInput(true);
  EXPECT_EQ(NextFrame(), "release");
}

TEST_F(InputControllerTest, AVideoDoesNotTakeThemFromABossThatEnters) {
  GameController::BossAppear();
  GameController::ReleaseInput();
  EXPECT_FALSE(controls->object->Active());
  // The video's release hid the controls during the boss's entrance; the boss being ready has to
  // bring them back.
  GameController::BossReady();
  EXPECT_TRUE(controls->object->Active());
}

TEST_F(InputControllerTest, AnArrowPressedWhileItWasStoppedCountsAfterwards) {
  Input::FeedKey(Key::Left, true);
  EXPECT_EQ(NextFrame(), "left");
  GameController::StopPlayer(false);
  // The keys change hands while nothing is raised. After resuming, what is held at that moment
  // counts, so the hero goes right and not left.
  Input::FeedKey(Key::Left, false);
  Input::FeedKey(Key::Right, true);
  EXPECT_EQ(NextFrame(), "");
  GameController::ResumePlayer();
  EXPECT_EQ(NextFrame(), "right");
}

TEST_F(InputControllerTest, NothingActsInThePauseButAReleaseCounts) {
  Input::FeedKey(Key::Left, true);
  EXPECT_EQ(NextFrame(), "left");
  MainModel::paused = true;
  for (Key key : {Key::Space, Key::S, Key::D}) Input::FeedKey(key, true);
  EXPECT_EQ(NextFrame(), "");
  // Jump, fight and dash were pressed and let go within the pause and must leave no trace. The
  // arrow was down before it, so letting go shows as a plain release afterwards.
  for (Key key : {Key::Left, Key::Space, Key::S, Key::D}) Input::FeedKey(key, false);
  EXPECT_EQ(NextFrame(), "");
  MainModel::paused = false;
  EXPECT_EQ(NextFrame(), "release");
}

TEST_F(InputControllerTest, ChoosingTakesThePlaceOfJumping) {
  auto* choice = NewObject("choice")->Add<ObjectChooseable>();
  ObjectChooseable* chosen = nullptr;
  GameController::makeChoiceEvent.Listen(choice, [&](ObjectChooseable* made) { chosen = made; });
  // The model's current choice is set first, because the click passes no object of its own.
  MainModel::currentChoice = choice;
  GameController::ActivateChoosing(true, choice);
  EXPECT_FALSE(controls->m_buttonJump->Active());
  controls->MakeChoiceOnClick();
  EXPECT_EQ(chosen, choice);
  EXPECT_TRUE(controls->m_buttonJump->Active());
  EXPECT_FALSE(controls->m_buttonMakeChoice->Active());
}

TEST_F(InputControllerTest, ASkinBoughtInTheLevelSwapsToAndFro) {
  std::vector<std::string> worn;
  GameController::swapSkinEvent.Listen(controls, [&](const std::string& skin) { worn.push_back(skin); });
  // The event alone is not enough to show the button; a swappable skin must be stored in the
  // model.
  GameController::buySkinIngameEvent("5", Vec3());
  EXPECT_FALSE(controls->m_buttonSwapSkin->Active()) << "nothing was stored";
  MainModel::m_swapableSkin = "5";
  GameController::buySkinIngameEvent("5", Vec3());
  EXPECT_TRUE(controls->m_buttonSwapSkin->Active());
  // Gives the burst on the button time to go, which the count of children below relies on.
  RunSeconds(3);
  // The first click puts on the bought skin and the second returns to the one worn before, hence
  // "5" and then "1".
  controls->SwapSkinOnClick();
  controls->SwapSkinOnClick();
  EXPECT_EQ(worn, (std::vector<std::string>{"5", "1"}));
  EXPECT_EQ(controls->m_buttonSwapSkin->Children().size(), 1u) << "the burst is gone";
  // The value is static and would otherwise still be there for the next test.
  MainModel::m_swapableSkin.clear();
}

TEST_F(InputControllerTest, ButtonsShowWhatTheHeroesOffer) {
  EXPECT_FALSE(controls->m_buttonSwitch->Active() || controls->m_buttonDash->Active());
  GameController::OfferDash();
  EXPECT_TRUE(controls->m_buttonDash->Active());
  Object *red = NewObject("red"), *blue = NewObject("blue");
  GameController::OfferSwitch(PlayerType::Red, red);
  GameController::OfferSwitch(PlayerType::Blue, blue);
  EXPECT_TRUE(controls->m_buttonSwitch->Active());
  // Tells the model that red is in control, so the click has to hand over to blue.
  MainModel::currentPlayer = PlayerType::Red;
  Object* inControl = red;
  GameController::changePlayerEvent.Listen(controls, [&](PlayerType, Object* hero) { inControl = hero; });
  controls->SwitchCharacterOnClick();
  EXPECT_EQ(inControl, blue);
  // Sets the static current player back to red for the tests that follow.
  GameController::ChangePlayer(PlayerType::Red, red);
}

TEST_F(InputControllerTest, EnterSwitchesHeroesForWhoRollsOnAfterAClick) {
  Object *red = NewObject("red"), *blue = NewObject("blue");
  GameController::OfferSwitch(PlayerType::Red, red);
  GameController::OfferSwitch(PlayerType::Blue, blue);
  GameController::ChangePlayer(PlayerType::Red, red);
  // A selected button could take Enter as a click on itself. Here Enter has to switch the heroes,
  // even with an arrow key held.
  Object* clicked = Make(R"({"components": [{"class": "Rect"}, {"class": "Button"}]})", controls->object->Parent());
  Input::Select(clicked);
  for (Key key : {Key::Right, Key::Enter}) {
    Input::FeedKey(key, true);
    Steps(1);
  }
  EXPECT_EQ(MainModel::currentPlayer, PlayerType::Blue);
  GameController::ChangePlayer(PlayerType::Red, red);
}
