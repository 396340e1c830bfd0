/*
 * Covers the view with a grid of coloured quads whose alpha is the darkness that the lamps leave.
 * Draw gathers the lights that reach the view, asks each Lamp for its shine at every grid point
 * and builds the mesh row by row from the bottom, in world coordinates.
 */
#include "engine/render/camera.h"
#include "engine/render/draw.h"
#include "engine/render/shapes.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"

COMPONENT(LevelDarkness, Look) {}
COMPONENT(PointLight, Component) { FIELDS(innerRadius, outerRadius, innerAngle, outerAngle, intensity); }

namespace {
constexpr int kRows = 45;  // the grid over the view; between its points the darkness changes evenly

float Smooth(float t) { return t * t * (3 - 2 * t); }

// 1 up to `full`, 0 from `end` on.
float Fading(float value, float full, float end) {
  // From 2 to 6, a value of 5 gives Smooth(0.25), about 0.16. Where `full` is not below `end`, the
  // first two tests catch every number, so the division never meets a zero.
  return value <= full ? 1 : value >= end ? 0 : Smooth((end - value) / (end - full));
}

struct Lamp {
  Vec2 place, up;
  const PointLight& light;

  float At(Vec2 point) const {
    float distance = Distance(point, place);
    if (distance >= light.outerRadius) return 0;
    float shine = light.intensity * Fading(distance, light.innerRadius, light.outerRadius);
    // The angle is measured from the lamp's up direction to either side, hence the halves: an
    // outer angle of 90 reaches 45 each way.
    if (light.outerAngle < 360)
      shine *= Fading(std::abs(SignedAngle(up, point - place)), light.innerAngle / 2, light.outerAngle / 2);
    return Clamp01(shine);
  }
};
}  // namespace

LevelDarkness::LevelDarkness() {
  color = {0, 0, 0.1f, 0.85f};
  order = kDarknessOrder;
}

Bounds LevelDarkness::WorldBounds() const {
  constexpr float kEverywhere = 1e6f;
  return {{}, {kEverywhere, kEverywhere}};
}

void LevelDarkness::Draw(const Painter& own) {
  Painter painter = own.InWorld();
  Bounds view = View::Current().Box();
  std::vector<Lamp> lamps;
  for (PointLight* light : FindAll<PointLight>()) {
    Object::Pose pose = light->object->DrawnPose();
    Vec2 place = pose.position;
    if (light->SwitchedOn() && Bounds{place, Vec2(1, 1) * light->outerRadius}.Overlaps(view))
      lamps.push_back({place, pose.Turn({0, 1}), *light});
  }

  // Keeps the cells about square: a half view of 8 by 5 gets 45 * 8 / 5 = 72 columns.
  int columns = static_cast<int>(std::ceil(kRows * view.half.x / view.half.y));
  Vec2 cell = view.half * 2 * Vec2(1.0f / static_cast<float>(columns), 1.0f / kRows);
  auto cornerAt = [&](int x, int y) {
    Vec2 point = view.Min() + cell * Vec2(static_cast<float>(x), static_cast<float>(y));
    float dark = 1;
    // Each lamp takes its share of what is still dark, so two of 0.5 leave 0.25 and the result
    // stays within 0..1.
    for (const Lamp& lamp : lamps) dark *= 1 - lamp.At(point);
    return Corner{point, {}, Color().WithAlpha(dark)};
  };
  std::vector<Corner> below, above;
  for (int x = 0; x <= columns; ++x) below.push_back(cornerAt(x, 0));
  for (int y = 1; y <= kRows; ++y) {
    above.clear();
    for (int x = 0; x <= columns; ++x) above.push_back(cornerAt(x, y));
    // The exact comparison works because a lamp out of reach gives exactly 0, which leaves the
    // product at 1.
    auto dark = [&](int x) { return below[x].color.a == 1 && above[x].color.a == 1; };
    for (int x = 0; x < columns;) {
      int end = x + 1;
      while (dark(x) && dark(end) && end < columns && dark(end + 1)) ++end;  // a dark stretch is one piece
      Corner corners[] = {above[x], above[end], below[end], below[x]};
      constexpr int kIndices[] = {0, 1, 2, 0, 2, 3};
      painter.Mesh(nullptr, corners, kIndices);
      x = end;
    }
    // The upper row is the lower one of the next round, so no grid point is worked out twice.
    std::swap(below, above);
  }
}
