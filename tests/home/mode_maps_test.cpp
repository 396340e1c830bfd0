// The maps of the game's modes, with their own templates.
#include "core/main_controller.h"
#include "core/main_model.h"
#include "engine/data/catalogue.h"
#include "home/main_scene.h"
#include "home/maps/island_map.h"
#include "home/maps/survival_map.h"
#include "support/ads.h"
#include "support/game.h"

// Sets up four red-blue and three ramadan levels, and a canvas that Open needs as the parent of
// the view. A test first sets the saved progress and, with Hold, the last result, then calls Open
// and the Show function of the mode. The helpers below read the state back from the object tree.
struct ModeMapTest : GameTest {
  ModeMapTest() {
    auto level = [](std::string path) { return LevelRedBlueConfig{{"", std::move(path), {}}}; };
    progress->config.redBlueLevels = {level("a"), level("b-boss"), level("c"), level("d")};
    progress->config.ramadanLevels = {{level("a").level, ""}, {level("b").level, ""}, {level("c").level, ""}};
    NewObject("canvas")->Add<Canvas>();
    AskedAds::Make();
    MainScene::m_coinObject = NewObject("coin bar");
  }

  void Open(const char* view) {
    top = Instantiate(Load<Template>(view).Shared(), FindFirst<Canvas>()->object);
    map = top->GetInChildren<IslandMap>(true);
  }
  // Puts a fresh result in place of the last one, as if the player were just coming home from that
  // level. Without a call to it the map has no finished level to present.
  void Hold(PlayMode mode, int level, bool won, int coins = 0, int skin = -1) {
    MainModel::levelResult = std::make_shared<LevelResult>();
    auto& result = *MainModel::levelResult;
    result.playMode = mode;
    result.mapLevel = level;
    result.isComplete = won;
    result.coin = coins;
    result.skin = skin;
  }
  Object* Part(const char* path) const { return map->object->Find(path); }
  Object* Island(int index) const { return Part("islands")->Child(index); }
  bool Shown(const char* path) const { return Part(path)->ActiveInHierarchy(); }
  // Finds the hero by the island his figure hangs under, so he counts as arrived once he has been
  // moved to that island's branch of the tree. Gives -1 while he is under none of them.
  int HeroAt() const {
    for (int i = 0; i < std::ssize(Part("islands")->Children()); ++i)
      if (map->m_heroes[0].figure->object->IsUnder(Island(i))) return i;
    return -1;
  }
  // One character for each island in order, so "..F." means that the flag stands on island 2 of
  // four. A second flag would show up as well.
  std::string Flags() const {
    std::string flags;
    for (Object* island : Part("islands")->Children()) flags += island->Find("body/flag")->Active() ? 'F' : '.';
    return flags;
  }
  void Tap(const char* button) { Part(button)->Get<Button>()->Click(); }
  // Reading takes the game info away, so a start is reported once and a later -1 proves that no
  // further level was started in between.
  static int Started() {  // the level on its way, -1 for none
    const auto info = std::exchange(MainModel::gameInfo, nullptr);
    return info ? info->level : -1;
  }

  Object* top = nullptr;
  IslandMap* map = nullptr;
};

// The path runs to the right in even rows and to the left in odd ones. Island 5 stands straight
// above island 4, island 6 is 0.2 to the left of 5, and island 11 is 0.2 to the right of 10.
// Counts of 1 and 12 cover a single island and an unfinished last row.
TEST(IslandPlaces, WindUpwardsInRowsOfFive) {
  for (int count : {1, 5, 10, 12}) {
    for (int i = 0; i < count; ++i) {
      const Vec2 place = IslandPlace(i, count);
      EXPECT_TRUE(place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1) << i << " of " << count;
      if (i == 0) continue;
      const Vec2 way = place - IslandPlace(i - 1, count);
      if (i % 5 == 0)
        EXPECT_TRUE(way.x == 0 && way.y > 0.2f) << i << " of " << count;
      else
        EXPECT_NEAR(way.x, i / 5 % 2 == 0 ? 0.2f : -0.2f, 0.001f) << i << " of " << count;
    }
  }
}

