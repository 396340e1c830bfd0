/*
 * Places doors, cameras, zones, hidden tiles, clouds and springs among two heroes and checks how
 * these react to Red, to Blue or to a switch of control. A test puts the objects, shifts a hero
 * with Move or hands over control, then reads raised events or the object's state. Heroes stay
 * where the last Move left them, so later checks build on earlier ones and the order of the moves
 * matters. Both fixture names are aliases of TwoHeroesTest and share its setup.
 */
#include "core/main_model.h"
#include "modes/redblue/camera_movement_red_blue.h"
#include "modes/redblue/shared_objects.h"
#include "modes/redblue/two_heroes.h"
#include "play/camera/camera_movement.h"

using RedBlueDoorsTest = TwoHeroesTest;
using RedBlueViewTest = TwoHeroesTest;

TEST_F(RedBlueDoorsTest, TheLevelEndsWhenBothStandInTheirOwn) {
  Object* redDoor = Put("goal-door-red", {0, 0});
  Put("goal-door-blue", {10, 0});
  std::vector<float> finishes;
  // Keeps the x of the event's second argument. When both heroes are home it is 10, the place of
  // the blue door.
  GameController::finishEvent.Listen(redDoor->Get<FigureView>(), [&](Vec2, Vec2 in) { finishes.push_back(in.x); });
  const Vec2 inRed{0, 0.6f}, inBlue{10, 0.6f}, away{30, 0.6f};
  // The rows build on one another, since heroes keep their places between them. Blue enters in the
  // sixth row after Red left in the fifth, so nothing is raised until Red returns in the seventh.
  // The last row still expects {10}: leaving adds no second finish.
  struct {
    const char* what;
    Object* hero;
    Vec2 to;
    std::vector<float> finishes;
  } steps[] = {{"the wrong doors", red, inBlue, {}},
               {"the wrong doors", blue, inRed, {}},
               {"one alone", red, inRed, {}},
               {"one alone", blue, away, {}},
               {"the first has left", red, away, {}},
               {"the first has left", blue, inBlue, {}},
               {"both", red, inRed, {10}},
               {"it is over", red, away, {10}}};
  for (auto& [what, hero, to, expected] : steps) {
    Move(hero, to);
    EXPECT_EQ(finishes, expected) << what;
  }
}

TEST_F(RedBlueDoorsTest, AGateOpensForItsHeroAlone) {
  auto* gate = Put("goal-door-blue", {0, 0})->Get<FigureView>();
  // Blue opens the gate from 1.6 although Red, nearer at 1.5, did not, so it is not distance that
  // keeps it shut. Red still stands there when Blue's leaving closes it.
  for (auto [hero, x, clip] : {std::tuple{red, 1.5f, "idle"}, {blue, 1.6f, "open"}, {blue, 30.0f, "close"}}) {
    Move(hero, {x, 0.6f});
    EXPECT_EQ(gate->ClipOn(0), clip);
  }
}

TEST_F(RedBlueDoorsTest, WhoRollsInDeadDoesNotWin) {
  Put("goal-door-red", {0, 0});
  Put("goal-door-blue", {10, 0});
  RaiseLog log;
  log.Watch(GameController::finishEvent, "finish");
  Move(red, {0, 0.6f});
  // Health is shared and starts at 3, so this kills both while Red is already in its door. Blue
  // then arrives dead.
  GameController::UpdateHealth(-3);
  Move(blue, {10, 0.6f});
  EXPECT_EQ(log.Take(), "");
}

TEST_F(RedBlueViewTest, TheLevelsCameraReplacesTheGamesAndFollowsControl) {
  // Starting from Blue gives the later check for Red its meaning, because something must have set
  // it back.
  MainModel::currentPlayer = PlayerType::Blue;  // from the last level
  Instantiate(Load<Template>("game-camera").Shared());
  Steps(2);
  auto* camera = Put("red-blue-camera", {0, 0})->GetInChildren<CameraMovementRedBlue>();
  Steps(4);
  EXPECT_FALSE(FindFirst<CameraMovement>());
  EXPECT_EQ(std::ranges::count_if(FindAll<SoundListener>(), &SoundListener::ActiveAndOn), 2)
      << "the hero's, and its own";
  EXPECT_EQ(MainModel::currentPlayer, PlayerType::Red);
  EXPECT_NEAR(camera->object->Position().x, -50, 3);

  // Asked for before the switch, so that the size checked at the end shows whether the zoom
  // survived it.
  GameController::ZoomCamera(1.2f, 0);
  Control(PlayerType::Blue);
  EXPECT_TRUE(blue->Get<SoundListener>()->SwitchedOn());
  EXPECT_FALSE(red->Get<SoundListener>()->SwitchedOn());
  // Two steps are too few to cross from about -50 to 50. A camera still left of 0 has not jumped.
  Steps(2);
  EXPECT_LT(camera->object->Position().x, 0) << "it glides";
  RunSeconds(2);
  EXPECT_NEAR(camera->object->Position().x, 50, 3);
  EXPECT_FLOAT_EQ(camera->Get<Camera>()->size, 6) << "and keeps its zoom";
}

