#pragma once
// Effectors act through the colliders of their object that are "used by effector"; joints tie bodies.
#include <optional>

#include "engine/physics/body.h"
#include "engine/physics/layers.h"

class b2Body;
class b2Joint;

class OneWayEffector : public Component {  // lets bodies pass upwards, holds them from above
 public:
  float arc = 180;  // width of the holding side, about the object's own "up"
};

class BuoyancyEffector : public Component {
 public:
  float surfaceLevel = 0;  // local y
  float density = 2, linearDrag = 5, angularDrag = 5;
  float flowAngle = 0, flowStrength = 0;
  LayerMask layers = kAllLayers;
};

class AreaPush : public Component {  // every step while inside
 public:
  float angle = 90, strength = 0, drag = 0;
  bool localAngle = false;
  LayerMask layers = kAllLayers;
};

class PointPush : public Component {  // away from the centre; negative pulls
 public:
  float strength = 0;
  LayerMask layers = kAllLayers;
};

class SurfaceSpeed : public Component {  // a conveyor on solid contacts; positive carries to the right on top
 public:
  float speed = 0;
};

// Ties the body that the object belongs to, while the component is active and switched on.
class Joint : public Component {
 public:
  Ref<Body> other;  // none: the world
  Vec2 anchor;      // local

  ~Joint() override { Untie(); }
  void Disabled() override;
  void Tie();  // or untie, as the states of the component and of both bodies demand

 protected:
  friend struct JointLoss;
  struct Ends {
    b2Body *other, *own;
    Vec2 anchor;
  };
  virtual b2Joint* Make(const Ends& ends) = 0;
  b2Joint* m_joint = nullptr;

 private:
  void Untie();
  bool m_hadOther = false;
};

class HingeJoint : public Joint {
 public:
  // Degrees counter-clockwise from where it hangs at first, in any order.
  void SetLimits(float from, float to) { SetLimitPair({from, to}); }
  Vec2 LimitPair() const { return m_limits; }
  void SetLimitPair(Vec2 limits);
  bool UsesLimits() const { return m_useLimits; }
  void UseLimits(bool on);
  float MotorSpeed() const { return m_motorSpeed; }
  float MaxTorque() const { return m_maxTorque; }
  void SetMotor(float degreesPerSecond, float maxTorque);
  void SetMotorSpeed(float degreesPerSecond) { SetMotor(degreesPerSecond, m_maxTorque); }
  void SetMaxTorque(float torque) { SetMotor(m_motorSpeed, torque); }
  bool UsesMotor() const { return m_useMotor; }
  void UseMotor(bool on);
  float Angle() const;  // since it was tied first

 private:
  b2Joint* Make(const Ends& ends) override;
  void Apply();
  Vec2 m_limits;
  float m_motorSpeed = 0, m_maxTorque = 10000;
  bool m_useLimits = false, m_useMotor = false;
  std::optional<float> m_start;  // the angle between the bodies at the start, radians
};

class DistanceJoint : public Joint {
 public:
  Vec2 otherAnchor;    // local to the other body's object
  float distance = 0;  // 0: as far as they stand at the start
  bool onlyLimitsMax = false;

 private:
  b2Joint* Make(const Ends& ends) override;
};