// Level 2 is the frontier: the levels before it show their stars, it shows none yet, and level 3
// is locked. The counter adds up the saved points, 3 + 1 = 4.
TEST_F(ModeMapTest, ShowHowFarThePlayerGot) {
  progress->redBlueMapLevel = 2;
  progress->SaveRedBluePoint(0, 3);
  progress->SaveRedBluePoint(1, 1);
  Open("red-blue-map");
  MainController::ShowRedBlueView();
  EXPECT_EQ(HeroAt(), 2);
  EXPECT_EQ(Flags(), "..F.");
  EXPECT_EQ(Part("stars/text")->Get<TextView>()->text, "4");
  std::string looks;
  for (Object* island : Part("islands")->Children()) {
    // Stars count only if their whole branch is active, so an island without a result adds
    // nothing, while a result of one star reads "*--".
    for (Object* star : island->Find("body/stars")->Children())
      if (star->ActiveInHierarchy()) looks += star->Get<ImageView>()->grey ? '-' : '*';
    if (island->Find("body/treasure")->Active()) looks += " treasure";
    looks += "/" + island->Find("body/icon")->Get<ImageView>()->image.Address() + "\n";
  }
  EXPECT_EQ(looks,
            "***/map-island-red-blue\n*-- treasure/map-island-red-blue\n"
            "/map-island-red-blue\n/map-island-red-blue-locked\n");
  // A tap on the locked island must start nothing, and the second of waiting rules out a delayed
  // start too.
  Island(3)->Get<Button>()->Tapped();
  RunSeconds(1);
  EXPECT_EQ(Started(), -1);
}

// Each row holds a saved frontier and a last result, and tells where the hero ends up and which
// level the play button starts. After a win he walks one island on, from 1 to 2, unless it was the
// last one. After a loss he stays and only a retry is offered. A result of another mode is
// ignored, so he stands at the frontier. On the ramadan map he goes to island 1 after level 0, yet
// play starts the frontier, level 2.
TEST_F(ModeMapTest, PresentTheLastLevelOfTheirMode) {
  struct Row {
    const char* what;
    const char* view;
    PlayMode mode;
    int saved, level;
    bool won;
    int heroAt, playStarts;  // -1: the button stays hidden
  };
  for (const Row& row : {
           Row{"the frontier", "red-blue-map", PlayMode::RedBlue, 2, 1, true, 2, 2},
           Row{"played again", "red-blue-map", PlayMode::RedBlue, 3, 0, true, 1, 1},
           Row{"the last one", "red-blue-map", PlayMode::RedBlue, 3, 3, true, 3, -1},
           Row{"lost", "red-blue-map", PlayMode::RedBlue, 2, 1, false, 1, -1},
           Row{"another mode's", "red-blue-map", PlayMode::Normal, 2, 0, true, 2, 2},
           Row{"goes on from the frontier", "ramadan-view", PlayMode::Ramadan, 2, 0, true, 1, 2},
       }) {
    SCOPED_TRACE(row.what);
    progress->redBlueMapLevel = progress->ramadanMapLevel = row.saved;
    Hold(row.mode, row.level, row.won);
    Open(row.view);
    row.mode == PlayMode::Ramadan ? MainController::ShowRamadanView() : MainController::ShowRedBlueView();
    // Long enough for the presentation to end, as the hero's place and the buttons are final only
    // then.
    RunSeconds(5);
    EXPECT_EQ(HeroAt(), row.heroAt);
    // The flag marks the saved frontier, also when the hero stands on an earlier island, as in the
    // row that is played again.
    EXPECT_EQ(Flags().find('F'), row.saved);
    EXPECT_EQ(Shown("win"), row.won && row.mode != PlayMode::Normal);
    EXPECT_EQ(Shown("fail"), !row.won);
    EXPECT_EQ(Shown("play"), row.playStarts >= 0);
    if (row.playStarts >= 0) Tap("play");
    EXPECT_EQ(Started(), row.playStarts);
    if (!row.won) Tap("retry");
    // The check before has already taken a level started by play, so a won row must give -1 here.
    // A lost row gives the level just lost, started by retry.
    EXPECT_EQ(Started(), row.won ? -1 : row.level);
    // The next row instantiates its own view, and this one must not be there any more when that is
    // shown.
    Destroy(top);
  }
}

