#include "play/level/level_edge.h"

#include "engine/scene/per_level.h"

namespace {
constexpr float kFar = 20;                  // more than any throw leads out of a level and back
PerLevel<std::optional<Bounds>> s_livable;  // none in a scene without a level
}  // namespace

void MeasureLevel(const Object& level) {
  std::vector<Vec2> corners;
  for (const auto* collider : level.GetAllInChildren<Collider>(true)) {
    if (collider->IsTrigger()) continue;
    const Bounds bounds = collider->WorldBounds();
    corners.insert(corners.end(), {bounds.Min(), bounds.Max()});
  }
  if (corners.empty()) return;
  const Bounds solid = Bounds::Around(corners);
  *s_livable = {solid.center, solid.half + Vec2(kFar, kFar)};
}

bool IsLost(Vec2 place) { return *s_livable && !(*s_livable)->Contains(place); }
