/*
 * Carries bodies along with moving ground by hanging them under m_rootTransform while they stand
 * on it. Each physics step asks Standing who is on top, catches newcomers and gives back whoever
 * was not found again. The list m_objects remembers each rider's former parent, so PhysicsStep,
 * Leaving and RemovePlayer can all let go through GiveBack.
 */
#include "objects/movers/platforms/platform_catcher.h"

#include "core/is_hero.h"
#include "play/hero/ball_movement.h"

COMPONENT(RiderCatcher, Component) { FIELDS(m_rootTransform); }
COMPONENT(SpriteShapeCatcher, RiderCatcher) { FIELDS(m_layerMask); }
COMPONENT(PlatformCatcher, SpriteShapeCatcher) { METHODS(RemovePlayer); }

namespace {
constexpr float kAboveTop = 0.02f;
constexpr float kStanding = 0.9f;  // how straight down the surface met must face

// The ball takes a new parent itself: it locks its rotation while it rides.
void PutUnder(Body* rider, Object* parent) {
  // The ball is asked by message first. The parent is set directly for other bodies, or when the
  // message isn't taken.
  if (!IsHero(rider) || !Send(rider->object, "SetParent", Ref<Object>(parent))) rider->object->SetParent(parent);
}
}  // namespace

std::vector<Hit> HitsAbove(const Collider& collider, float height, LayerMask layers) {
  Bounds bounds = collider.WorldBounds();
  float y = bounds.Max().y + height;
  return LineHits({bounds.Min().x, y}, {bounds.Max().x, y}, layers);
}

void RiderCatcher::PhysicsStep() {
  // All marks are cleared, Catch sets them again for those still on top, and the sweep drops the
  // rest. The order matters: a mark left from the last step would keep a rider that has gone.
  for (auto& rider : m_objects) rider.marked = false;
  for (Body* rider : Standing()) Catch(rider);
  std::erase_if(m_objects, [this](const CatchObject& rider) {
    if (!rider.marked) GiveBack(rider);
    return !rider.marked;
  });
}

void RiderCatcher::Leaving() {
  for (const CatchObject& rider : std::exchange(m_objects, {})) GiveBack(rider);
}

void RiderCatcher::Catch(Body* rider) {
  auto caught = std::ranges::find_if(m_objects, [&](const CatchObject& known) { return known.rigidbody == rider; });
  if (caught != m_objects.end()) {
    caught->marked = true;
    return;
  }
  // The former parent is noted before PutUnder replaces it.
  m_objects.push_back({rider, rider->object->Parent(), true});
  PutUnder(rider, m_rootTransform);
}

// What has gone elsewhere meanwhile, into a barrel or a bubble, stays there.
void RiderCatcher::GiveBack(const CatchObject& rider) const {
  // A rider that is gone, or now hangs under something else, is left alone.
  if (!rider.rigidbody || !m_rootTransform || rider.rigidbody->object->Parent() != m_rootTransform) return;
  // A rider that had no parent, or whose parent is gone, goes beside the root. The ball ignores
  // both and returns to its first parent.
  Object* home = rider.parent ? rider.parent.Get() : m_rootTransform->Parent();
  if (auto* ball = rider.rigidbody->Get<BallMovement>()) home = ball->firstParent();
  PutUnder(rider.rigidbody, home);
}

std::vector<Body*> SpriteShapeCatcher::Standing() const {
  std::vector<Body*> riders;
  // With the collider off nobody stands here, so the next sweep gives back all riders.
  if (!m_collider || !m_collider->SwitchedOn()) return riders;
  for (const Hit& hit : HitsAbove(*m_collider, kAboveTop, m_layerMask)) {
    // The surface met must face almost straight down. A circle of radius 0.5 resting on the top is
    // cut 0.02 above its lowest point, where the normal gives 0.48 / 0.5 = 0.96, so it counts; a
    // side wall gives 0.
    if (!hit.body || Dot(hit.normal, {0, -1}) <= kStanding) continue;
    auto* parent = hit.body->object->Parent();
    // A body under another object with a PlatformCatcher stays there until that one lets go.
    bool ridesElsewhere = parent && parent != object && parent->Get<PlatformCatcher>();
    if (!ridesElsewhere) riders.push_back(hit.body);
  }
  return riders;
}

void PlatformCatcher::RemovePlayer() {
  // A ball that still stands on top is caught again in the next physics step.
  std::erase_if(m_objects, [this](const CatchObject& rider) {
    bool isPlayer = IsHero(rider.rigidbody);
    if (isPlayer) GiveBack(rider);
    return isPlayer;
  });
}
