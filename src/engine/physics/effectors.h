#pragma once
// Effectors act through the colliders of their object that are "used by effector"; joints tie bodies.
#include "engine/physics/body.h"
#include "engine/physics/layers.h"

class OneWayEffector : public Component {  // lets bodies pass upwards, holds them from above
 public:
  float arc = 180;  // width of the holding side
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

class SurfaceSpeed : public Component {  // a conveyor on solid contacts
 public:
  float speed = 0;
};

class HingeJoint : public Component {
 public:
  Ref<Body> other;                       // none: the world
  Vec2 anchor;                           // local
  void SetLimits(float from, float to);  // degrees, in any order
  void UseLimits(bool on);
  void SetMotor(float degreesPerSecond, float maxTorque);
  void UseMotor(bool on);
  float Angle() const;
};

class DistanceJoint : public Component {  // off while the component is switched off
 public:
  Ref<Body> other;
  Vec2 anchor, otherAnchor;
  float distance = 0;  // 0: as far as they stand at the start
  bool onlyLimitsMax = false;
};