// The first tap on an island decides. The second island and the play button are ignored while the
// start is pending, and the level begins a moment later, within 0.6 seconds.
TEST_F(ModeMapTest, OneVisitStartsOneLevel) {
  progress->redBlueMapLevel = 2;
  Open("red-blue-map");
  MainController::ShowRedBlueView();
  Island(1)->Get<Button>()->Tapped();
  Island(0)->Get<Button>()->Tapped();
  Tap("play");
  EXPECT_EQ(Started(), -1);
  RunSeconds(0.6f);
  EXPECT_EQ(Started(), 1);
  Tap("back");  // too late: that would take the new level's record away
  EXPECT_TRUE(MainModel::levelResult);

  // On a new visit the back button comes before the pending start and must cancel it. The first
  // start was already taken by Started, so -1 here can't be hiding it.
  MainController::ShowRedBlueView();
  Island(1)->Get<Button>()->Tapped();
  Tap("back");
  RunSeconds(1);
  EXPECT_EQ(Started(), -1);
}

// The visit is left 0.1 seconds after the tap, before the level starts. The second round then
// finds out whether the hero's scale of 0.85 was left changed by the first.
TEST_F(ModeMapTest, TheHeroKeepsHisSizeWhenLeavingAPressedIsland) {
  Open("red-blue-map");
  for (int visit = 0; visit < 2; ++visit) {
    MainController::ShowRedBlueView();
    EXPECT_FLOAT_EQ(map->m_heroes[0].figure->object->LocalScale().x, 0.85f);
    Island(0)->Get<Button>()->Tapped();
    RunSeconds(0.1f);
    Tap("back");
  }
}

// Back may come in the middle of the hero's jump. The map must close, drop the result and report
// the music change, and the next visit must start from the settled state.
TEST_F(ModeMapTest, BackEndsThePresentationAndKeepsTheHeroes) {
  progress->redBlueMapLevel = 2;
  Hold(PlayMode::RedBlue, 1, true, 30, 7);
  MainModel::totalCoin = 150;
  Open("red-blue-map");
  RaiseLog raised;
  raised.Watch(MainController::activateEventModeView, "music");
  MainController::ShowRedBlueView();
  // The skin belongs to the player as soon as the map is shown, so leaving the presentation early
  // can't lose it.
  EXPECT_TRUE(MainModel::IsSkinUnlock("7"));
  RunSeconds(2.5f);  // in the air
  Tap("back");
  EXPECT_FALSE(map->object->Active());
  // With the result gone, the second visit shows no win again and puts the hero straight on the
  // frontier.
  EXPECT_FALSE(MainModel::levelResult);
  EXPECT_EQ(raised.Take(), "music RedBlue 0\n");

  MainController::ShowRedBlueView();
  RunSeconds(3);
  EXPECT_EQ(HeroAt(), 2);
  EXPECT_FALSE(Shown("win"));
  // Each of the heroes is checked, not just the first, since the presentation was cut off while
  // they were moving.
  for (const MapHero& hero : map->m_heroes) EXPECT_TRUE(hero.figure->object->ActiveInHierarchy());
}

