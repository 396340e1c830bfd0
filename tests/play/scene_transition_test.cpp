/*
 * Drives the screen transition through its callers: scene changes, teleports and cutscenes. Switch
 * asks for an opening or closing and its callback notes the end in a string, which DoneAfter runs
 * time for and then empties. The height of the bottom bar tells how far the screen is shut, 540
 * for closed and 0 for open, and the block object tells whether taps are held back. The later
 * tests let two of these callers meet halfway, where each side must still hear that its part is
 * done.
 */
#include "play/effects/scene_transition.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/sound_manager.h"
#include "play/cutscene/cut_scene_controller.h"
#include "support/game.h"

struct SceneTransitionTest : GameTest {
  SceneTransitionTest() {
    Object* canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    transition = Make(R"({
      "components": [{"class": "Rect"}, {"class": "SceneTransition", "m_blockInput": "block", "m_top": "top",
                      "m_bot": "bottom", "m_maskV": "mask", "m_fastForward": "fast"}],
      "children": [
        {"name": "block"}, {"name": "fast"},
        {"name": "top", "components": [{"class": "Rect"}]}, {"name": "bottom", "components": [{"class": "Rect"}]},
        {"name": "mask", "components": [{"class": "ClipPlayer", "clips": "mask-v"},
          {"class": "MaskVController", "m_sceneTransition": "", "m_animator": "mask", "m_mask": "mask/mask",
           "m_bg": "mask/back", "m_vImage": "mask/emblem"}],
         "children": [{"name": "back", "components": [{"class": "ImageView"}]},
                      {"name": "mask", "components": [{"class": "ImageView"}]},
                      {"name": "emblem", "components": [{"class": "ImageView"}]}]}
      ]
    })",
                      canvas);
    Steps(1);
  }
  // The flag is static, so it is put back for the tests that follow.
  ~SceneTransitionTest() override { RemoteConfig::useVMask = false; }

  void Switch(bool open) {
    MainController::DoSceneTrasition(open, [this, open] { done += open ? "opened " : "closed "; });
  }
  // Returns what has finished since the string was last emptied, so an end that comes twice or too
  // early shows up in the next comparison.
  std::string DoneAfter(float seconds) {
    RunSeconds(seconds);
    return std::exchange(done, {});
  }
  float Bar() const { return transition->Find("bottom")->Get<Rect>()->Size().y; }
  bool Blocked() const { return transition->Find("block")->Active(); }

  Object* transition;
  std::string done;
};

TEST_F(SceneTransitionTest, BarsOpenAndCloseTheScreen) {
  // The screen starts closed. An opening is still under way after 0.4 s and done by 0.6 s, and
  // taps are held back for just that long.
  EXPECT_FLOAT_EQ(Bar(), 540);
  Switch(true);
  EXPECT_EQ(DoneAfter(0.4f), "");
  EXPECT_TRUE(Blocked());
  EXPECT_EQ(DoneAfter(0.2f), "opened ");
  EXPECT_FALSE(Blocked());
  EXPECT_FLOAT_EQ(Bar(), 0);
  Switch(true);
  // No time passes here: opening an open screen has nothing to move, but the caller is still told
  // at once.
  EXPECT_EQ(DoneAfter(0), "opened ");
  Switch(false);
  EXPECT_EQ(DoneAfter(0.6f), "closed ");
  EXPECT_FLOAT_EQ(Bar(), 540);
}

TEST_F(SceneTransitionTest, ASceneThatIsBeingLeftDoesntOpen) {
  Switch(true);
  DoneAfter(1);
  Switch(false);
  EXPECT_TRUE(Blocked());
  RunSeconds(0.25f);
  // Asked for halfway through the closing, this opening is dropped, callback included: only
  // "closed " arrives. Its caller waits in vain until another scene is opened, after which Switch
  // works again.
  Switch(true);
  EXPECT_EQ(DoneAfter(1), "closed ");
  EXPECT_TRUE(Blocked()) << "nobody sees what a tap would hit";
  MainController::OpenScene(SceneType::Home);
  Switch(true);
  EXPECT_EQ(DoneAfter(1), "opened ");
  EXPECT_FALSE(Blocked());
}