TEST_F(RedBlueViewTest, ACameraZoneHeedsTheHeroInControl) {
  Object* view = Put("red-blue-camera-zone", {0, 0})->Find("camera");
  Move(blue, {0, 0});
  EXPECT_FALSE(view->Active());
  // Nobody moves here: Blue already stands in the zone, and the switch alone must turn the view
  // on.
  Control(PlayerType::Blue);
  EXPECT_TRUE(view->Active());
  Control(PlayerType::Red);
  EXPECT_FALSE(view->Active());
  Move(red, {1, 2});
  EXPECT_TRUE(view->Active());
  // Red, in control, is still inside, so Blue's leaving changes nothing.
  Move(blue, {30, 0});
  EXPECT_TRUE(view->Active());
  Move(red, {-30, 0});
  EXPECT_FALSE(view->Active());
}

TEST_F(RedBlueViewTest, AZoomZoneHeedsBothAndJudgesAgainAfterASwitch) {
  Object* zone = Put("red-blue-zoom-zone", {0, 0});
  std::vector<float> zooms;
  GameController::zoomCameraEvent.Listen(zone->Components()[0], [&](float ratio, float) { zooms.push_back(ratio); });
  // Returns what was heard since the last call and empties the list, so that a check sees just its
  // own step.
  auto taken = [&] { return std::exchange(zooms, {}); };
  using Zooms = std::vector<float>;
  Move(blue, {0, 0});
  EXPECT_EQ(taken(), Zooms{1.4f});
  Control(PlayerType::Blue);
  EXPECT_EQ(taken(), Zooms{}) << "after those that zoom out";
  Steps(3);
  EXPECT_EQ(taken(), Zooms{1.4f});
  // Blue is still inside, but Red, now in control, is not. The ratio goes back to 1 at once,
  // without the steps that zooming out needed.
  Control(PlayerType::Red);
  EXPECT_EQ(taken(), Zooms{1});
  Move(blue, {30, 0});
  EXPECT_EQ(taken(), Zooms{1});
}

TEST_F(RedBlueViewTest, HiddenTilesReturnWhenTheLastHeroLeaves) {
  Object* tiles = Put("red-blue-hidden-tiles", {0, 0});
  auto alphaAfter = [&](Object* hero, Vec2 place) {
    Move(hero, place);
    // Long enough for the fade to end, as the alpha is compared with exactly 0 and 1.
    RunSeconds(1.2f);
    return tiles->Get<TileLayer>()->color.a;
  };
  EXPECT_EQ(alphaAfter(red, {1, -1}), 0);
  EXPECT_EQ(alphaAfter(blue, {3, -1}), 0);
  // Red leaves while Blue is still inside, so the tiles stay hidden.
  EXPECT_EQ(alphaAfter(red, {-30, 0}), 0);
  EXPECT_EQ(alphaAfter(blue, {30, 0}), 1);
}

TEST_F(RedBlueViewTest, CloudsAndSpringsServeBoth) {
  Object* cloud = Put("red-blue-cloud", {20, 0});
  // Red is checked at 0.4 seconds, before this time is up, and at 1.4, when it must have dropped
  // below the cloud's height of 0.
  cloud->Get<ObjectCloudRedBlue>()->m_timeShow = 0.5f;
  red->Get<Body>()->SetGravityScale(3);
  Move(red, {20, 1.2f});
  RunSeconds(0.4f);
  EXPECT_EQ(cloud->Get<FigureView>()->ClipOn(0), "hit");
  RunSeconds(1);
  EXPECT_LT(red->Position().y, 0);

  Put("red-blue-spring", {0, 0});
  Put("red-blue-spring", {10, 0});
  auto launched = [](Object* hero) { return hero->Get<Body>()->Velocity().y > 5; };
  // Frozen, Blue cannot fly off its spring, so its launch is still under way when Red reaches the
  // other one.
  blue->Get<Body>()->Freeze(Constraints::All);
  Move(blue, {0, 0.8f});
  red->Get<Body>()->SetGravityScale(0);
  Move(red, {10, 0.8f});
  EXPECT_FALSE(launched(red)) << "the other one is being launched";
  // Blue's launch has to end first. Red is then lifted off and put back, so that it touches its
  // spring anew.
  Move(blue, {0, 20});
  Move(red, {10, 20});
  Move(red, {10, 0.8f});
  EXPECT_TRUE(launched(red));
}
