/*
 * Checks the questions, skipping and ball scenes of cutscenes by comparing the exact order of the
 * events they raise. The fixture puts the question board on a canvas and writes the controller's
 * events into one text log, with shown groups as "+" and hidden ones as "-". A trigger built from
 * JSON opens the board, a tap or a timeout answers it, and the log then tells how the scene went
 * on.
 */
#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/cutscene/cut_scene_controller.h"
#include "play/cutscene/cutscene_board_trigger.h"
#include "play/cutscene/cutscene_fast_forward.h"
#include "play/cutscene/cutscene_ui.h"
#include "support/game.h"

struct CutsceneTest : GameTest {
  CutsceneTest() {
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    canvas->Add<Canvas>();
    board = Instantiate(Load<Template>("cutscene-board").Shared(), canvas);
    raised.Watch(CutSceneController::pauseEvent, "pause");
    raised.Watch(CutSceneController::beginFinishEvent, "end");
    raised.Watch(CutSceneController::updateSpeedEvent, "speed");
    CutSceneController::activeGroupEvent.Listen(
        board->Get<CutSceneUI>(), [this](bool on, std::vector<std::string> all) {
          raised.text += fmt::format("{}{}\n", on ? "+" : "-", fmt::join(all, ","));
        });
  }
  // The fields are pasted in behind the last entry of the object, so a text that adds some has to
  // begin with a comma. Doubled braces are how fmt writes a single one.
  CutSceneBoardTrigger* Trigger(std::string_view fields = "") {
    return Make(fmt::format(R"({{"components": [{{"class": "CutSceneBoardTrigger", "okGroups": ["free"],
                            "cancelGroup": ["caged"]{}}}]}})",
                            fields))
        ->Get<CutSceneBoardTrigger>();
  }
  bool Shown() { return board->Find("board")->Active(); }
  void Tap(const char* button) { board->Find("board/buttons")->Find(button)->Get<Button>()->Click(); }

  Object* canvas = NewObject("canvas");
  Object* board;
  RaiseLog raised;
};

TEST_F(CutsceneTest, TheAnswerDecidesHowTheSceneGoesOn) {
  struct Row {
    const char *fields, *button, *then;
  };
  const char* groups = R"(, "m_okAction": "ActiveGroup", "m_cancelAction": "ActiveGroup")";
  const char* running = R"(, "m_okAction": "ActiveGroup", "m_cancelAction": "ActiveGroup", "m_hasToPause": false)";
  Trigger();  // another question of the scene: it hears no answer but its own
  for (auto [fields, button, then] : {Row{"", "ok", "pause 1\npause 0\n"},
                                      {"", "cancel", "pause 1\nend\n"},
                                      {groups, "ok", "pause 1\n+free\npause 0\n"},
                                      {groups, "cancel", "pause 1\n+caged\npause 0\n"},
                                      {running, "ok", "pause 0\nspeed …\nspeed …\n+free\n"},
                                      {running, "cancel", "pause 0\nspeed …\n+caged\n"}}) {
    // Triggers of earlier rows are not destroyed, so each round adds one more question that must
    // stay silent when this one is answered.
    auto* trigger = Trigger(fields);
    Steps(3);
    // A new trigger hides its two groups as it starts; taking the log here keeps those lines out
    // of the comparison below.
    EXPECT_EQ(raised.Take().ends_with("-free\n-caged\n"), true);
    trigger->OnTrigger();
    EXPECT_TRUE(Shown());
    Tap(button);
    EXPECT_FALSE(Shown());
    trigger->OnFastEnd();
    EXPECT_EQ(raised.Take(), then) << fields << button;
  }
}

TEST_F(CutsceneTest, AQuestionNotAnsweredInTimeIsCancelled) {
  // The setting is static and outlives the test, which is why it is put back to 0 at the end.
  RemoteConfig::buttonCutsceneStyle = 7;  // more than there are
  Trigger(R"(, "textCancel": "", "m_timeWaiting": 3)")->OnTrigger();
  EXPECT_FALSE(board->Find("board/buttons/cancel")->Active());
  RunSeconds(2.8f);
  EXPECT_TRUE(Shown());
  RunSeconds(0.4f);
  EXPECT_FALSE(Shown());
  // The scene ends some time after the board has closed: the log is emptied here, and "end" must
  // still arrive within the next two seconds.
  raised.Take();
  RunSeconds(2);
  EXPECT_EQ(raised.Take(), "end\n");
  RemoteConfig::buttonCutsceneStyle = 0;
}

TEST_F(CutsceneTest, OnlyAFullHoldSkips) {
  raised.Watch(GameController::skipCutsceneEvent, "skip");
  auto* skip =
      Make(R"({"components": [{"class": "Rect"}, {"class": "CutsceneFastForward", "m_process": "p", "m_arrow": "p"}],
                        "children": [{"name": "p", "components": [{"class": "Rect"}, {"class": "ImageView"}]}]})",
           canvas)
          ->Get<CutsceneFastForward>();
  // Two holds of 9.8 s make 19.6 s together, so a release has to reset the progress, or the second
  // hold would skip.
  for (int i = 0; i < 2; ++i) {
    skip->PointerDown();
    RunSeconds(9.8f);
    skip->PointerUp();
  }
  EXPECT_EQ(raised.Take(), "");
  skip->PointerDown();
  RunSeconds(10.1f);
  // Pressing again after the skip and holding for 11 s more must not raise a second one.
  skip->PointerDown();  // once is enough
  RunSeconds(11);
  EXPECT_EQ(raised.Take(), "skip\n");
}

TEST_F(CutsceneTest, NobodyPaysTwiceForAFreedBall) {
  MainModel::unlockSkins = {"1", "26"};
  auto stays = [this](int skin, const char* isTry) {
    // The Ref turns false once its object is destroyed, which is how a scene that removed itself
    // is told from one that stayed. Of the three cases, just the unlocked skin 26 outside a try
    // makes the scene go.
    Ref<Object> scene = Make(
        fmt::format(R"({{"components": [{{"class": "CutSceneSkin", "m_skin": {}, "m_isTry": {}}}]}})", skin, isTry));
    Steps(2);
    return static_cast<bool>(scene);
  };
  EXPECT_FALSE(stays(26, "false"));
  EXPECT_TRUE(stays(26, "true"));
  EXPECT_TRUE(stays(27, "false"));
}
