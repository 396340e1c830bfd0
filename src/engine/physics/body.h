#pragma once
#include "engine/physics/collision.h"
#include "engine/scene/component.h"

enum class BodyType { Dynamic, Kinematic, Static };
enum class Constraints { None, Rotation, All, X, XAndRotation };

// A rigid body. The colliders on its object and below (up to the next body) belong to it.
class Body : public Component {
 public:
  BodyType Type() const;
  void SetType(BodyType type);
  Vec2 Velocity() const;
  void SetVelocity(Vec2 velocity);
  float AngularVelocity() const;  // degrees per second
  void SetAngularVelocity(float degreesPerSecond);
  float Mass() const;  // set, never derived from the colliders
  void SetMass(float mass);
  float GravityScale() const;
  void SetGravityScale(float scale);
  void SetDamping(float linear, float angular);
  Constraints Frozen() const;
  void Freeze(Constraints constraints);

  // Out of the simulation: no motion, no query hit, contacts held silently and judged on return.
  bool Simulated() const;
  void SetSimulated(bool simulated);

  Vec2 Position() const;
  void SetPosition(Vec2 position);  // teleports, keeps the velocity
  void MoveTo(Vec2 position);       // kinematic: the next solve goes there as a push
  void TurnTo(float degrees);

  void AddForce(Vec2 force);  // acts once: the next solve adds force × 0.02 / mass
  void AddForceAt(Vec2 force, Vec2 point);
  void AddImpulse(Vec2 impulse);  // acts at once
  void AddTorque(float torque);   // one step; positive turns counter-clockwise

  std::vector<Collision> Contacts() const;  // the current solid ones
};

Vec2 Gravity();
