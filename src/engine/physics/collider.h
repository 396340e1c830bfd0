#pragma once
#include "engine/scene/component.h"

class Body;

// Everything here may be changed at any time, every frame too, without ending a contact.
// Shapes follow the object's world scale; below a tiny size they touch nothing.
class Collider : public Component {
 public:
  bool IsTrigger() const;
  void SetTrigger(bool trigger);
  Vec2 Offset() const;
  void SetOffset(Vec2 offset);
  bool UsedByEffector() const;
  void SetUsedByEffector(bool used);
  void SetMaterial(float friction, float bounciness);
  Body* AttachedBody() const;
  Bounds WorldBounds() const;  // right also while disabled or out of the simulation
  bool Contains(Vec2 world) const;
};

class CircleCollider : public Collider {
 public:
  float Radius() const;
  void SetRadius(float radius);
};

class BoxCollider : public Collider {
 public:
  Vec2 Size() const;
  void SetSize(Vec2 size);
  void SetEdgeRadius(float radius);
};

class CapsuleCollider : public Collider {
 public:
  Vec2 Size() const;
  void SetSize(Vec2 size);
  void SetVertical(bool vertical);
};

class PolygonCollider : public Collider {
 public:
  const std::vector<std::vector<Vec2>>& Paths() const;  // concave ones are cut up
  void SetPaths(std::vector<std::vector<Vec2>> paths);
};

class EdgeCollider : public Collider {  // a two-sided line
 public:
  const std::vector<Vec2>& Points() const;
  void SetPoints(std::vector<Vec2> points);
};
