/*
 * Keeps a Box2D body in step with a Body component and its object. Note and NoteMass only put the
 * body on a list of the world, once; Refresh and ApplyMass do the work and clear the mark. Poses
 * flow both ways: from the object through Teleport and GoAlong, from the solver back through Show.
 * The world's lists hold bare pointers, so the destructor has to take the body off them.
 */
#include "engine/physics/pairs.h"
#include "engine/physics/world.h"
#include "engine/scene/internal.h"

namespace {
b2BodyType BoxType(BodyType type) {
  switch (type) {
    case BodyType::Dynamic:
      return b2_dynamicBody;
    case BodyType::Kinematic:
      return b2_kinematicBody;
    case BodyType::Static:
      break;
  }
  return b2_staticBody;
}

// Colliders and bodies below may belong to another body from now on.
void NoteAllBelow(const Object& object) {
  for (PhysicsPart* part : SceneLink::PhysicsParts(&object)) part->ParentWritten();
  for (const Object* child : ChildrenOf(object)) NoteAllBelow(*child);
}

int Depth(const Object* object) {
  int depth = 0;
  while ((object = object->Parent())) ++depth;
  return depth;
}

// Frozen in place: nothing that pushes can move it, but contacts go on.
constexpr float kImmovable = 1e7f;
}  // namespace

// The search starts at the object itself, so callers that want the next body up pass the parent. A
// Body without a live one is passed over and the search goes on above it.
LiveBody* BodyAbove(const Object* object) {
  for (; object; object = object->Parent())
    for (PhysicsPart* part : SceneLink::PhysicsParts(object))
      if (auto* body = As<Body>(part))
        if (LiveBody* live = PhysicsWorld::LiveOf(body)) return live;
  return nullptr;
}

LiveBody::LiveBody(Body& owner) : owner(owner), object(*owner.object) {
  b2BodyDef def;
  def.type = BoxType(owner.m_type);
  // A place that isn't finite must not reach the solver; the body then starts at the origin,
  // unturned.
  if (Finite(object.Position()) && std::isfinite(object.Rotation())) {
    def.position = ToBox(object.Position());
    def.angle = object.Rotation() / kDegrees;
  }
  def.linearVelocity = ToBox(owner.m_velocity);
  def.angularVelocity = owner.m_angularVelocity / kDegrees;
  def.linearDamping = owner.m_linearDamping;
  def.angularDamping = owner.m_angularDamping;
  def.gravityScale = owner.m_gravityScale;
  def.bullet = owner.m_bullet;
  def.enabled = owner.m_simulated;
  box = Physics().box.CreateBody(&def);
  if (!Static()) Physics().movers.push_back(this);
  ApplyConstraints();
  NoteAllBelow(object);
  Note();
}

LiveBody::~LiveBody() {
  PhysicsWorld& world = Physics();
  owner.m_velocity = {};
  owner.m_angularVelocity = 0;
  while (!colliders.empty()) colliders.back()->Detach();
  // Only after the colliders have left, since they destroy their fixtures through this body.
  world.box.DestroyBody(box);
  // Also after the colliders have left: removing their parts notes the mass, which may put this
  // body on the reshaped list once more.
  for (auto* list :
       {&world.movers, &world.nested, &world.moved, &world.notedBodies, &world.reshaped, &world.pushed, &world.guided})
    std::erase(*list, this);
  // Bodies carried by this one lose their carrier and are noted, so that their Refresh looks for
  // the next body above.
  std::erase_if(world.nested, [this](LiveBody* other) {
    if (other->carrier != this) return false;
    other->carrier = nullptr;
    other->Note();
    return true;
  });
}

void LiveBody::Note() {
  if (noted) return;
  noted = true;
  Physics().notedBodies.push_back(this);
}

void LiveBody::Refresh() {
  noted = false;
  LiveBody* above = object.Parent() ? BodyAbove(object.Parent()) : nullptr;
  if (above != carrier) {
    carrier = above;
    auto& nested = Physics().nested;
    std::erase(nested, this);
    if (carrier) {
      int depth = Depth(&object);
      // Keeps nested sorted by depth, so that a carrier comes before the bodies it carries. With
      // depths 1, 2, 4 in the list, a new 2 goes in front of the 4.
      auto deeper = std::find_if(nested.begin(), nested.end(),
                                 [&](const LiveBody* other) { return Depth(&other->object) > depth; });
      nested.insert(deeper, this);
    }
  }
  Teleport(object.Position(), object.Rotation());
}

// True only if the transform was really written. Differences below kSame are left alone, so that
// rounding on the way between object and solver doesn't count as a move.
bool LiveBody::Place(Vec2 position, float degrees) {
  constexpr float kSame = 1e-5f;
  if (!Finite(position) || !std::isfinite(degrees)) return false;
  float turn = DeltaAngle(box->GetAngle() * kDegrees, degrees) / kDegrees;
  if (Distance(position, FromBox(box->GetPosition())) < kSame && std::abs(turn) < kSame) return false;
  box->SetTransform(ToBox(position), box->GetAngle() + turn);
  return true;
}

