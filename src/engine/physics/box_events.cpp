/*
 * Answers Box2D's callbacks during a step. BeginContact and EndContact count the contacts of two
 * colliders in their shared Pair, and the first contact decides whether a one-way platform lets
 * the other side through. PreSolve reads that decision and switches contacts off or gives them a
 * conveyor speed.
 */
#include "engine/physics/box_events.h"

#include "engine/physics/pairs.h"

namespace {
struct Sides {
  LiveCollider &a, &b;
  explicit Sides(b2Contact& contact)
      : a(*PartOf(*contact.GetFixtureA()).collider), b(*PartOf(*contact.GetFixtureB()).collider) {}
};

template <class Effector>
Effector* EffectorOf(const LiveCollider& collider) {
  if (!collider.owner.UsedByEffector()) return nullptr;
  auto* effector = collider.object.Get<Effector>();
  return effector && effector->SwitchedOn() ? effector : nullptr;
}

// `normal` points from the platform to the other body.
bool Holds(const OneWayEffector& effector, Vec2 normal) {
  // With an arc of 180 the cosine is 0, so the normal must lie within about 89.4 degrees of up.
  // The 0.01 keeps an upright side from holding.
  return Dot(normal, effector.object->Up()) > std::cos(effector.arc / 2 / kDegrees) + 0.01f;
}

bool PassesOneWay(b2Contact& contact, const Sides& sides) {
  if (!sides.a.owner.UsedByEffector() && !sides.b.owner.UsedByEffector()) return false;
  b2WorldManifold manifold;
  contact.GetWorldManifold(&manifold);
  Vec2 normal = FromBox(manifold.normal);
  auto* first = EffectorOf<OneWayEffector>(sides.a);
  auto* second = EffectorOf<OneWayEffector>(sides.b);
  // Box2D's normal points from the first shape to the second, so it is reversed when the second is
  // the platform.
  return (first && !Holds(*first, normal)) || (second && !Holds(*second, -normal));
}

// Box2D turns the speed along the normal's right hand, seen from the first shape.
float ConveyorSpeed(const Sides& sides) {
  auto* first = EffectorOf<SurfaceSpeed>(sides.a);
  auto* second = EffectorOf<SurfaceSpeed>(sides.b);
  return (first ? first->speed : 0) - (second ? second->speed : 0);
}
}  // namespace

bool BoxEvents::ShouldCollide(b2Fixture* a, b2Fixture* b) {
  return MayMeet(*PartOf(*a).collider, *PartOf(*b).collider);
}

void BoxEvents::BeginContact(b2Contact* contact) {
  Sides sides(*contact);
  Pair* pair = FindPair(sides.a, sides.b);
  if (!pair) pair = &BeginPair(sides.a, sides.b);
  // Decided once, when the count leaves 0 for a pair not yet entered; a normal that turns while
  // the body is inside changes nothing.
  if (pair->contacts++ == 0 && !pair->entered) pair->passing = PassesOneWay(*contact, sides);
  pair->struck |= !pair->passing;
}

void BoxEvents::EndContact(b2Contact* contact) {
  Sides sides(*contact);
  Pair* pair = FindPair(sides.a, sides.b);
  if (pair) --pair->contacts;
}

void BoxEvents::PreSolve(b2Contact* contact, const b2Manifold*) {
  Sides sides(*contact);
  if (sides.a.owner.UsedByEffector() || sides.b.owner.UsedByEffector()) {
    // Box2D enables a contact again at each update, so this has to be repeated before each solve.
    if (Pair* pair = FindPair(sides.a, sides.b); pair && pair->passing) return contact->SetEnabled(false);
    contact->SetTangentSpeed(ConveyorSpeed(sides));
  }
  if (sides.a.Dynamic() != sides.b.Dynamic() && TripsOnSeam(*contact)) contact->SetEnabled(false);
}
