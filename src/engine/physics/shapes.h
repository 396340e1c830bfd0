#pragma once
// The convex pieces that colliders are made of, and the exact questions asked of them.
#include <box2d/b2_distance.h>
#include <box2d/box2d.h>

#include <cmath>
#include <span>
#include <vector>

#include "engine/base/math.h"

inline b2Vec2 ToBox(Vec2 v) { return {v.x, v.y}; }
inline Vec2 FromBox(b2Vec2 v) { return {v.x, v.y}; }
// The solver stops the program at a value that is no number: such ones are dropped before they reach it.
inline bool Finite(Vec2 v) { return std::isfinite(v.x) && std::isfinite(v.y); }

constexpr float kTinyShape = 0.005f;  // what is thinner touches nothing

// One point is a circle, two are a line or a capsule, more are a polygon, counter-clockwise.
struct Piece {
  b2Vec2 points[b2_maxPolygonVertices];
  int count = 0;
  float radius = 0;
  unsigned inner = 0;  // bit i: the side after point i is a cut through the inside of its collider

  b2Vec2 Next(int i) const { return points[i + 1 < count ? i + 1 : 0]; }
  b2AABB Box(const b2Transform& at) const;
};

// Where a collider's local space lies in the space of the body that carries it.
struct Placement {
  Vec2 position;
  float angle = 0;  // radians
  Vec2 scale{1, 1};

  bool Near(const Placement& other) const;
};

// Collects the pieces of a collider. Too thin ones are left out, whatever makes them so.
class PieceBuilder {
 public:
  explicit PieceBuilder(const Placement& at) : m_at(at), m_turn(at.angle) {}
  void Circle(Vec2 center, float radius);
  void Capsule(Vec2 center, Vec2 size, bool vertical);
  void Box(Vec2 center, Vec2 size, float edgeRadius);
  void Line(Vec2 from, Vec2 to);
  void Polygon(std::span<const Vec2> points, unsigned inner = 0);  // convex
  std::vector<Piece>& Pieces() { return m_pieces; }

 private:
  b2Vec2 Place(Vec2 local) const { return ToBox(m_at.position) + b2Mul(m_turn, ToBox(m_at.scale * local)); }
  float Widest() const { return std::max(std::abs(m_at.scale.x), std::abs(m_at.scale.y)); }

  Placement m_at;
  b2Rot m_turn;
  std::vector<Piece> m_pieces;
};

inline const b2Transform kWorldSpace{{0, 0}, b2Rot(0)};

// A piece somewhere in the world.
struct PlacedPiece {
  const Piece& piece;
  const b2Transform& at;
};

struct Gap {
  float distance;            // between the surfaces, negative when they overlap by their radii; 0 when the cores meet
  b2Vec2 onFirst, onSecond;  // the nearest points of the surfaces
};
Gap GapBetween(const PlacedPiece& a, const PlacedPiece& b);
bool Overlap(const PlacedPiece& a, const PlacedPiece& b, float tolerance = 0);

// Part of a collider's outline as seen from a point.
struct Surface {
  float distance;
  Vec2 normal;
};
// Adds each side of the piece. `against` is the direction of the question: a line shows the side that faces it.
void AddSurfaces(const PlacedPiece& placed, Vec2 point, Vec2 against, std::vector<Surface>& to);

// Cuts a simple polygon, whatever its winding, into convex ones.
struct Hull {
  std::vector<Vec2> points;
  unsigned inner = 0;  // see Piece
};
std::vector<Hull> CutIntoHulls(std::span<const Vec2> path);
