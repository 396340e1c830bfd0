// The buttons of the home screen, with its own template.
#include "home/home_buttons.h"
#include "core/main_model.h"

#include "core/main_controller.h"
#include "core/popups/popup_type.h"
#include "core/save/data_key.h"
#include "home/home_entry.h"
#include "home/main_scene.h"
#include "support/ads.h"
#include "support/game.h"

struct HomeButtonsTest : GameTest {
  // True marks the daily reward as already shown in this run, so it does not open by itself over
  // the screen under test.
  HomeButtonsTest() { HomeEntry::m_showDaily = true; }
  // The chest test sets this static to 3, and it would outlive the fixture and reach later tests.
  ~HomeButtonsTest() override { MainModel::availablePreTreasureLevel = -1; }

  // Progress is set before the template is instantiated, so the screen starts up with the level
  // under test.
  void Open(int level) {
    Reach(0, level);
    home = Instantiate(Load<Template>("home").Shared());
    Steps(3);
  }
  void Close() {
    Destroy(home);
    Steps(1);
  }
  Object* Part(const std::string& path) const { return home->Find("canvas/home-view/main-panel/" + path); }

  Object* home = nullptr;
};

TEST(CatalogueWorld, RepeatsAsConfigured) {
  struct Row {
    int world, worlds, loopBegin, place;
  };
  // The places fit a remainder by the number of worlds, followed by a remainder by loopBegin where
  // that is positive. World 13 of 10 gives 13 % 10 = 3, world 7 with loopBegin 3 gives 7 % 3 = 1,
  // and world 12 gives 12 % 10 = 2, which 3 leaves alone. With -1, world 7 keeps its place.
  for (const Row& row : {Row{7, 10, -1, 7}, Row{13, 10, 0, 3}, Row{7, 10, 3, 1}, Row{2, 10, 3, 2}, Row{12, 10, 3, 2}})
    EXPECT_EQ(CatalogueWorld(row.world, row.worlds, row.loopBegin), row.place) << row.world;
}

TEST_F(HomeButtonsTest, FeaturesAppearWithTheProgress) {
  // Twenty levels keep progress up to 13 inside the first world.
  progress->config.worlds.front().levels.resize(20);
  const std::pair<const char*, int> features[] = {
      {"left-button-group/button-unique-store", 4}, {"left-button-group/button-skin", 5},
      {"left-button-group/button-lucky-spin", 7},   {"button-select-level", 8},
      {"right-button-group/button-survival", 11},   {"right-button-group/button-mode-selection", 13}};
  // The levels lie on both sides of each threshold, such as 3 and 4 for the store or 12 and 13 for
  // the mode selection, so a button that comes one level early or late fails.
  for (int level : {3, 4, 5, 6, 7, 8, 10, 11, 12, 13}) {
    Open(level);
    for (auto& [button, from] : features) EXPECT_EQ(Part(button)->Active(), level >= from) << button << ' ' << level;
    Close();
  }
}

TEST_F(HomeButtonsTest, NothingToTapLiesBehindTheBanner) {
  constexpr float kBanner = 90;  // on a small screen
  RemoteConfig::showAdBanner = true;
  Open(8);
  // The daily challenge stays on through the whole test, because its panel is one of the views and
  // its prize bar is measured at the end.
  home->Find("canvas/daily-challenge")->SetActive(true);
  // The banner height is in canvas units and the bounds are in world units, so it is scaled first.
  // At a canvas scale of 0.5 the limit would lie 45 above the lower edge.
  const float top =
      home->Find("canvas")->Get<Rect>()->WorldBounds().Min().y + kBanner * home->Find("canvas")->LocalScale().y;
  for (const char* view : {"home-view/main-panel/win", "home-view/main-panel/fail", "world-levels/panel",
                           "daily-challenge/panel", "survival-view/panel", "ramadan-view/panel"}) {
    Object* shown = home->Find(std::string("canvas/") + view);
    // Each view is switched on alone, given a step before its bounds are read, and switched off
    // again before the next one.
    shown->SetActive(true);
    Steps(1);
    for (auto* button : home->GetAllInChildren<Button>())
      EXPECT_GE(button->Get<Rect>()->WorldBounds().Min().y, top) << view << ' ' << button->object->name;
    shown->SetActive(false);
  }
  // These two are measured by path, whether or not the search for buttons reaches them.
  EXPECT_GE(Part("play/level")->Get<Rect>()->WorldBounds().Min().y, top);
  EXPECT_GE(home->Find("canvas/daily-challenge/panel/prize/bar")->Get<Rect>()->WorldBounds().Min().y, top);
  RemoteConfig::showAdBanner = false;
}

