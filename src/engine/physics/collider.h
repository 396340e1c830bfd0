/*
 * Declares the collider components: a base with the settings common to them, and shapes that add
 * their measures and describe themselves in Build. Setters go through Set, which stores a changed
 * value and reports it with ShapeChanged; SetPaths does its own storing because it must also cut
 * the paths. The base owns the LiveCollider that stands for the collider in the physics world.
 */
#pragma once
#include <memory>
#include <vector>

#include "engine/physics/link.h"

class Body;
class PieceBuilder;

// Everything here may be changed at any time, every frame too, without ending a contact.
// Shapes follow the object's world scale; below a tiny size they touch nothing.
class Collider : public PhysicsPart {
 public:
  Collider();
  // Defined in the .cpp, because deleting the LiveCollider needs its full type and here it is only
  // declared.
  ~Collider() override;

  bool IsTrigger() const { return m_trigger; }
  void SetTrigger(bool trigger) { Set(m_trigger, trigger); }
  Vec2 Offset() const { return m_offset; }
  void SetOffset(Vec2 offset) { Set(m_offset, offset); }
  bool UsedByEffector() const { return m_usedByEffector; }
  void SetUsedByEffector(bool used) { Set(m_usedByEffector, used); }
  float Friction() const { return m_friction; }
  float Bounciness() const { return m_bounciness; }
  void SetFriction(float friction) { Set(m_friction, friction); }
  void SetBounciness(float bounciness) { Set(m_bounciness, bounciness); }
  // Each of the two reports its own change, so an unchanged value costs only a comparison.
  void SetMaterial(float friction, float bounciness) {
    SetFriction(friction);
    SetBounciness(bounciness);
  }
  Body* AttachedBody() const;
  Bounds WorldBounds() const;  // right also while disabled or out of the simulation
  bool Contains(Vec2 world) const;
  std::vector<struct Piece> PiecesInWorld() const;  // see shapes.h

  void Enabled() override;
  void Disabled() override;
  void PlaceWritten() override { Changed(); }
  void ParentWritten() override { Changed(); }
  void LayerWritten() override { Changed(); }
  void SwitchWritten() override;
  void DestroyCalled() override;

 protected:
  // Writing the value it already has changes nothing, so setters may be called every frame. The
  // field is stored before ShapeChanged, so whoever reads it from there on sees the new value.
  template <class T>
  void Set(T& field, const T& value) {
    if (field == value) return;
    field = value;
    ShapeChanged();
  }
  void ShapeChanged();

 private:
  friend struct LiveCollider;
  friend std::uint64_t PairKey(const Collider& a, const Collider& b);
  friend struct PhysicsWorld;
  // Describes the shape in the object's own space; the builder gets the object's position,
  // rotation and scale separately. Each shape has to add Offset() itself.
  virtual void Build(PieceBuilder& builder) const = 0;
  void Changed();
  void Join();

  static inline unsigned s_made = 0;
  // Counts up from 1 and never changes for a collider. Unlike an address, it isn't reused when a
  // collider is destroyed and another made.
  const unsigned m_number = ++s_made;
  bool m_trigger = false, m_usedByEffector = false;
  Vec2 m_offset;
  float m_friction = 0.4f, m_bounciness = 0;
  // Null while disabled, switched off or destroyed, so users check it first.
  std::unique_ptr<struct LiveCollider> m_live;  // while it takes part in the world
};

class CircleCollider : public Collider {
 public:
  float Radius() const { return m_radius; }
  void SetRadius(float radius) { Set(m_radius, radius); }

 private:
  void Build(PieceBuilder& builder) const override;
  float m_radius = 0.5f;
};

class BoxCollider : public Collider {
 public:
  Vec2 Size() const { return m_size; }
  void SetSize(Vec2 size) { Set(m_size, size); }
  float EdgeRadius() const { return m_edgeRadius; }
  void SetEdgeRadius(float radius) { Set(m_edgeRadius, radius); }  // rounds the corners, outwards

 private:
  void Build(PieceBuilder& builder) const override;
  Vec2 m_size{1, 1};
  float m_edgeRadius = 0;
};

class CapsuleCollider : public Collider {
 public:
  Vec2 Size() const { return m_size; }
  void SetSize(Vec2 size) { Set(m_size, size); }
  bool Vertical() const { return m_vertical; }
  void SetVertical(bool vertical) { Set(m_vertical, vertical); }

 private:
  void Build(PieceBuilder& builder) const override;
  Vec2 m_size{1, 2};
  bool m_vertical = true;
};

class PolygonCollider : public Collider {
 public:
  PolygonCollider();
  // In the .cpp for the same reason as the base's: Hull is incomplete here.
  ~PolygonCollider() override;
  const std::vector<std::vector<Vec2>>& Paths() const { return m_paths; }
  void SetPaths(std::vector<std::vector<Vec2>> paths);  // concave ones are cut up

 private:
  void Build(PieceBuilder& builder) const override;
  std::vector<std::vector<Vec2>> m_paths;
  // Made from m_paths by SetPaths and the only thing Build reads, so changing the paths alone
  // would leave the old shape in place.
  std::vector<struct Hull> m_hulls;
};

class EdgeCollider : public Collider {  // a two-sided line
 public:
  const std::vector<Vec2>& Points() const { return m_points; }
  // Compares the lists point by point, so an equal list doesn't report a change.
  void SetPoints(std::vector<Vec2> points) { Set(m_points, points); }

 private:
  void Build(PieceBuilder& builder) const override;
  std::vector<Vec2> m_points;
};
