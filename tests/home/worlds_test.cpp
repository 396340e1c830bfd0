// The worlds and their levels on the home screen, with the game's own templates.

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/save/player_pref_controller.h"
#include "engine/data/catalogue.h"
#include "home/maps/level_selection_page.h"
#include "home/maps/world_level_island_premium.h"
#include "home/maps/world_level_view.h"
#include "home/maps/world_target_view.h"
#include "home/maps/world_view.h"
#include "support/ads.h"
#include "support/game.h"

// Gives the first three worlds names that the carousel can be checked by, and clears the lists of
// finished challenges and claimed treasures. World 0 has ten levels unless a test resizes it.
struct WorldsTest : GameTest {
  WorldsTest() {
    NewObject("camera")->Add<Camera>();
    canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    for (int i = 0; i < 3; ++i) World(i).worldName = fmt::format("World {}", i);
    MainModel::challengeCompletedLevel.clear();
    MainModel::preTreasureClaimed.clear();
  }
  // This setting is static and would otherwise carry over into the next test.
  ~WorldsTest() override { RemoteConfig::worldLoopBegin = -1; }

  WorldLevelConfig& World(int index) { return progress->config.worlds[index]; }
  void Path(int world, int level, const char* path) { World(world).levels[level].levelPath = path; }

  // Instantiates the list on the first call and reuses it afterwards. A test that needs a new one
  // must destroy it and set the pointer to null.
  void OpenList(int world, int page = 0) {
    if (!list) list = Instantiate(Load<Template>("world-levels").Shared(), canvas);
    MainController::ShowWorldLevels(world, page);
    RunSeconds(0.5f);
  }
  // Finds the islands of the shown page only, because the contents of the neighbouring pages are
  // filled but inactive. A closed list gives none.
  std::vector<WorldLevelIsland*> Islands() const { return list->GetAllInChildren<WorldLevelIsland>(); }
  static void Tap(const Component* island) { island->Get<Button>()->Click(); }
  static std::string Started() {  // the level that the game was sent to
    const auto& game = MainModel::gameInfo;
    return game ? fmt::format("{} {}-{}", EnumName(game->playMode), game->world, game->level) : "none";
  }

  // What stands on the island, in the order of its template.
  static std::string Shown(const WorldLevelIsland* island) {
    std::string text = island->m_text->text + (island->m_image->grey ? " locked" : "");
    // Adds the name of each active child as a mark, such as "cage" or "flag". Parts that are there
    // anyway are skipped, and stars are counted below.
    for (const Object* child : island->object->Children())
      if (child->Active() && child->name != "island" && child->name != "text" && child->name != "stars")
        text += ' ' + child->name;
    // Grey stars are the ones not earned, so an active row with none earned reads "0*", unlike an
    // island without a row.
    if (island->m_stars->Active())
      text += fmt::format(" {}*", std::ranges::count_if(island->m_stars->GetAllInChildren<ImageView>(),
                                                        [](const ImageView* star) { return !star->grey; }));
    return text;
  }

  Object* canvas;
  Object* list = nullptr;
  AskedAds* ads = AskedAds::Make();
};

// --- The list of levels ---

TEST_F(WorldsTest, EachIslandTellsHowFarItsLevelIs) {
  // Each island gets a mark of its own: a path with "skin" a cage, one with "bonus" a coin, a boss
  // path the boss, and a challenge the crown.
  Path(0, 1, "cave_skin");
  Path(0, 2, "cave_bonus_skin");
  Path(0, 4, "bossSnail");
  Path(0, 5, "cave_skin");
  World(0).levels[3].levelChallenge.challengeType = LevelChallengeType::NoHurt;
  MainModel::storeConfig.rescue_skins = {{"6", 1}, {"9", 1}, {"7", 5}};
  // Puts the chest on island 6 and the key on island 7. The chest wears skin 2.
  progress->preTreasureConfig.m_configs = {{2, {}, 6, 7, "6-7"}};
  progress->SavePoint(0, 0, 3);
  progress->SavePoint(0, 1, 1);
  // Level 3 becomes the frontier, so the ball stands there and the islands from 4 on are locked.
  Reach(0, 3);
  OpenList(0);

  auto islands = Islands();
  std::vector<std::string> shown;
  for (const auto* island : islands) shown.push_back(Shown(island));
  EXPECT_EQ(shown,
            (std::vector<std::string>{"Tutorial 3*", "1 cage 1*", "2 coin 0*", "3 crown ball", "4 locked flag boss",
                                      "5 locked cage", "6 locked chest", "7 locked key", "8 locked", "9 locked"}));
  EXPECT_EQ(islands[1]->m_ballCageSpine->skin, "9");
  EXPECT_EQ(islands[6]->m_preTreasureChest->skin, "2");
}