// Survival levels come from a run of five that is drawn and stored, not from a fixed list. The
// fixture keeps its own pointer to the ads so that a test can pay out a video.
struct SurvivalMapTest : ModeMapTest {
  SurvivalMapTest() {
    ads = AskedAds::Make();
    Open("survival-view");
  }
  // Sets the saved island and shows the map, with a result only if one is given. The level in the
  // result stays 0, because the island that was won or lost is told by the saved progress.
  void Show(int saved, std::optional<bool> won = {}) {
    progress->survivalMapLevel = saved;
    if (won) Hold(PlayMode::Survival, 0, *won);
    MainController::ShowSurvivalView();
  }
  // The stored run is a text with a comma after each level name, so five levels have five commas.
  // It is empty when there is no run.
  static std::string Run() { return Store::GetText("survival-island-list"); }
  std::string Locks() const {
    std::string locks;
    for (Object* island : Part("islands")->Children()) locks += island->Find("body/lock")->Active() ? 'L' : '.';
    return locks;
  }
  AskedAds* ads;
};

// Without a stored run the saved island 3 means nothing, so a run is drawn and progress goes back
// to 0. With the run in place the same call keeps both the list and island 3. The checks join five
// flags and five locks: "F...." and ".LLLL".
TEST_F(SurvivalMapTest, DrawsARunAndKeepsIt) {
  Show(3);
  const std::string run = Run();
  EXPECT_EQ(std::ranges::count(run, ','), 5) << run;
  EXPECT_EQ(progress->survivalMapLevel, 0);
  EXPECT_EQ(Flags() + Locks(), "F.....LLLL");
  Tap("back");
  Show(3);
  EXPECT_EQ(Run(), run);
  EXPECT_EQ(Flags() + Locks(), "...F.....L");

  Tap("back");
  // The second name is in no pool. It alone is replaced, by another level of the first world,
  // while the other four and the progress stay.
  Store::SetText("survival-island-list", "w1-2,gone,w2-9,w3-1,w4-6,");
  Show(3);
  EXPECT_EQ(HeroAt(), 3);
  EXPECT_TRUE(Run().starts_with("w1-2,w1-") && Run().ends_with(",w2-9,w3-1,w4-6,")) << Run();
}

// Compares the pools in the survival template with the game's real catalogue. A pool entry gives a
// level name and the index of its world, and at() throws if there is no such world.
TEST_F(SurvivalMapTest, EachDrawnLevelIsInItsWorld) {
  GameConfigObject catalogue;
  ReadJson(ReadJsonFile(ASSETS "/config/game-config.json"), catalogue);
  for (const auto& pool : top->Get<SurvivalViewManager>()->config)
    for (const auto& [name, season] : pool.levelList) {
      const auto& levels = catalogue.worlds.at(static_cast<std::size_t>(season)).levels;
      EXPECT_NE(std::ranges::find(levels, name, &LevelConfig::levelPath), levels.end()) << name;
    }
}

// A win on island 2 saves island 3 at once, before the hero arrives there. Then the play button
// counts down in its label and starts the level without a tap, and does so once.
TEST_F(SurvivalMapTest, AWinGoesOnByItself) {
  // Opening and leaving once stores a run. Without it, Show(2, true) would draw a new one and
  // reset the progress to 0.
  Show(0);
  Tap("back");
  Show(2, true);
  EXPECT_EQ(progress->survivalMapLevel, 3);
  RunSeconds(4);
  EXPECT_EQ(HeroAt(), 3);
  EXPECT_EQ(progress->survivalMapLevel, 3);
  RunSeconds(1);
  EXPECT_EQ(Flags() + Locks(), "...F.....L");
  EXPECT_TRUE(Part("play/label")->Get<TextView>()->text.starts_with("Play ("));
  EXPECT_EQ(Started(), -1);
  RunSeconds(6);
  EXPECT_NE(Started(), -1);
  RunSeconds(2);
  EXPECT_EQ(Started(), -1);
}