TEST_F(HomeButtonsTest, KeysFillTheirPlaces) {
  // Five held keys still fill only three places.
  for (auto [held, shown] : {std::pair{0, 0}, {2, 2}, {5, 3}}) {
    MainModel::keyQuantity = held;
    Open(1);
    const auto places = Part("player/keys")->Children();
    // A place counts as filled by the image it shows, so empty places may stay among the children.
    EXPECT_EQ(std::ranges::count_if(
                  places, [](Object* key) { return key->Get<ImageView>()->image.Address() == "treasure-key"; }),
              shown);
    Close();
  }
  MainModel::keyQuantity = 0;
}

TEST_F(HomeButtonsTest, TheHandPointsOnlyAtWhatCanBeSeen) {
  struct Row {
    int level;
    PopupType target;
    const char* button;  // none: hidden
  };
  // The store button is there from level 4, so it can be pointed at on level 5, while the mode
  // selection comes only at 13. Skin expects no hand on level 9 even though its button appears
  // from level 5.
  for (const Row& row : {Row{5, PopupType::UniqueSkinStore, "left-button-group/button-unique-store"},
                         Row{5, PopupType::Treasure, nullptr}, Row{5, PopupType::ModeSelection, nullptr},
                         Row{9, PopupType::Skin, nullptr}}) {
    Open(row.level);
    Object* hand = Part("hand");
    MainController::ActiveHandOnButton(row.target, true);
    EXPECT_EQ(hand->ActiveInHierarchy(), row.button != nullptr);
    if (row.button) {
      // The hand becomes a child of the button it points at.
      EXPECT_EQ(hand->Parent(), Part(row.button));
    }
    MainController::ActiveHandOnButton(row.target, false);
    EXPECT_FALSE(hand->ActiveInHierarchy());
    Close();
  }
}

TEST_F(HomeButtonsTest, AFoundChestFliesToItsButtonOnce) {
  progress->preTreasureConfig.m_configs = {{.chestLevel = 2, .fakeLevelIndexChest = 3, .fakeLevelIndexKey = 6}};
  MainModel::availablePreTreasureLevel = 3;
  MainModel::InitGameInfo(3, 0, PlayMode::Normal);
  MainModel::levelResult->isComplete = true;
  MainModel::levelResult->isReplay = false;
  // The result's index equals fakeLevelIndexChest, which makes this the level where the chest was
  // found.
  MainModel::levelResult->fakeLevelIndex = 3;
  Open(4);
  auto* chest = Part("right-button-group/button-pre-treasure/spine")->Get<FigureView>();
  // The flying chest is an extra sibling of the stage, so counting siblings shows when it is in
  // the air.
  const auto before = Part("stage")->Parent()->Children().size();
  RunSeconds(0.6f);
  EXPECT_TRUE(chest->object->ActiveInHierarchy());
  // During the flight the button's own chest is active but transparent, so two chests are never
  // seen at once.
  EXPECT_EQ(chest->color.a, 0);
  EXPECT_EQ(Part("stage")->Parent()->Children().size(), before + 1);
  RunSeconds(3);
  EXPECT_EQ(chest->color.a, 1);
  EXPECT_EQ(Part("stage")->Parent()->Children().size(), before);
  MainController::OpenPopup(PopupType::ClaimPreTreasure, false);
  EXPECT_FALSE(chest->object->ActiveInHierarchy());
  Close();

  // Without a result there is nothing to fly, and the chest is opaque at the moment when it was
  // hidden before.
  MainModel::levelResult.reset();
  Open(4);
  RunSeconds(0.6f);
  EXPECT_EQ(Part("right-button-group/button-pre-treasure/spine")->Get<FigureView>()->color.a, 1);
}

TEST_F(HomeButtonsTest, AVideoPaysAHeart) {
  AskedAds* ads = AskedAds::Make();
  MainModel::totalHeart = 2;
  Open(1);
  home->Find("canvas/wallet/hearts")->Get<Button>()->Click();
  // The click only asks for the video. The heart is added once the ad has paid.
  EXPECT_EQ(MainModel::totalHeart, 2);
  ads->Pay();
  EXPECT_EQ(MainModel::totalHeart, 3);
}

TEST_F(HomeButtonsTest, TheSurvivalBadgeGoesWithTheFirstTap) {
  AskedAds::Make();
  progress->config.worlds.front().levels.resize(20);
  Open(12);
  Object* badge = Part("right-button-group/button-survival/hand");
  EXPECT_TRUE(badge->ActiveInHierarchy());
  Part("right-button-group/button-survival")->Get<Button>()->Click();
  EXPECT_FALSE(badge->Active());
  Close();
  // A second visit builds a new screen, so the tap must be remembered outside the home object.
  Open(12);
  EXPECT_FALSE(Part("right-button-group/button-survival/hand")->Active());
}
