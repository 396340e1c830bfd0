/*
 * Checks where the game camera's rig looks, what it does with its backgrounds and when it reports
 * its arrival. A bare object stands in for the hero and is handed to CameraMovement; tests move it
 * or raise GameController events, let time run, and read the follow point, the virtual camera or
 * the layers. Most changes are eased, so the waiting times are part of what is checked.
 */
#include "core/game_controller.h"
#include "core/level_types.h"
#include "core/main_model.h"
#include "play/camera/camera_movement.h"
#include "play/camera/cinemachine_blend_controller.h"
#include "support/game.h"

struct GameplayCameraTest : GameTest {
  GameplayCameraTest() {
    rig = Instantiate(Load<Template>("game-camera").Shared());
    movement = rig->GetInChildren<CameraMovement>();
    // The hero already exists here, because member initializers run before the constructor's body.
    movement->m_player = hero;
    view = movement->m_camera;
    Steps(3);
  }

  // Lets three seconds pass so that the view can settle, so calling it moves the game on.
  float FollowedHeight() {
    RunSeconds(3);
    return rig->Find("follow-point")->Position().y;
  }
  // The sky's scale follows the view's size, with 1 at size 5: size 7.5 gives 1.5 and size 10
  // gives 2.
  float SkyStretch() const { return rig->Find("background/sky")->LocalScale().y; }
  // An old background is counted until it is removed, so there are two during a fade.
  std::vector<Object*> Backgrounds() const {
    std::vector<Object*> found;
    for (Object* child : rig->Children())
      if (child->Get<SortingGroup>()) found.push_back(child);
    return found;
  }
  // Makes a square 100 wide around (x, 0): Border(100) reaches from 50 to 150, Border(300) from
  // 250 to 350. It is a trigger, so bodies pass through it.
  PolygonCollider* Border(float x) const {
    auto* border = NewObject("border", rig)->Add<PolygonCollider>();
    border->SetTrigger(true);
    border->SetPaths({{{x - 50, -50}, {x + 50, -50}, {x + 50, 50}, {x - 50, 50}}});
    return border;
  }

  Object* hero = NewObject("hero");
  Object* rig;
  CameraMovement* movement;
  VirtualCamera* view;
};

TEST_F(GameplayCameraTest, OnlyHighJumpsLiftTheView) {
  // Each row starts from the height the last one left, so their order matters. A rise of 3.9 is
  // ignored, from 0 as well as from 4 to 7.9, while 4.1 is followed. Going below the followed
  // height is followed at once, even by 0.1.
  for (auto [hero_y, followed] : {std::pair{3.9f, 0.0f}, {4.1f, 4.1f}, {4, 4}, {7.9f, 4}, {-0.1f, -0.1f}}) {
    hero->SetPosition({0, hero_y});
    EXPECT_NEAR(FollowedHeight(), followed, 0.01f) << hero_y;
  }
  hero->SetPosition({0, 2});
  // From -0.1 a rise to 2 is too small to lift the view by itself; the landing has to do it.
  GameController::UpdateTargetYCamera(2);  // it landed there
  EXPECT_NEAR(FollowedHeight(), 2, 0.01f);
}

TEST_F(GameplayCameraTest, AFallingHeroStaysInThePicture) {
  auto* body = hero->Add<Body>();
  // Without gravity the speed set below stays as it is, so the fall is the same in each frame.
  body->SetGravityScale(0);
  body->SetVelocity({0, -28});
  for (int frame = 0; frame < 60; ++frame) {
    Steps(1);
    ASSERT_GT(hero->DrawnPosition().y, View::Current().Box().Min().y + 1) << frame;
  }
}

TEST_F(GameplayCameraTest, AFallDoesNotPullTheViewSideways) {
  auto* body = hero->Add<Body>();
  body->SetGravityScale(0);
  // Measures how far the hero is ahead of the follow point after a second at the given velocity.
  // Both calls use 8 sideways, so a difference can only come from the fall.
  auto ahead = [&](Vec2 velocity) {
    body->SetVelocity(velocity);
    RunSeconds(1);
    return hero->Position().x - rig->Find("follow-point")->Position().x;
  };
  const float running = ahead({8, 0});
  EXPECT_NEAR(ahead({8, -14}), running, 0.05f);
}

TEST_F(GameplayCameraTest, ZoomsTakeTheBackgroundAlong) {
  GameController::ZoomCamera(1.5f, 0);
  EXPECT_FLOAT_EQ(view->size, 7.5f);
  EXPECT_FLOAT_EQ(SkyStretch(), 1.5f);
  // Goes back from 7.5 to 5 in two seconds, so halfway the size is 6.25. The last tenth of a
  // second waited below is a margin.
  GameController::ZoomCamera(1, 2);
  RunSeconds(1);
  EXPECT_NEAR(view->size, 6.25f, 0.1f);
  RunSeconds(1.1f);
  EXPECT_FLOAT_EQ(view->size, 5);
  EXPECT_FLOAT_EQ(SkyStretch(), 1);
}

