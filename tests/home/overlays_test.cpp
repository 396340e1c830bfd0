// What covers the home screen for a moment: new modes and new skins, with their own templates.
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "home/mode_introduction.h"
#include "home/skin_unlock_view.h"
#include "support/game.h"

// Gives each overlay a canvas of its own to be instantiated under.
struct OverlaysTest : GameTest {
  Object* Show(const char* name) {
    Object* canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    return Instantiate(Load<Template>(name).Shared(), canvas);
  }
};

// Stands in for the home screen by creating the two buttons that the introduction refers to. The
// two frames let the view start before a test introduces a mode.
struct ModeIntroductionTest : OverlaysTest {
  ModeIntroductionTest() {
    view = Show("mode-introduction");
    auto* introduction = view->Get<ModeIntroduction>();
    introduction->m_buttonModeSelection = NewObject("modes", view->Parent());
    introduction->m_buttonDailyChallenge = NewObject("daily", view->Parent());
    Steps(2);
    raised.Watch(MainController::activeHandOnButtonEvent, "hand");
  }
  // Joins the names of all visible icons, so two shown at the same time would give a joined name
  // and fail the comparison.
  std::string Icon() const {
    std::string shown;
    for (Object* icon : view->Find("panel")->Children())
      if (icon->ActiveInHierarchy()) shown += icon->name;
    return shown;
  }
  static void Introduce(PlayMode mode, MainController::Callback callback = {}) {
    MainController::IntroduceNewMode(mode, true, std::move(callback));
  }

  static constexpr float kWhole = 2.9f;  // one introduction
  Object* view;
  RaiseLog raised;
};

// Introductions queue up: ramadan runs for 2.9 seconds, then the daily challenge follows. The
// repeated ramadan is dropped, as nothing is shown after the second one. The one without a
// callback ends by raising the hand on its button, the other by calling its own callback.
TEST_F(ModeIntroductionTest, ModesWaitForEachOtherAndKeepTheirCallbacks) {
  progress->config.worlds[0].worldPrefab = "world-hills";
  MainModel::dailyChallengeInfo.emplace(0);
  EXPECT_EQ(Icon(), "");
  Introduce(PlayMode::Ramadan);
  Introduce(PlayMode::DailyChallenge, [this] { raised.text += "daily ends\n"; });
  Introduce(PlayMode::Ramadan);  // every closed popup asks anew
  RunSeconds(1);
  EXPECT_EQ(Icon(), "ramadan");
  RunSeconds(kWhole - 1);
  EXPECT_EQ(raised.Take(), "hand ModeSelection 1\n");
  EXPECT_EQ(Icon(), "daily-challenge");
  EXPECT_EQ(view->Find("panel/daily-challenge/world")->Get<FigureView>()->figure.Address(), "world-hills");
  RunSeconds(kWhole);
  EXPECT_EQ(raised.Take(), "daily ends\n");
  EXPECT_EQ(Icon(), "");
  EXPECT_FALSE(view->Find("panel")->Active());
}

// Without a challenge the callback must still come, and at once, because the caller may be waiting
// for it. The queue stays free, so the next mode shows immediately.
TEST_F(ModeIntroductionTest, OneWithNothingToShowHoldsUpNobody) {
  Introduce(PlayMode::DailyChallenge, [this] { raised.text += "ended\n"; });  // there is no challenge
  EXPECT_EQ(raised.Take(), "ended\n");
  EXPECT_FALSE(view->Find("panel")->Active());
  Introduce(PlayMode::RedBlue);
  EXPECT_EQ(Icon(), "red-blue");
}

// Each test starts with skin 1 on and the view just opened for skin 5, so the times below count
// from the opening.
struct SkinUnlockViewTest : OverlaysTest {
  SkinUnlockViewTest() {
    MainController::SelectSkin("1");
    view = Show("skin-unlock");
    Steps(2);
    MainController::OnUnlockSkinHome("5");
  }
  void Tap(const char* button) const { view->Find(button)->Get<Button>()->Click(); }
  bool Shown() const { return view->Find("panel")->Active(); }

  Object* view;
};

TEST_F(SkinUnlockViewTest, ClosesByATapAnywhereOnlyAfterAMoment) {
  EXPECT_EQ(view->Find("panel/ball")->Get<FigureView>()->skin, "5");
  RunSeconds(0.9f);
  Tap("panel/anywhere");
  // The tap at 0.9 seconds must be ignored. Closing takes up to 0.6 seconds, so a check right
  // after the tap could not tell.
  RunSeconds(0.6f);
  EXPECT_TRUE(Shown());
  Tap("panel/anywhere");
  RunSeconds(0.6f);
  EXPECT_FALSE(Shown());
  EXPECT_EQ(MainModel::currentSkin(), "1");
}

// The equip button also ignores a tap at the very start but works by 0.6 seconds, sooner than the
// tap anywhere. The skin changes at once and the panel goes after it.
TEST_F(SkinUnlockViewTest, PutsTheSkinOnAsSoonAsItStandsThere) {
  Tap("panel/equip");
  EXPECT_EQ(MainModel::currentSkin(), "1");
  RunSeconds(0.6f);
  Tap("panel/equip");
  EXPECT_EQ(MainModel::currentSkin(), "5");
  RunSeconds(0.6f);
  EXPECT_FALSE(Shown());
}

// Skin 7 arrives 0.2 seconds into the closing of skin 5. The end of that closing must not hide the
// panel, which now belongs to the new skin.
TEST_F(SkinUnlockViewTest, AnotherSkinWhileItFadesAwayStays) {
  RunSeconds(0.6f);
  Tap("panel/equip");
  RunSeconds(0.2f);
  MainController::OnUnlockSkinHome("7");
  RunSeconds(1);
  EXPECT_TRUE(Shown());
  EXPECT_EQ(view->Find("panel/ball")->Get<FigureView>()->skin, "7");
}