TEST_F(SceneTransitionTest, ATeleportHappensBehindClosedBars) {
  Switch(true);
  DoneAfter(1);
  RaiseLog raised;
  raised.Watch(GameController::maskTeleClosedEvent, "moved");
  GameController::Teleport(Vec3(1, 2, 0));
  RunSeconds(0.9f);
  EXPECT_EQ(raised.Take(), "");
  // The bars need between 0.9 and 1.2 s to shut, and the move is announced only then, with the bar
  // at its full 540. Within 2 s more they are open again and taps go through.
  RunSeconds(0.3f);
  EXPECT_EQ(raised.Take(), "moved …\n");
  EXPECT_FLOAT_EQ(Bar(), 540);
  RunSeconds(2);
  EXPECT_FLOAT_EQ(Bar(), 0);
  EXPECT_FALSE(Blocked());
}

TEST_F(SceneTransitionTest, ATeleportEndsAlsoInAPause) {
  Switch(true);
  DoneAfter(1);
  GameController::Teleport(Vec3(1, 2, 0));
  // Holds time until the end of the test, so the teleport must run on real time. If it stood still
  // with the game, its block would stay over the pause.
  const TimeHold pause = TimeHold::Now();
  RunSeconds(3.1f);
  EXPECT_FALSE(Blocked()) << "nobody could end the pause";
}

TEST_F(SceneTransitionTest, TheMaskCanReplaceTheBars) {
  transition->Find("mask")->SetActive(true);
  Switch(true);
  EXPECT_EQ(DoneAfter(0.3f), "");
  EXPECT_EQ(DoneAfter(1), "opened ");
  Switch(false);
  EXPECT_EQ(DoneAfter(1), "closed ");
  // The bars never moved: with the mask object active the screen was closed by the mask alone, and
  // both callbacks still came.
  EXPECT_FLOAT_EQ(Bar(), 0);
}

TEST_F(SceneTransitionTest, ACutsceneFinishesAnOpeningAndLeavesAClosingAlone) {
  RaiseLog raised;
  raised.Watch(CutSceneController::nextActionEvent, "next");
  Switch(true);
  RunSeconds(0.2f);
  // An opening lasts longer than 0.4 s, so this cuts in while it runs. The opening is still
  // reported, the cutscene goes on, and the bars settle at 120, its own height.
  CutSceneController::DoCutSceneTransition(false, 1, false);
  EXPECT_EQ(DoneAfter(0.4f), "opened ");
  EXPECT_EQ(raised.Take(), "next\n");
  EXPECT_FLOAT_EQ(Bar(), 120);

  Switch(false);
  RunSeconds(0.2f);
  CutSceneController::DoCutSceneTransition(false, 1, false);
  EXPECT_EQ(DoneAfter(0.4f), "closed ");
  // A closing wins over the cutscene: it ends at 540 as usual and no next action is raised, since
  // the scene is being left.
  EXPECT_EQ(raised.Take(), "");
  EXPECT_FLOAT_EQ(Bar(), 540);
}

TEST_F(SceneTransitionTest, TeleportsAndCutscenesThatMeetBothGoOn) {
  RaiseLog raised;
  raised.Watch(GameController::maskTeleClosedEvent, "moved");
  raised.Watch(CutSceneController::nextActionEvent, "next");
  Switch(true);
  DoneAfter(1);
  GameController::Teleport(Vec3(1, 2, 0));
  RunSeconds(0.2f);
  CutSceneController::DoCutSceneTransition(true, 1, false);
  // No frame has run since the call above, so the cutscene itself finishes the teleport it
  // interrupts and the move isn't lost. The other way round is checked next: the second teleport
  // releases the waiting cutscene just as promptly, then takes its own time to move.
  EXPECT_EQ(raised.Take(), "moved …\n");
  EXPECT_FALSE(Blocked()) << "the scene may ask something";
  GameController::Teleport(Vec3(1, 2, 0));
  EXPECT_EQ(raised.Take(), "next\n");
  RunSeconds(4);
  EXPECT_EQ(raised.Take(), "moved …\n");
  EXPECT_FLOAT_EQ(Bar(), 0);
}