TEST_F(GameplayCameraTest, AnotherCameraTakesTheBackgroundAlongAtItsOwnPace) {
  Object* arena = Make(R"({"components": [
    {"class": "CinemachineBlendController", "m_blendTime": 0.5}, {"class": "VirtualCamera", "size": 10, "priority": 9}]})");
  RunSeconds(0.26f);
  // About half of the 0.5 second blend has passed, so the size is near 7.5, midway between 5 and
  // 10.
  EXPECT_NEAR(SkyStretch(), 1.5f, 0.1f);
  RunSeconds(0.4f);
  EXPECT_FLOAT_EQ(SkyStretch(), 2);
  arena->SetActive(false);
  RunSeconds(0.6f);
  EXPECT_FLOAT_EQ(SkyStretch(), 1);
}

TEST_F(GameplayCameraTest, TheZoneEnteredFirstTurnsTheView) {
  auto zone = [](float x) {
    auto* made = NewObject("zone")->Add<ObjectChangeCameraOffset>();
    made->offset = {x, 0};
    return made;
  };
  auto *a = zone(5), *b = zone(-5);
  Vec2 base = view->followOffset;
  struct Case {
    ObjectChangeCameraOffset* zone;
    bool inside;
    float offset;
  };
  // Entering a twice counts once, as a single exit hands the view to b, and leaving a again
  // changes nothing. Once both are left, the offset the view started with returns.
  for (auto [zone, inside, offset] :
       {Case{a, true, 5}, {b, true, 5}, {a, true, 5}, {a, false, -5}, {a, false, -5}, {b, false, base.x}}) {
    GameController::ChangeCameraOffset(zone, inside);
    RunSeconds(2.1f);
    EXPECT_FLOAT_EQ(view->followOffset.x, offset);
  }
}

TEST_F(GameplayCameraTest, EachRegionHasItsBorder) {
  movement->m_borders = {Border(100), Border(300)};
  // The border that contains the point is chosen: 290 lies in the second, 100 in the first. 1000
  // lies in neither, so the view must be left unconfined.
  for (auto [x, border] : {std::pair{290.0f, 1}, {100, 0}, {1000, -1}}) {
    GameController::MaskTeleClosed(Vec3(x, 0, 0));
    Steps(6);
    EXPECT_EQ(view->confiner.Get(), border < 0 ? nullptr : movement->m_borders[border].Get()) << x;
    EXPECT_EQ(view->confined, border >= 0);
  }
}

// However far the hero goes, or is thrown, no layer may end inside the picture.
TEST_F(GameplayCameraTest, LayersCoverTheWholeView) {
  auto* camera = movement->Get<Camera>();
  for (float size : {5.0f, 8.0f}) {
    view->size = size;
    // The small view goes right and the large one left. Between the two, the hero is thrown back
    // from nearly 700 to 0 in one step.
    for (float x = 0; std::abs(x) < 700; x += size > 5 ? -0.7f : 0.7f) {
      hero->SetPosition({x, 0});
      Steps(1);
      for (const char* name : {"sky", "hills-far", "hills-mid", "hills-near"}) {
        // The limits start the wrong way round, so a layer without sprites fails the checks
        // instead of passing them.
        float left = 1e9f, right = -1e9f;
        for (auto* sprite : rig->Find("background")->Find(name)->GetAllInChildren<Sprite>()) {
          left = std::min(left, sprite->WorldBounds().Min().x);
          right = std::max(right, sprite->WorldBounds().Max().x);
        }
        Vec2 middle = camera->object->Position();
        ASSERT_LT(left, middle.x - camera->HalfView().x) << name << " at " << x;
        ASSERT_GT(right, middle.x + camera->HalfView().x) << name << " at " << x;
      }
    }
  }
}

TEST_F(GameplayCameraTest, BackgroundsFadeIntoEachOther) {
  progress->config.m_backgrounds = {{Season::Summer, "background-spring"}};
  GameController::ChangeBackground(Season::Autumn, 1);  // has none
  EXPECT_EQ(Backgrounds().size(), 1u);
  Object* first = Backgrounds()[0];
  GameController::ChangeBackground(Season::Summer, 1);
  Steps(2);  // it is loaded
  ASSERT_EQ(Backgrounds().size(), 2u);
  EXPECT_LT(first->Get<SortingGroup>()->order, Backgrounds()[1]->Get<SortingGroup>()->order);
  RunSeconds(0.5f);
  // A change in the middle of the fade must not pile up a third background; the count stays at two
  // and ends at one, fully opaque.
  GameController::ChangeBackground(Season::Summer, 1);
  Steps(2);  // it is loaded
  EXPECT_EQ(Backgrounds().size(), 2u);
  RunSeconds(1.1f);
  ASSERT_EQ(Backgrounds().size(), 1u);
  EXPECT_EQ(Backgrounds()[0]->GetInChildren<Sprite>()->color.a, 1);
}

TEST_F(GameplayCameraTest, ARevivalGoesOnWhenTheViewIsThere) {
  MainModel::gameInfo = std::make_shared<GameInfo>(0, 0, 0, PlayMode::Normal);
  MainModel::gameInfo->savePoint = Vec2(3, 4);
  RaiseLog raised;
  raised.Watch(GameController::buffHeartEvent, "heart");
  GameController::updateRevivalCameraEvent(Vec3(3, 4, 0));
  // The view needs between 0.4 and 0.6 seconds to arrive, and the heart must not be raised before
  // that.
  RunSeconds(0.4f);
  EXPECT_EQ(raised.Take(), "");
  RunSeconds(0.2f);
  EXPECT_EQ(raised.Take(), "heart …\n");
}
