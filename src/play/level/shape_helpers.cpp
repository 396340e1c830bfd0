/*
 * Rewrites the spline points of a ShapeView and then calls Build on it. The circle replaces the
 * whole spline, while the line moves just its first and last points and leaves those between
 * alone.
 */
#include "play/level/shape_helpers.h"

COMPONENT(ShapeCircle, Component) {
  FIELDS(m_radius, m_piceCut);
  METHODS(UpdateCirCle);
}
COMPONENT(SpriteShapeLine, Component) {
  FIELDS(m_start, m_end, m_shape);
  METHODS(UpdateLine);
}
COMPONENT(SpriteShapeInitializer, Component) { FIELDS(m_spriteShape); }

namespace {
constexpr float kPointsPerRadius = 3;
constexpr float kTangentLength = 0.71f;  // rounds the curve between points that far apart
constexpr Vec3 kEndInset{1.5f, 0, 0};    // the drawn ends reach beyond the outer points
}  // namespace

void ShapeCircle::UpdateCirCle() {
  auto* shape = Get<ShapeView>();
  // A radius of 5 gives 15 points, 24 degrees apart. Below a third the count is 0 and the spline
  // stays empty.
  int count = static_cast<int>(kPointsPerRadius * m_radius);
  // With 15 points and a cut of 4, 12 are laid at the same spacing, which leaves the gap. The
  // minimum keeps a cut of 0 from repeating the first point.
  int inserted = shape->openEnded ? std::min(count, count - m_piceCut + 1) : count;
  shape->spline.clear();
  for (int i = 0; i < inserted; ++i) {
    Vec2 outwards = FromAngle(-i * 360.0f / count);  // clockwise
    Vec2 tangent = Vec2{outwards.y, -outwards.x} * kTangentLength;
    shape->spline.push_back({Vec3(outwards * m_radius), -tangent, tangent, SplinePoint::Continuous});
  }
  shape->Build();
}

void SpriteShapeLine::UpdateLine() {
  auto& spline = m_shape->spline;
  if (spline.empty()) return;
  // Just the position is taken out, so the object's rotation and scale still show in the ends.
  Vec3 here = object->Position();
  spline.front().position = object->ToWorld(m_start->LocalPosition()) - here + kEndInset;
  spline.back().position = object->ToWorld(m_end->LocalPosition()) - here - kEndInset;
  m_shape->Build();
}
