/*
 * Opens the ramadan map from its template and reads back what its islands show and what its
 * countdown says. Open can be called repeatedly, each time with a new view, while the saved data
 * and the held clock carry over between visits.
 */
#include "core/main_controller.h"
#include "core/main_model.h"
#include "support/game.h"
#include "support/wall_clock.h"

struct RamadanMapTest : GameTest {
  RamadanMapTest() {
    auto& levels = progress->config.ramadanLevels;
    levels.clear();
    for (auto [path, skin] : {std::pair{"treasure-cave", ""}, {"treasure-hall", "6"}, {"roofs", "13"}, {"boss", ""}})
      levels.push_back({{"", path, {}}, skin});
  }
  void Open() {
    if (view) Destroy(view->Parent());
    Object* canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    view = Instantiate(Load<Template>("ramadan-view").Shared(), canvas);
    Steps(2);
    MainController::ShowRamadanView();
    Steps(2);
  }
  // A hidden countdown gives "-", which sets it apart from one with an empty text.
  std::string Timer() const {
    Object* countdown = view->Find("panel/countdown");
    return countdown->ActiveInHierarchy() ? countdown->Find("text")->Get<TextView>()->text : "-";
  }

  HeldWallClock clock;
  Object* view = nullptr;
};

TEST_F(RamadanMapTest, ShowsWhoWaitsAndWhoWasRescued) {
  MainModel::levelResult = std::make_shared<LevelResult>();  // coming home from his rescue
  MainModel::levelResult->playMode = PlayMode::Ramadan;
  MainModel::levelResult->skin = 13;
  Open();
  std::string looks;
  // The level's skin decides: with one, the island has a cage, even if the path begins with
  // "treasure". Ball 6 is still sad behind bars, while 13, the skin in the result, laughs with its
  // bars faded out.
  for (Object* island : view->Find("panel/islands")->Children()) {
    const Object* body = island->Find("body");
    if (body->Find("treasure")->Active()) looks += "treasure";
    if (body->Find("cage")->Active()) {
      auto* ball = body->Find("cage/ball")->Get<FigureView>();
      const bool caged = body->Find("cage/bars")->Get<FigureView>()->color.a > 0;
      looks += fmt::format("{} {}{}", ball->skin, ball->ClipOn(0), caged ? " caged" : "");
    }
    looks += '/';
  }
  EXPECT_EQ(looks, "treasure/6 4_sad caged/13 3_laugh//");
}

// The event lasts 14 days from the first visit. One second after day 13, 86399 seconds are left,
// shown as 23:59:59. Once over, it must not begin again on a later visit.
TEST_F(RamadanMapTest, CountsTheEventDownOnce) {
  Open();
  EXPECT_EQ(Timer(), "14d 0h");
  RunSeconds(1);
  EXPECT_EQ(Timer(), "13d 23h");
  clock.Set(13 * 86400 + 1);
  Open();
  EXPECT_EQ(Timer(), "23:59:59");
  clock.Set(15 * 86400);
  Open();
  EXPECT_EQ(Timer(), "-");
  Open();
  EXPECT_EQ(Timer(), "-");
  EXPECT_EQ(Store::GetInt("ramadan-end"), 1);
}
