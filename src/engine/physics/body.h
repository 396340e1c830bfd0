#pragma once
#include <memory>

#include "engine/physics/collision.h"
#include "engine/physics/link.h"

enum class BodyType { Dynamic, Kinematic, Static };
enum class Constraints { None, Rotation, All, X, XAndRotation };

// A rigid body. The colliders on its object and below (up to the next body) belong to it.
class Body : public PhysicsPart {
 public:
  Body();
  ~Body() override;

  BodyType Type() const { return m_type; }
  void SetType(BodyType type);
  Vec2 Velocity() const;
  void SetVelocity(Vec2 velocity);
  float AngularVelocity() const;  // degrees per second
  void SetAngularVelocity(float degreesPerSecond);
  float Mass() const { return m_mass; }  // set, never derived from the colliders
  void SetMass(float mass);
  float GravityScale() const { return m_gravityScale; }
  void SetGravityScale(float scale);
  float LinearDamping() const { return m_linearDamping; }
  float AngularDamping() const { return m_angularDamping; }
  void SetDamping(float linear, float angular);
  void SetLinearDamping(float damping) { SetDamping(damping, m_angularDamping); }
  void SetAngularDamping(float damping) { SetDamping(m_linearDamping, damping); }
  bool IsBullet() const { return m_bullet; }  // never sinks into another moving body for a step, however fast it is
  void SetBullet(bool bullet);
  Constraints Frozen() const { return m_constraints; }
  void Freeze(Constraints constraints);

  // Out of the simulation: no motion, no query hit, contacts held silently and judged on return.
  bool Simulated() const { return m_simulated; }
  void SetSimulated(bool simulated);

  Vec2 Position() const { return object->Position(); }
  void SetPosition(Vec2 position) { object->SetPosition(position); }  // teleports, keeps the velocity
  void MoveTo(Vec2 position);                                         // the next solve goes there as a push
  void TurnTo(float degrees);                                         // the shorter way

  void AddForce(Vec2 force);      // acts once: the next solve adds force × 0.02 / mass
  void AddImpulse(Vec2 impulse);  // acts at once
  void AddTorque(float torque);   // one step; positive turns counter-clockwise

  std::vector<Collision> Contacts() const;    // the current solid ones
  bool Touches(const Collider* other) const;  // since the latest solve; triggers too

  void Enabled() override;
  void Disabled() override;
  void PlaceWritten() override;
  void ParentWritten() override;
  void DestroyCalled() override;

 private:
  friend struct LiveBody;
  friend struct PhysicsWorld;

  BodyType m_type = BodyType::Dynamic;
  Constraints m_constraints = Constraints::None;
  float m_mass = 1, m_gravityScale = 1, m_linearDamping = 0, m_angularDamping = 0.05f;
  bool m_simulated = true, m_bullet = false;
  Vec2 m_velocity;  // these two while it isn't in the world
  float m_angularVelocity = 0;
  std::unique_ptr<struct LiveBody> m_live;
};

Vec2 Gravity();
