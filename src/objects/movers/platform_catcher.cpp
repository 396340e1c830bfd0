#include "objects/movers/platform_catcher.h"

#include "core/is_hero.h"
#include "play/hero/ball_movement.h"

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

std::vector<Hit> HitsAbove(const Collider& collider, float height, LayerMask layers) {
  Bounds bounds = collider.WorldBounds();
  float y = bounds.Max().y + height;
  return LineHits({bounds.Min().x, y}, {bounds.Max().x, y}, layers);
}

void SpriteShapeCatcher::PhysicsStep() {
  if (!m_collider) return;
  for (auto& rider : m_objects) rider.marked = false;
  if (m_collider->SwitchedOn())
    for (const Hit& hit : HitsAbove(*m_collider, kAboveTop, m_layerMask))
      if (hit.body) Catch(hit);
  std::erase_if(m_objects, [this](const CatchObject& rider) {
    if (!rider.marked) GiveBack(rider);
    return !rider.marked;
  });
}

void SpriteShapeCatcher::Leaving() {
  for (const CatchObject& rider : std::exchange(m_objects, {})) GiveBack(rider);
}

void SpriteShapeCatcher::Catch(const Hit& hit) {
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

// What has gone elsewhere meanwhile, into a barrel or a bubble, stays there.
void SpriteShapeCatcher::GiveBack(const CatchObject& rider) const {
  if (!rider.rigidbody || !m_rootTransform || rider.rigidbody->object->Parent() != m_rootTransform) return;
  Object* home = rider.parent ? rider.parent.Get() : m_rootTransform->Parent();
  if (auto* ball = rider.rigidbody->Get<BallMovement>()) home = ball->firstParent();
  PutUnder(rider.rigidbody, home);
}

void PlatformCatcher::RemovePlayer() {
  std::erase_if(m_objects, [this](const CatchObject& rider) {
    bool isPlayer = IsHero(rider.rigidbody);
    if (isPlayer) GiveBack(rider);
    return isPlayer;
  });
}

COMPONENT(SpriteShapeCatcher, Component) { FIELDS(m_rootTransform, m_layerMask); }
COMPONENT(PlatformCatcher, SpriteShapeCatcher) { METHODS(RemovePlayer); }
