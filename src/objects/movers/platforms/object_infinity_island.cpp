/*
 * Spaces islands along a rope and moves each from point to point. UpdateAllIslandPos makes them
 * and notes the point behind each; Started passes that index on through Init, and from then on
 * every island steps along the parent's world points by itself. Past the last point it either
 * heads for point 0 or goes through IRestart.
 */
#include "objects/movers/platforms/object_infinity_island.h"

#include "objects/movers/platforms/platform_catcher.h"
#include "objects/movers/platforms/waypoint_platform.h"

COMPONENT(ObjectInfinityIsland, Component) {
  FIELDS(islandSpeed, loop, islands, childStartIndexs, localNodes, m_quantity, m_child, m_islandContainer, m_rope,
         startPoint, endPoint);
  METHODS(UpdateAllIslandPos);
}
COMPONENT(ObjectIslandInfinityChild, Component) {}

namespace {
constexpr float kShakeTime = 0.5f;
constexpr Shake kEndShake{.strength = {0.1f, 0.1f}, .vibrato = 50};
}  // namespace

void ObjectInfinityIsland::Created() {
  // Fixed here: the path does not follow if this object moves later.
  for (const Vec3& node : localNodes) m_worldNodes.push_back(object->ToWorld(node));
}

void ObjectInfinityIsland::Started() {
  // Gives each island an index; added ones are 0, the first point.
  childStartIndexs.resize(islands.size());
  for (std::size_t i = 0; i < islands.size(); ++i)
    if (auto* island = islands[i] ? islands[i]->Get<ObjectIslandInfinityChild>() : nullptr)
      island->Init(this, childStartIndexs[i]);
}

void ObjectInfinityIsland::UpdateAllIslandPos() {
  UpdateRope();
  islands.clear();
  childStartIndexs.clear();
  float spacing = PathLength(m_worldNodes) / static_cast<float>(std::max(m_quantity, 1));
  // Never goes back, as the distances grow. With points at 0, 5 and 12 along the rope, islands at
  // 2, 6 and 10 get 0, 1 and 1. It stops at the last point but one, so that a target remains.
  std::size_t passed = 0;
  for (int i = 0; i < m_quantity; ++i) {
    // Half a spacing from the start: 3 islands on a length of 12 lie at 2, 6 and 10.
    float way = (static_cast<float>(i) + 0.5f) * spacing;
    while (passed + 2 < m_worldNodes.size() && PathLength(std::span(m_worldNodes).first(passed + 2)) < way) ++passed;
    islands.emplace_back(Instantiate(m_child.Shared(), PointAlong(m_worldNodes, way), m_islandContainer));
    childStartIndexs.push_back(static_cast<int>(passed));
  }
}

void ObjectInfinityIsland::UpdateRope() {
  m_rope->points.assign(localNodes.begin(), localNodes.end());
  m_rope->closed = loop;
  if (startPoint) startPoint->SetLocalPosition(localNodes.front());
  if (endPoint) endPoint->SetLocalPosition(localNodes.back());
}

void ObjectIslandInfinityChild::Created() {
  m_rigidbody = Get<Body>();
  if (Object* gear = object->Find("child")) m_gearAnimation = gear->Get<ClipPlayer>();
}

void ObjectIslandInfinityChild::Init(ObjectInfinityIsland* parent, int startIndex) {
  m_parent = parent;
  m_passedIndex = startIndex;
  m_targetIndex = startIndex + 1;
  // Without a point ahead, as on a path of one point, the island stands still.
  SetMoving(m_targetIndex < static_cast<int>(parent->worldNode().size()));
}

void ObjectIslandInfinityChild::SetMoving(bool moving) {
  m_moving = moving;
  if (!m_gearAnimation) return;
  moving ? m_gearAnimation->Play("spin") : m_gearAnimation->Stop();
}

void ObjectIslandInfinityChild::PhysicsStep() {
  if (!m_moving) return;
  const auto& path = m_parent->worldNode();
  Vec2 target = path[m_targetIndex];
  // Taken from point to point, not from where the island is, so it must start on this stretch.
  Vec2 direction = (target - path[m_passedIndex]).Normalized();
  Vec2 position = m_rigidbody->Position() + direction * m_parent->islandSpeed * Time::Delta() * kShareOfStep;
  if (Distance(position, target) >= kPointReached) return m_rigidbody->MoveTo(position);
  // Set exactly on the point, so that small errors do not add up from stretch to stretch.
  m_rigidbody->SetPosition(target);
  TargetNextPoint();
}

void ObjectIslandInfinityChild::TargetNextPoint() {
  m_passedIndex = m_targetIndex++;
  if (m_targetIndex < static_cast<int>(m_parent->worldNode().size())) return;
  // Keeps the index valid in both cases; without a loop, Init sets it anew after the restart.
  m_targetIndex = 0;
  if (!m_parent->loop) Run(IRestart(), Until::Destroyed);
}

Task ObjectIslandInfinityChild::IRestart() {
  // Otherwise PhysicsStep would go on moving the island while it shakes.
  SetMoving(false);
  Tween shake = ShakePosition(object, kShakeTime, kEndShake);
  co_await shake;
  // Before the jump, since riders are children of the island and would be taken back to the start
  // with it.
  if (auto* catcher = Get<PlatformCatcher>()) catcher->RemovePlayer();
  m_rigidbody->SetPosition(m_parent->worldNode().front());
  co_await NextFrame();
  Init(m_parent, 0);
}
