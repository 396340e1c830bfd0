/*
 * Moves things between portals that are matched by key, and the ball to a fixed place through mask
 * portals. An entering thing is put on the ignore list and announced to all portals; those with
 * the right key place it at their mouth, grow it from nothing and send it off at its old speed.
 * The ignore and growing lists keep it from being sent straight back. A mask portal instead
 * switches its collider off and waits for the screen to close before it works again.
 */
#include "objects/movers/object_teleport.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/object_base.h"
#include "play/hero/ball_holder.h"

COMPONENT(ObjectTeleport, Component) { FIELDS(m_privateKey, m_publicKey, m_showPoint, m_startShowPoint, m_safeZone); }
COMPONENT(ObjectTeleportChild, Component) { FIELDS(m_teleport); }
COMPONENT(ObjectTeleportMask, Component) { FIELDS(m_destination, m_hasDestroy); }

namespace {
constexpr float kGrowTime = 0.1f;
constexpr float kRest = 2;  // of a mask portal, after any teleport

bool CanTravel(const Object* go) {
  if (IsHero(go)) return go->Get<BallMovement>();
  if (go->tag == "object-box") return go->Get<Body>();
  // OnTrigger needs more than the tag, so a thing without the component asked for here stays where
  // it is.
  return go->tag == "monster-move-ground" && go->Get<ObjectBase>();
}
}  // namespace

bool ObjectTeleport::Knows(Object* go) const {
  return std::ranges::count(m_ignoreObj, Ref(go)) || std::ranges::count(m_growingObj, Ref(go), &Growth::object);
}

void ObjectTeleport::AreaEntered(Collider* other) {
  Object* go = other->object;
  if (Knows(go) || !CanTravel(go)) return;
  // Noted before the event goes out, so this portal already knows the thing while the others move
  // it.
  m_ignoreObj.emplace_back(go);
  m_trigger(m_publicKey, this, go, other->AttachedBody()->Velocity());
}

void ObjectTeleport::OnTrigger(std::string key, ObjectTeleport* sender, Object* go, Vec2 velocity) {
  if (sender == this || key != m_privateKey || Knows(go)) return;
  if (auto* ball = go->Get<BallMovement>()) BallHolder::Free(ball);
  Vec2 direction = (m_showPoint->Position() - m_startShowPoint->Position()).Normalized();
  Grow(go, sender, direction);
  // Only the speed is kept: a velocity of (3, 4) comes out as 5 along the mouth's direction.
  go->Get<Body>()->SetVelocity(velocity.Length() * direction);
}

void ObjectTeleport::Grow(Object* go, Ref<ObjectTeleport> sender, Vec2 direction) {
  Vec2 scale = FullScale(go);
  go->SetPosition(m_showPoint->Position());
  go->SetLocalScale(0);
  // It comes out of the mouth as it grows.
  auto comeOut = [go, side = direction.x, shift = 0.0f]() mutable {
    // Half the present width is the wanted offset, and shift remembers how much of it is already
    // applied. If it goes from 0.2 to 0.5 with a side of 1, this step adds 0.3, so movement from
    // elsewhere is kept.
    float wanted = go->Get<Collider>()->WorldBounds().half.x * side;
    go->SetPosition(go->Position() + Vec3(wanted - std::exchange(shift, wanted), 0, 0));
  };
  Tween growth = ScaleTo(go, scale, kGrowTime).OnStep(comeOut).OnComplete([this, go, sender] { Settle(go, sender); });
  m_growingObj.push_back({go, scale, growth});
}

void ObjectTeleport::Settle(Object* go, ObjectTeleport* sender) {
  auto* thing = go->Get<Collider>();
  // Still in the mouth, it must be ignored until it leaves, or it could be sent off again at once.
  if (InMouth(thing))
    m_ignoreObj.emplace_back(go);
  else
    RemoveIgnore(go);
  // The sender forgets it too, unless its own mouth still holds it, as it may when two portals
  // stand close together.
  if (sender && !sender->InMouth(thing)) sender->RemoveIgnore(go);
  std::erase_if(m_growingObj, [go](const Growth& growth) { return growth.object == go; });
}

bool ObjectTeleport::InMouth(const Collider* thing) const {
  return m_safeZone && m_safeZone->WorldBounds().Overlaps(thing->WorldBounds());
}

void ObjectTeleport::RemoveIgnore(Object* go) {
  if (auto found = std::ranges::find(m_ignoreObj, Ref(go)); found != m_ignoreObj.end()) m_ignoreObj.erase(found);
}

// A thing caught halfway through its growth has a scale that is too small. Its full one is taken
// from the portal that was growing it, and that growth is ended so that two don't scale it at
// once.
Vec2 ObjectTeleport::FullScale(Object* go) {
  for (auto* portal : FindAll<ObjectTeleport>()) {
    auto& growing = portal->m_growingObj;
    auto found = std::ranges::find(growing, Ref(go), &Growth::object);
    if (found == growing.end()) continue;
    Vec2 scale = found->scale;
    found->tween.Kill();
    growing.erase(found);
    return scale;
  }
  return go->LocalScale();
}

void ObjectTeleport::Leaving() {
  // Settle erases from m_growingObj, so the list is taken out first and the loop runs over its own
  // copy.
  for (auto& growth : std::exchange(m_growingObj, {})) growth.tween.Complete();
}

void ObjectTeleportChild::AreaLeft(Collider* other) { m_teleport->RemoveIgnore(other->object); }

void ObjectTeleportMask::Started() {
  m_collider = Get<BoxCollider>();
  GameController::maskTeleClosedEvent.Listen(this, &ObjectTeleportMask::OnMaskClosed);
}

void ObjectTeleportMask::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  if (auto* ball = other->Get<BallMovement>()) BallHolder::Free(ball);
  // Stays off until IReactive turns it on, two seconds after the screen has closed.
  m_collider->SwitchOn(false);
  GameController::Teleport(m_destination);
  if (m_hasDestroy) Destroy(object);
}

Task ObjectTeleportMask::IReactive() {
  co_await Seconds(kRest);
  m_collider->SwitchOn(true);
}