// Bosses are at 5 and 11. While level 5 is still to be won its boss shows, and after it the one at
// 11 does. The passed one and one further ahead stay hidden.
TEST_F(WorldsTest, OnlyTheNextBossOfTheFirstWorldShowsItself) {
  World(0).levels.resize(12);
  Path(0, 5, "bossSnail");
  Path(0, 11, "bossSnailHurt");
  for (auto [reached, waiting] : {std::pair{5, "5"}, {6, "11"}}) {
    Reach(0, reached);
    OpenList(0);
    std::string bosses;
    for (const auto* island : Islands())
      if (island->m_bossSpine->object->Active()) bosses += island->m_text->text;
    EXPECT_EQ(bosses, waiting);
    // Makes OpenList build a new list for the second round.
    Destroy(std::exchange(list, nullptr));
    Steps(1);
  }
}

// Goes through the game's real catalogue, so a new boss level without a matching skin in the map
// figure fails here, with its path in the message.
TEST_F(WorldsTest, EveryBossOfTheWorldsHasAPictureOnTheMaps) {
  Object* island = Instantiate(Load<Template>("level-hills").Shared(), canvas);
  const FigureView& figure = *island->Get<WorldLevelIsland>()->m_bossSpine;
  GameConfigObject catalogue;
  ReadJson(ReadJsonFile(ASSETS "/config/game-config.json"), catalogue);
  for (const auto& world : catalogue.worlds)
    for (const auto& level : world.levels)
      EXPECT_TRUE(!ConfigLoader::IsBossLevel(level.levelPath) || figure.HasSkin(MapBossSkin(level.levelPath)))
          << level.levelPath;
}

// World 1 has 30 levels on pages of 12, 12 and 6, and the outer two pages belong to worlds 0 and
// 2. The middle one is shown, and those next to it are filled in advance so that they are ready
// for a swipe.
TEST_F(WorldsTest, OnlyTheShownPageAndItsNeighboursAreFilled) {
  World(1).levels.resize(30);
  OpenList(1, 1);
  std::vector<int> filled, active;
  for (const auto* page : list->GetAllInChildren<LevelSelectionPage>()) {
    filled.push_back(std::ssize(page->m_levels->Children()));
    active.push_back(page->m_content->Active());
  }
  EXPECT_EQ(filled, (std::vector{0, 12, 12, 6, 0}));
  EXPECT_EQ(active, (std::vector{0, 0, 1, 0, 0}));
  // Level numbers run on through the worlds: ten of world 0 and twelve of the page before make 22.
  EXPECT_EQ(Islands()[0]->m_text->text, "22");

  list->GetInChildren<ScrollView>()->NextPage();
  RunSeconds(1);
  EXPECT_EQ(Islands()[0]->m_text->text, "34");
}

// Island 4 is past the frontier and does nothing. Of the next two taps the first one counts, and
// closing the list can't stop it. A single ad shows that there was a single start.
TEST_F(WorldsTest, OneTapStartsOneLevelAndLockedOnesNone) {
  Reach(0, 3);
  OpenList(0);
  Tap(Islands()[4]);
  RunSeconds(1);
  EXPECT_EQ(Started(), "none");
  Tap(Islands()[2]);
  Tap(Islands()[1]);
  list->GetInChildren<WorldLevelView>()->CloseOnclick();  // too late
  RunSeconds(1);
  EXPECT_EQ(Started(), "Normal 0-2");
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_PLAY");
}

// The main panel is switched off while the list is open and on again when it closes. The same list
// can then be opened for another world.
TEST_F(WorldsTest, TheListTakesThePlaceOfTheMainPanel) {
  RaiseLog raised;
  raised.Watch(MainController::mainPanelToggleEvent, "main");
  OpenList(0);
  list->GetInChildren<WorldLevelView>()->CloseOnclick();
  EXPECT_EQ(raised.Take(), "main 0\nmain 1\n");
  EXPECT_TRUE(Islands().empty());
  OpenList(2);
  EXPECT_EQ(Islands().size(), 8u);
}

// --- Premium levels ---

TEST_F(WorldsTest, AnUnplayedPremiumIslandRisesBeforeItCanBePressed) {
  World(0).premiumLevels.resize(4);
  World(0).levels.resize(20);
  MainModel::premiumPoints.clear();
  // Premium level 1 has a result, so its island stands there in full size with stars, while the
  // unplayed one begins at scale zero.
  PlayerPrefController::SavePremiumPoint(0, 1, 2);
  OpenList(0);
  auto islands = list->GetAllInChildren<WorldLevelIslandPremium>();
  ASSERT_EQ(islands.size(), 3u);
  EXPECT_EQ(islands[0]->m_image->LocalScale(), Vec2());
  EXPECT_EQ(islands[1]->m_image->LocalScale(), Vec2(1, 1));
  EXPECT_TRUE(islands[1]->m_stars->Active());
  // Tapped while still at scale zero, the island must ignore it. After three seconds it has risen
  // and the tap counts, and the second island then comes too late.
  islands[0]->Tapped();
  RunSeconds(3);
  EXPECT_EQ(Started(), "none");
  islands[0]->Tapped();
  islands[1]->Tapped();
  RunSeconds(1);
  EXPECT_EQ(Started(), "Premium 0-0");
  EXPECT_EQ(ads->Take(), "INTERSTITIAL_PLAY");
}

