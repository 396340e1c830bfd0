/*
 * Keeps a body's settings and hands them to its LiveBody, which exists while the body is in the
 * physics world. Setters store the value and, if there is a LiveBody, apply it there as well. The
 * velocities differ: in the world Box2D holds the current ones, and the fields serve only outside
 * it. Angles are in degrees here and in radians in Box2D.
 */
#include "engine/physics/body.h"

#include "engine/physics/pairs.h"
#include "engine/physics/world.h"
#include "engine/scene/registry.h"

COMPONENT(Body, PhysicsPart) {
  builder.Property("type", &Body::Type, &Body::SetType);
  builder.Property("mass", &Body::Mass, &Body::SetMass);
  builder.Property("gravityScale", &Body::GravityScale, &Body::SetGravityScale);
  builder.Property("linearDamping", &Body::LinearDamping, &Body::SetLinearDamping);
  builder.Property("angularDamping", &Body::AngularDamping, &Body::SetAngularDamping);
  builder.Property("bullet", &Body::IsBullet, &Body::SetBullet);
  builder.Property("constraints", &Body::Frozen, &Body::Freeze);
  builder.Property("simulated", &Body::Simulated, &Body::SetSimulated);
  builder.Property("velocity", &Body::Velocity, &Body::SetVelocity);
  builder.Property("angularVelocity", &Body::AngularVelocity, &Body::SetAngularVelocity);
}

Body::Body() = default;
Body::~Body() = default;

void Body::Enabled() {
  PhysicsPart::Enabled();
  if (!m_live && !Doomed()) m_live = std::make_unique<LiveBody>(*this);
}

void Body::Disabled() {
  PhysicsPart::Disabled();
  m_live.reset();
}

// Leaves the world at once, without waiting for Disabled; the reset there then finds nothing left
// to do.
void Body::DestroyCalled() { m_live.reset(); }

void Body::PlaceWritten() {
  if (m_live) m_live->Note();
}

void Body::ParentWritten() {
  if (m_live) m_live->Note();
}

void Body::SetType(BodyType type) {
  if (type == m_type) return;
  m_type = type;
  if (m_live) m_live->ApplyType();
}

Vec2 Body::Velocity() const { return m_live ? FromBox(m_live->box->GetLinearVelocity()) : m_velocity; }

void Body::SetVelocity(Vec2 velocity) {
  // NaN or infinity is ignored and the old velocity stays.
  if (!Finite(velocity)) return;
  if (m_live)
    m_live->box->SetLinearVelocity(ToBox(velocity));
  else
    m_velocity = velocity;
}

float Body::AngularVelocity() const {
  // One radian per second reads as about 57.3 degrees per second.
  return m_live ? m_live->box->GetAngularVelocity() * kDegrees : m_angularVelocity;
}

void Body::SetAngularVelocity(float degreesPerSecond) {
  if (!std::isfinite(degreesPerSecond)) return;
  if (m_live)
    m_live->box->SetAngularVelocity(degreesPerSecond / kDegrees);
  else
    m_angularVelocity = degreesPerSecond;
}

void Body::SetMass(float mass) {
  // Keeps the mass above zero: both 0 and -5 become 0.0001.
  m_mass = std::max(mass, 0.0001f);
  if (m_live) m_live->ApplyMass();
}

void Body::SetGravityScale(float scale) {
  m_gravityScale = scale;
  if (!m_live) return;
  m_live->box->SetGravityScale(scale);
  // Box2D doesn't apply gravity to a sleeping body, so without waking it a resting body would
  // ignore the new scale.
  m_live->box->SetAwake(true);
}

// The single setters come through here too and pass the other damping unchanged. Negative values
// become 0, as they would speed the body up.
void Body::SetDamping(float linear, float angular) {
  m_linearDamping = std::max(linear, 0.0f);
  m_angularDamping = std::max(angular, 0.0f);
  if (!m_live) return;
  m_live->box->SetLinearDamping(m_linearDamping);
  m_live->box->SetAngularDamping(m_angularDamping);
}

void Body::SetBullet(bool bullet) {
  m_bullet = bullet;
  if (m_live) m_live->box->SetBullet(bullet);
}

void Body::Freeze(Constraints constraints) {
  if (constraints == m_constraints) return;
  m_constraints = constraints;
  if (m_live) m_live->ApplyConstraints();
}

void Body::SetSimulated(bool simulated) {
  if (simulated == m_simulated) return;
  m_simulated = simulated;
  if (m_live) m_live->ApplySimulated();
}

void Body::MoveTo(Vec2 position) {
  // No solve would carry such a body to the target, so it is put there directly.
  if (!m_live || m_type == BodyType::Static || !m_simulated) return SetPosition(position);
  m_live->target = position;
  m_live->Guide();
}

void Body::TurnTo(float degrees) {
  if (!m_live || m_type == BodyType::Static || !m_simulated) return object->SetRotation(degrees);
  // Kept apart from the position target, so MoveTo and TurnTo don't overwrite each other's goal.
  m_live->targetAngle = degrees;
  m_live->Guide();
}

void Body::AddForce(Vec2 force) {
  // Outside the world the force is lost, not saved for later.
  if (m_live) m_live->Push(force, 0);
}

void Body::AddTorque(float torque) {
  if (m_live) m_live->Push({}, torque);
}

void Body::AddImpulse(Vec2 impulse) {
  if (!m_live || !m_simulated || !Finite(impulse)) return;
  Flush();
  // The last argument wakes a sleeping body, which would otherwise ignore the impulse.
  m_live->box->ApplyLinearImpulseToCenter(ToBox(impulse), true);
}

std::vector<Collision> Body::Contacts() const {
  std::vector<Collision> contacts;
  if (!m_live || !m_simulated) return contacts;
  // Each collision is seen from this body's own collider, whether that is `a` or `b` of the pair.
  // A body with two colliders on the same floor therefore gets two entries.
  for (LiveCollider* own : m_live->colliders)
    for (Pair* pair : own->pairs)
      if (pair->touching && pair->solid)
        contacts.push_back(CollisionSeenBy(own->owner, (pair->a == own ? pair->b : pair->a)->owner));
  return contacts;
}

// Unlike Contacts this doesn't ask whether the pair is solid, which is why triggers count. A null
// `other` matches nothing.
bool Body::Touches(const Collider* other) const {
  if (!m_live || !m_simulated) return false;
  for (const LiveCollider* own : m_live->colliders)
    for (const Pair* pair : own->pairs)
      if (pair->touching && &pair->Other(own)->owner == other) return true;
  return false;
}

Vec2 Gravity() { return FromBox(Physics().box.GetGravity()); }
