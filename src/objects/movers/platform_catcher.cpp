#include "objects/movers/platform_catcher.h"

#include "core/is_hero.h"

namespace {
constexpr float kAboveTop = 0.02f;
constexpr float kStanding = 0.9f;  // how straight down the surface met must face

// The ball takes a new parent itself: it locks its rotation while it rides.
void PutUnder(Body* rider, Object* parent) {
  if (IsHero(rider))
    Send(rider->object, "SetParent", Ref<Object>(parent));
  else
    rider->object->SetParent(parent);
}
}  // namespace

void PlatformCatcher::PhysicsStep() {
  if (!m_collider) return;
  for (auto& rider : m_objects) rider.marked = false;
  Bounds bounds = m_collider->WorldBounds();
  float height = bounds.Max().y + kAboveTop;
  for (const Hit& hit : LineHits({bounds.Min().x, height}, {bounds.Max().x, height}, m_layerMask))
    if (hit.body) Catch(hit);
  std::erase_if(m_objects, [](const CatchObject& rider) {
    if (!rider.marked) GiveBack(rider);
    return !rider.marked;
  });
}

void PlatformCatcher::Leaving() {
  for (const CatchObject& rider : std::exchange(m_objects, {})) GiveBack(rider);
}

void PlatformCatcher::Catch(const Hit& hit) {
  if (Dot(hit.normal, {0, -1}) <= kStanding) return;  // beside it: no longer marked, so it is let go
  auto* parent = hit.body->object->Parent();
  if (parent && parent != object && parent->Get<PlatformCatcher>()) return;  // rides another platform
  auto caught = std::find_if(m_objects.begin(), m_objects.end(),
                             [&](const CatchObject& rider) { return rider.rigidbody == hit.body; });
  if (caught != m_objects.end()) {
    caught->marked = true;
    return;
  }
  m_objects.push_back({hit.body, parent, true});
  PutUnder(hit.body, m_rootTransform);
}

void PlatformCatcher::GiveBack(const CatchObject& rider) {
  if (rider.rigidbody) PutUnder(rider.rigidbody, rider.parent);
}

void PlatformCatcher::RemovePlayer() {
  std::erase_if(m_objects, [](const CatchObject& rider) {
    bool isPlayer = IsHero(rider.rigidbody);
    if (isPlayer) GiveBack(rider);
    return isPlayer;
  });
}

COMPONENT(PlatformCatcher, Component) {
  FIELDS(m_rootTransform, m_layerMask);
  METHODS(RemovePlayer);
}
