/*
 * Checks where the main camera ends up and how large its view is. Tests don't move it directly,
 * apart from the one on conversions: they add virtual cameras, and after a step the main camera
 * has taken the place and size of the one that is live. On top of this come blending between two
 * of them, keeping the view inside a border, and shakes.
 */
#include "support/world.h"

class CameraTest : public WorldTest {
 protected:
  Object* camera = Make(R"({"name": "camera", "tag": "MainCamera", "components": [{"class": "Camera"}]})");

  static VirtualCamera* AddCamera(float x, float size, int priority) {
    Object* object = NewObject("virtual");
    object->SetPosition({x, 0});
    auto* added = object->Add<VirtualCamera>();
    added->size = size;
    added->priority = priority;
    return added;
  }
  Vec2 Place() const { return camera->Position(); }
  float Size() const { return camera->Get<Camera>()->size; }
};

TEST_F(CameraTest, ViewportAndWorldConvertBothWays) {
  camera->SetPosition({10, 2});
  auto* lens = camera->Get<Camera>();
  // The view is 5 high on each side, so 5 * 1280 / 720 = 8.89 wide on each side. Viewport (1, 0)
  // is the lower right corner: x = 10 + 8.89 and y = 2 - 5 = -3.
  EXPECT_NEAR(lens->HalfView().x, 5 * 1280 / 720.0f, 1e-4f);
  Vec2 corner = lens->FromViewport({1, 0});
  EXPECT_NEAR(corner.x, 10 + lens->HalfView().x, 1e-4f);
  EXPECT_NEAR(corner.y, -3, 1e-4f);
  // Turned by 30 degrees, going out and back must still give the same point, so both directions
  // have to include the rotation.
  for (float rotation : {0.0f, 30.0f}) {
    camera->SetRotation(rotation);
    Vec2 back = lens->ToViewport(lens->FromViewport({0.2f, 0.7f}));
    EXPECT_NEAR(back.x, 0.2f, 1e-4f);
    EXPECT_NEAR(back.y, 0.7f, 1e-4f);
  }
}

TEST_F(CameraTest, TheLiveCameraIsBlendedToOverTheTimeSetAndReportsOnce) {
  std::string changes;
  CameraRig::becameLiveEvent.Listen(camera->Get<Camera>(), [&](VirtualCamera* to, VirtualCamera* from) {
    // Writes "new<old " by x position, with -1 where there is no camera; the first one to go live
    // therefore reads "0<-1 ".
    changes += fmt::format("{}<{}{} ", to ? to->object->Position().x : -1, from ? from->object->Position().x : -1,
                           CameraRig::Blending() ? " blending" : "");
  });
  AddCamera(0, 5, 1);
  Steps(2);
  EXPECT_EQ(std::exchange(changes, {}), "0<-1 ");

  CameraRig::SetBlendTime(1);
  // Its higher priority makes it live. Half the blend time later everything is halfway: x between
  // 0 and 10 is 5, size between 5 and 10 is 7.5. The third camera, with the lower priority,
  // changes nothing.
  VirtualCamera* arena = AddCamera(10, 10, 2);
  AddCamera(99, 5, 1);
  RunSeconds(0.5f);
  EXPECT_EQ(std::exchange(changes, {}), "10<0 blending ");
  EXPECT_NEAR(Place().x, 5, 0.01f);
  EXPECT_NEAR(Size(), 7.5f, 0.01f);
  RunSeconds(0.6f);
  EXPECT_FALSE(CameraRig::Blending());
  EXPECT_EQ(Place().x, 10);

  // A blend time of 0 makes the change a cut: one step later the camera is there and the report
  // lacks "blending".
  CameraRig::SetBlendTime(0);
  arena->object->SetActive(false);  // the next one is the latest activated of those that share a priority
  Steps(1);
  EXPECT_EQ(changes, "99<10 ");
  EXPECT_EQ(Place().x, 99);
}

TEST_F(CameraTest, TheWholeViewStaysInsideTheConfiner) {
  VirtualCamera* player = AddCamera(0, 2, 1);
  float halfWidth = 2 * 1280 / 720.0f;
  // An L: a low corridor with a tower at its right end.
  auto* border = NewObject("border")->Add<PolygonCollider>();
  border->SetPaths({{{0, 0}, {40, 0}, {40, 30}, {20, 30}, {20, 10}, {0, 10}}});
  player->confiner = border;

  struct Case {
    Vec2 wanted, expected;
  };
  // What must stay inside is the view, not just its centre. With half a height of 2, a ceiling at
  // 10 stops the centre at 8 and the tower's top at 30 stops it at 28; far to the lower left it
  // rests at (3.56, 2).
  const Case cases[] = {
      {{10, 5}, {10, 5}},                             // room on all sides
      {{-50, -50}, {halfWidth, 2}},                   // far outside
      {{10, 9.5f}, {10, 8}},                          // under the corridor's ceiling
      {{30, 50}, {30, 28}},                           // at the top of the tower
      {{20 + halfWidth - 1, 9}, {20 + halfWidth, 9}}  // at the inner corner: the nearer way out is sideways
  };
  for (auto [wanted, expected] : cases) {
    player->object->SetPosition(wanted);
    Steps(1);
    EXPECT_NEAR(Place().x, expected.x, 0.01f) << wanted.x << " " << wanted.y;
    EXPECT_NEAR(Place().y, expected.y, 0.01f) << wanted.x << " " << wanted.y;
  }
  player->object->SetPosition({10, 50});
  // The border is still set; the flag alone lets the camera go to 50.
  player->confined = false;
  Steps(1);
  EXPECT_EQ(Place().y, 50);
}

TEST_F(CameraTest, ShakesEndAndCanRunWhileTimeIsHeld) {
  AddCamera(0, 5, 1);
  auto* source = camera->Add<CameraImpulse>();
  source->duration = 0.2f;
  Steps(1);
  source->Emit(1);
  Steps(1);
  EXPECT_NE(Place().y, 0);
  RunSeconds(0.3f);
  // Exactly 0, so a shake is added to the camera's place for the moment and leaves no drift
  // behind.
  EXPECT_EQ(Place().y, 0);

  TimeHold hold = TimeHold::Now();
  CameraRig::ImpulsesInRealTime(true);
  source->Emit(1);
  Steps(1);
  float first = Place().y;
  Steps(1);
  // Time is held, so two steps differ only if the shake runs on real time.
  EXPECT_NE(Place().y, first);
  // The switch is static and must be off again for later tests.
  CameraRig::ImpulsesInRealTime(false);
}