void LiveBody::Teleport(Vec2 position, float degrees) {
  if (!Place(position, degrees)) return;
  // SetTransform doesn't wake a body, so a sleeping one would hang at its new place.
  box->SetAwake(true);
  StirContacts(box);
  for (LiveCollider* collider : colliders) collider->Moved();
}

// The object came along with the one above it; its own speed adds to that.
void LiveBody::GoAlong(float seconds) {
  Vec2 position = object.Position();
  float degrees = object.Rotation();
  // Only a simulated kinematic body adds a way of its own: an ownTurn of 0.5 radians per second
  // adds 0.01 radians, about 0.57 degrees, in 0.02 seconds. The others just follow the object.
  bool drives = owner.Type() == BodyType::Kinematic && owner.Simulated();
  if (drives) {
    box->SetLinearVelocity(ownVelocity);
    box->SetAngularVelocity(ownTurn);
    position += FromBox(ownVelocity) * seconds;
    degrees += ownTurn * kDegrees * seconds;
  }
  bool placed = Place(position, degrees);
  // Without a speed of its own the body stands where the object already is, and there is nothing
  // to write back.
  if (drives && !(ownVelocity == b2Vec2_zero && ownTurn == 0)) Show();
  if (!placed || movedAt == Physics().solve) return;
  // The stamp keeps the body from entering the moved list twice in one solve.
  movedAt = Physics().solve;
  Physics().moved.push_back(this);
}

void LiveBody::Show() { SceneLink::PlaceFromPhysics(&object, FromBox(box->GetPosition()), box->GetAngle() * kDegrees); }

void LiveBody::ApplyType() {
  box->SetType(BoxType(owner.m_type));
  FindContactsAgain(box);
  // Taken out first in any case, so that a change between dynamic and kinematic doesn't list the
  // body twice.
  std::erase(Physics().movers, this);
  if (!Static()) Physics().movers.push_back(this);
  for (LiveCollider* collider : colliders) collider->Moved();
  // Has to follow SetType, which makes Box2D work out the mass from the fixtures again.
  ApplyMass();
}

void LiveBody::ApplyConstraints() {
  Constraints frozen = owner.m_constraints;
  box->SetFixedRotation(frozen != Constraints::None && frozen != Constraints::X);
  box->SetAwake(true);
  // SetFixedRotation resets the mass as well, and SetMassData heeds the flag, so the mass comes
  // after it.
  ApplyMass();
  if (FreezesPlace()) Guide();
}

void LiveBody::ApplySimulated() {
  box->SetEnabled(owner.m_simulated);
  force = {};  // whatever pushed it is dropped
  torque = 0;
  if (owner.m_simulated) box->SetAwake(true);
  // Triggers gain or lose their boxes in the tree here, as MoveProxies asks whether they are
  // simulated.
  for (LiveCollider* collider : colliders) collider->Moved();
}

void LiveBody::NoteMass() {
  if (!std::exchange(massNoted, true)) Physics().reshaped.push_back(this);
}

// Spreads the owner's mass evenly over the area of the fixtures; triggers have none and don't
// count. Two unit squares centred at (0, 0) and (2, 0) have area 2, centre (1, 0) and moment 4.33,
// so inertia is 4.33 / 2 - 1 = 1.17 per unit of mass. A mass of 3 then gets 3 * (1.17 + 1) = 6.5.
void LiveBody::ApplyMass() {
  massNoted = false;
  if (!Dynamic()) return;
  float area = 0, moment = 0;  // the moment is about the body's origin
  b2Vec2 center{0, 0};
  for (const LiveCollider* collider : colliders) {
    for (const Part& part : collider->parts) {
      for (b2Fixture* fixture : part.fixtures) {
        if (!fixture) continue;
        b2MassData mass;
        // At density 1 the mass equals the area.
        fixture->GetShape()->ComputeMass(&mass, 1);
        area += mass.mass;
        center += mass.mass * mass.center;
        moment += mass.I;
      }
    }
  }
  if (area > 0) {  // else keep what it had: a ball that is a trigger for a while rolls on as before
    massCenter = (1 / area) * center;
    float away = massCenter.LengthSquared();
    inertia = std::max(moment / area - away, 1e-4f * (1 + away));  // rounding must not make it negative
  }
  b2MassData mass;
  mass.mass = owner.m_constraints == Constraints::All ? kImmovable : owner.m_mass;
  mass.center = massCenter;
  // Box2D expects the moment about the body's origin, so the distance of the centre is added
  // again.
  mass.I = mass.mass * (inertia + massCenter.LengthSquared());
  box->SetMassData(&mass);
}

// Adds up until the world takes the sum. A force that isn't finite is dropped, since one such
// value would spoil the whole sum.
void LiveBody::Push(Vec2 addForce, float addTorque) {
  if (!Dynamic() || !owner.m_simulated || !Finite(addForce) || !std::isfinite(addTorque)) return;
  if (!pushed) Physics().pushed.push_back(this);
  pushed = true;
  force += addForce;
  torque += addTorque;
}

void LiveBody::Guide() {
  if (guided) return;
  guided = true;
  Physics().guided.push_back(this);
}
