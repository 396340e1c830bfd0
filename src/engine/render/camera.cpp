/*
 * Picks the camera that counts and converts between world, viewport and pixels. ToViewport goes
 * through the map of View::ToScreen, while FromViewport goes back by half sizes and rotation
 * alone.
 */
#include "engine/render/camera.h"

#include "engine/app/app.h"
#include "engine/render/draw.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"

COMPONENT(Camera, Component) { FIELDS(size, background); }

Camera* Camera::Main() {
  for (Object* tagged : FindAllTagged("MainCamera"))
    if (auto* camera = tagged->Get<Camera>()) return camera;
  return nullptr;
}

Camera* Camera::Current() {
  Camera* main = Main();
  return main ? main : FindFirst<Camera>();
}

Vec2 Camera::ToViewport(Vec2 world) const {
  Vec2 pixel = Sees().ToScreen()(world), screen = Screen::Size();
  return {pixel.x / screen.x, 1 - pixel.y / screen.y};
}

Vec2 Camera::FromViewport(Vec2 viewport) const {
  Vec2 fromMiddle = (viewport * 2 - Vec2(1, 1)) * HalfView();
  return Vec2(object->Position()) + Rotated(fromMiddle, object->Rotation());
}

Vec2 View::Half() const {
  Vec2 screen = Screen::Size();
  return {size * screen.x / screen.y, size};
}

Bounds View::Box() const { return Affine::Pose(center, rotation)({{}, Half()}); }

Affine View::ToScreen() const {
  Vec2 middle = Screen::Size() / 2;
  // With 720 pixels of height and size 5 this is 360 / 5 = 72 pixels per unit; the lower limit
  // prevents a division by zero.
  float pixels = middle.y / std::max(size, 0.001f);
  Affine upright{{pixels, 0}, {0, -pixels}, middle};
  // Applied from right to left: the centre goes to the origin, the rotation is undone, then y is
  // flipped and scaled.
  return upright * Affine::Pose({}, -rotation) * Affine::Pose(-center);
}

View View::Current() {
  const Camera* camera = Camera::Current();
  return camera ? camera->Sees() : View();
}