// --- The worlds ---

TEST_F(WorldsTest, TheCarouselOpensReachedWorldsOnly) {
  // World 1 is the furthest reached, so the carousel opens on its page.
  Reach(1, 4);
  Object* carousel = Instantiate(Load<Template>("world-carousel").Shared(), canvas);
  MainController::ActiveReady(true);
  RunSeconds(0.5f);
  RaiseLog raised;
  raised.Watch(MainController::showWorldLevelsEvent, "levels");
  auto* scroll = carousel->GetInChildren<ScrollView>();
  // Goes to a page, clicks the world if its island is there, and returns the title with the raised
  // events. Taking the log each time keeps the pages apart.
  auto look = [&](int page) {
    scroll->GoToPage(page);
    RunSeconds(0.5f);
    if (auto* island = carousel->GetInChildren<Button>(); island && island->object->name == "world-hills")
      island->Click();
    return carousel->Find("title/text")->Get<TextView>()->text + "\n" + raised.Take();
  };
  EXPECT_EQ(scroll->Page(), 1);
  EXPECT_EQ(look(0), "1.World 0\nlevels 0 0\n");
  EXPECT_EQ(look(1), "2.World 1\nlevels 1 0\n");
  // World 2 isn't reached yet, so it has its name but opens no list. The page after it hides even
  // the name.
  EXPECT_EQ(look(2), "3.World 2\n");
  EXPECT_EQ(look(3), "???\n");
  // Brings page 1 back before the skin changes, as the ball to be checked is on that world.
  look(1);
  MainController::changeSkinEvent("1", "7");
  EXPECT_EQ(carousel->Find("pages/content")->Child(1)->Child(0)->Find("ball")->Get<FigureView>()->skin, "7");
}

// --- The way to the next boss ---

TEST(WorldTarget, ShowsAllThatTheBallVisits) {
  struct Row {
    int start, boss, levels, islands;
  };
  // The result is the larger of start + 1 and the boss, plus one as islands count from 0, but no
  // more than the levels there are or 12. From 5 without a boss ahead that makes 6 + 1 = 7, and in
  // a world of 6 levels it stays 6.
  for (auto [start, boss, levels, islands] :
       {Row{0, 5, 12, 6}, Row{0, 0, 12, 2}, Row{5, 11, 12, 12}, Row{5, 0, 12, 7}, Row{5, 0, 6, 6}, Row{0, 15, 16, 12}})
    EXPECT_EQ(IslandsOfRoute(start, boss, levels), islands) << start << " to " << boss << " of " << levels;
}

TEST_F(WorldsTest, TheRouteLeadsIntoTheNextLevel) {
  World(0).levels.resize(12);
  Path(0, 5, "bossSnail");
  Path(0, 11, "bossCrab");
  Path(0, 3, "cave_skin");
  Path(0, 8, "cave_skin");
  MainModel::introWorldTarget.clear();
  for (auto [start, level] : {std::pair{0, "Normal 0-1"}, {5, "Normal 0-6"}}) {
    // Clears the start of the round before, so that the level checked below must come from this
    // route.
    MainModel::gameInfo.reset();
    Reach(0, start + 1);
    Object* route = Instantiate(Load<Template>("world-target").Shared(), canvas);
    Steps(1);
    MainController::ShowWorldTarget(start, 0);
    RunSeconds(10);
    EXPECT_EQ(Started(), level);
    Destroy(route);
    Steps(1);
  }
  // Each shown route is remembered by the level it started from.
  EXPECT_EQ(MainModel::introWorldTarget, (MainModel::Texts{"0", "5"}));
}

// The popup opens after the route was asked for and must hold it back. Closing it lets the route
// run and start its level, so the request isn't lost while waiting.
TEST_F(WorldsTest, TheRouteWaitsForOpenPopups) {
  // A manager with nothing but its mask is enough here, as only the open and close calls matter.
  Make(R"({
    "components": [{"class": "Rect"}, {"class": "PopupManager", "m_mask": "mask"}],
    "children": [{"name": "mask", "components": [{"class": "Rect"}, {"class": "ImageView"}]}]
  })",
       canvas);
  Instantiate(Load<Template>("world-target").Shared(), canvas);
  Steps(1);
  MainController::ShowWorldTarget(0, 0);
  MainController::OpenPopup(PopupType::Update, true);
  RunSeconds(10);
  EXPECT_EQ(Started(), "none");
  MainController::ClosePopup(PopupType::Update);
  RunSeconds(10);
  EXPECT_EQ(Started(), "Normal 0-1");
}