// A loss saves island 0 right away and the hero follows. A paid video brings both him and the
// progress back to island 2.
TEST_F(SurvivalMapTest, ALossLeadsBackAndAVideoForwardAgain) {
  Show(0);
  Tap("back");
  Show(2, false);
  RunSeconds(1.5f);
  EXPECT_EQ(progress->survivalMapLevel, 0);
  RunSeconds(3);
  EXPECT_EQ(HeroAt(), 0);
  EXPECT_TRUE(Shown("continue") && Shown("restart"));
  Tap("continue");
  ads->Pay();
  RunSeconds(3);
  EXPECT_EQ(HeroAt(), 2);
  EXPECT_EQ(progress->survivalMapLevel, 2);
  EXPECT_TRUE(Shown("play"));

  Tap("back");
  Show(0, false);
  RunSeconds(2);
  // A loss on island 0 has no progress to win back, so only the restart is offered, and it starts
  // a level at once.
  EXPECT_TRUE(!Shown("continue") && Shown("restart"));
  Tap("restart");
  EXPECT_NE(Started(), -1);
}

// What a visit ends with must not depend on when it is left. A win on island 2 leaves 3 and a loss
// leaves 0. A win on island 4, the last of the run, leaves 0, an empty run and the reward, paid
// exactly once.
TEST_F(SurvivalMapTest, LeavingEarlyLosesNothing) {
  struct Row {
    int saved;
    bool won;
    float seconds;
    int left;
    bool paid;
  };
  for (const Row& row : {Row{2, true, 0.5f, 3, false}, Row{2, true, 2.5f, 3, false}, Row{2, false, 0.5f, 0, false},
                         Row{4, true, 0.5f, 0, true}, Row{4, true, 2, 0, true}, Row{4, true, 2.5f, 0, true}}) {
    SCOPED_TRACE(fmt::format("island {}, after {} s", row.saved, row.seconds));
    // Draws a run for this row, since a row that finished its run has emptied the list.
    Show(0);
    Tap("back");
    // With no skin left to give, the chest pays 5000 coins instead, which makes a double payment
    // visible in the total.
    MainModel::unlockSkins = {"1", "5"};  // every premium one there is
    MainModel::totalCoin = 0;
    Show(row.saved, row.won);
    RunSeconds(row.seconds);
    Tap("back");
    // Time goes on after leaving, so anything still pending would now pay again or start a level.
    RunSeconds(8);
    EXPECT_EQ(progress->survivalMapLevel, row.left);
    EXPECT_EQ(MainModel::totalCoin, row.paid ? 5000 : 0);
    EXPECT_EQ(Run().empty(), row.paid);
    EXPECT_EQ(Started(), -1);
  }
}

// The skin, the clearing of the run and the reset to island 0 belong together. Two seconds in,
// none of them has happened, so the run and island 4 are still stored. Two seconds later all three
// have.
TEST_F(SurvivalMapTest, TheChestGivesASkinOnce) {
  Show(0);
  Tap("back");
  Show(4, true);
  RunSeconds(2);
  EXPECT_FALSE(MainModel::IsSkinUnlock("5"));
  EXPECT_FALSE(Run().empty());  // the game may be closed now
  EXPECT_EQ(progress->survivalMapLevel, 4);
  RunSeconds(2);
  EXPECT_TRUE(MainModel::IsSkinUnlock("5"));
  EXPECT_TRUE(Run().empty());
  EXPECT_EQ(progress->survivalMapLevel, 0);
  EXPECT_EQ(MainModel::totalCoin, 0);
  EXPECT_TRUE(Shown("reward"));
  Part("reward")->Get<Button>()->Tapped();
  // The first tap comes too early and must not close the reward. Two seconds later the same tap
  // does.
  EXPECT_TRUE(Shown("reward"));
  RunSeconds(2);
  Part("reward")->Get<Button>()->Tapped();
  EXPECT_FALSE(Shown("reward"));
  Tap("back");
  // Leaving after the chest was opened must not give the skin a second time or pay coins for it.
  EXPECT_EQ(std::ranges::count(MainModel::unlockSkins, "5"), 1);
  EXPECT_EQ(MainModel::totalCoin, 0);
}
