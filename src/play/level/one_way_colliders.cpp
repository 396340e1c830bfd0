/*
 * Builds edge colliders when play starts and marks them for use by an effector. One component
 * takes the top of the picture's bounds. The other hands its spline to GetPaths, which walks the
 * outline as a closed loop and groups neighbouring top segments, and then lays an edge through
 * each group.
 */
#include "play/level/one_way_colliders.h"

COMPONENT(PlatformOneWayCollider, Component) { FIELDS(m_offset); }
COMPONENT(ShapeOneWayCollider, Component) {}

namespace {
constexpr float kSteepestTop = 20;  // degrees

void AddEdge(Object* object, std::vector<Vec2> points) {
  auto* edge = object->Add<EdgeCollider>();
  edge->SetPoints(std::move(points));
  edge->SetUsedByEffector(true);
}

// Is the segment from `point` to `next` nearly level, with the outline turning into it around its upper side?
bool IsTop(Vec2 previous, Vec2 point, Vec2 next) {
  // With angles counted counterclockwise, the square corner (0,0), (0,1), (1,1) has a turn of 90
  // and a corner of 45 after wrapping, so its upper side is a top. On the lower side, (1,1),
  // (1,0), (0,0), the corner wraps to 225 or -135 and fails.
  Vec2 ahead = (next - point).Normalized(), back = (previous - point).Normalized();
  float slope = std::abs(SignedAngle({1, 0}, ahead));
  float turn = SignedAngle(back, ahead);
  float corner = WrapAngle(SignedAngle({0, 1}, back) + turn / 2 + (turn > 0 ? 180 : 0));
  // A slope near 180 is a level segment that runs leftwards.
  return (slope < kSteepestTop || slope > 180 - kSteepestTop) && corner > 0 && corner < 90;
}

// Neighbouring segments share a point: 1-2 and 2-3 must give 1, 2, 3.
void AddOnce(std::vector<int>& run, int index) {
  if (std::find(run.begin(), run.end(), index) == run.end()) run.push_back(index);
}
}  // namespace

void PlatformOneWayCollider::Started() {
  auto* look = Get<Look>();
  if (!look) return;
  Bounds bounds = look->WorldBounds();
  Vec2 left{bounds.Min().x, bounds.Max().y}, right = bounds.Max();
  // The offset is added after the conversion, so it is in the object's local units.
  AddEdge(object, {object->ToLocal(left) + m_offset, object->ToLocal(right) + m_offset});
}

void ShapeOneWayCollider::Started() {
  const auto& spline = Get<ShapeView>()->spline;
  for (const auto& run : GetPaths(spline)) {
    std::vector<Vec2> points;
    for (int index : run) points.push_back(spline[index].position);
    AddEdge(object, std::move(points));
  }
}

std::vector<std::vector<int>> GetPaths(const std::vector<SplinePoint>& spline) {
  int count = static_cast<int>(spline.size());
  // Starting with one empty run keeps back() valid. An empty last run is dropped at the end, so an
  // empty spline gives no runs.
  std::vector<std::vector<int>> runs(1);
  for (int i = 0; i < count; ++i) {
    // Adding count keeps the index from going negative: of 4 points, point 0 has 3 before it and 1
    // after. A top that crosses from the last point to the first becomes two runs that meet at
    // point 0.
    int next = (i + 1) % count, previous = (i + count - 1) % count;
    if (IsTop(spline[previous].position, spline[i].position, spline[next].position)) {
      AddOnce(runs.back(), i);
      AddOnce(runs.back(), next);
    } else if (!runs.back().empty()) {
      runs.emplace_back();
    }
  }
  if (runs.back().empty()) runs.pop_back();
  return runs;
}
