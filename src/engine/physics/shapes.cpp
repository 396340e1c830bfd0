/*
 * Builds collision pieces from circles, capsules, boxes, lines and polygons, and measures between
 * them. A piece is a core of points with a radius around it: one point makes a circle, two a line
 * or capsule, more a polygon. PieceBuilder works its placement into the points and drops shapes
 * below kTinyShape, so a call may add nothing. GapBetween measures core to core and then takes off
 * the radii, and Overlap builds on it. AddSurfaces lists the outer sides from which NormalAt picks
 * a normal.
 */
#include "engine/physics/shapes.h"

#include <array>

namespace {
// The least distance between two parallel lines that hold the polygon.
float Thickness(std::span<const b2Vec2> points) {
  float least = b2_maxFloat;
  // The narrowest strip around a convex polygon lies along one of its sides, so it is enough to
  // try each side with its farthest point. A 4 by 1 box gives 1 for the long sides and 4 for the
  // short ones, so 1.
  for (std::size_t i = 0; i < points.size(); ++i) {
    b2Vec2 side = points[(i + 1) % points.size()] - points[i];
    side.Normalize();
    float most = 0;
    for (b2Vec2 point : points) most = std::max(most, std::abs(b2Cross(side, point - points[i])));
    least = std::min(least, most);
  }
  return least;
}

b2Vec2 NearestOnSegment(b2Vec2 a, b2Vec2 b, b2Vec2 point) {
  b2Vec2 along = b - a;
  float length = along.LengthSquared();
  // This length is squared, so the quotient is the share of the way from a to b. Equal ends would
  // divide by zero and give a.
  return length > 0 ? a + Clamp01(b2Dot(point - a, along) / length) * along : a;
}

b2DistanceProxy ProxyOf(const Piece& piece) {
  b2DistanceProxy proxy;
  // The proxy only points to the piece's points, so the piece must outlive it. The radius is left
  // at 0 because GapBetween takes it off itself.
  proxy.Set(piece.points, piece.count, 0);
  return proxy;
}
}  // namespace

b2AABB Piece::Box(const b2Transform& at) const {
  b2Vec2 low = b2Mul(at, points[0]), high = low;
  for (int i = 1; i < count; ++i) {
    b2Vec2 point = b2Mul(at, points[i]);
    low = b2Min(low, point);
    high = b2Max(high, point);
  }
  b2Vec2 margin{radius, radius};
  b2AABB box;
  box.lowerBound = low - margin;
  box.upperBound = high + margin;
  return box;
}

bool Placement::Near(const Placement& other) const {
  // Generous enough for poses that went through the scene tree, and too small to be seen.
  constexpr float kSameSpot = 5e-4f, kSameAngle = 2e-5f, kSameScale = 1e-5f;
  auto near = [](Vec2 a, Vec2 b, float by) { return std::abs(a.x - b.x) <= by && std::abs(a.y - b.y) <= by; };
  // The remainder makes angles equal that differ by whole turns.
  return near(position, other.position, kSameSpot) && near(scale, other.scale, kSameScale) &&
         std::abs(std::remainder(angle - other.angle, 2 * kPi)) <= kSameAngle;
}

void PieceBuilder::Circle(Vec2 center, float radius) {
  radius *= Widest();
  // Written as a negation so that a radius that is not a number is refused as well.
  if (!(radius >= kTinyShape)) return;
  m_pieces.push_back({{Place(center)}, 1, radius});
}

void PieceBuilder::Capsule(Vec2 center, Vec2 size, bool vertical) {
  Vec2 real{size.x * std::abs(m_at.scale.x), size.y * std::abs(m_at.scale.y)};
  float radius = (vertical ? real.x : real.y) / 2;
  // An upright capsule of 1 by 3 gets a radius of 0.5 and a reach of 1. One of 3 by 1 gets a reach
  // of -1 and becomes a circle of radius 1.5 below.
  float reach = (vertical ? real.y : real.x) / 2 - radius;  // from the centre to the middle of an end
  if (!(radius >= kTinyShape)) return;
  if (!(reach >= kTinyShape)) {
    m_pieces.push_back({{Place(center)}, 1, radius});
    return;
  }
  b2Vec2 end = b2Mul(m_turn, vertical ? b2Vec2{0, reach} : b2Vec2{reach, 0});
  m_pieces.push_back({{Place(center) - end, Place(center) + end}, 2, radius});
}

void PieceBuilder::Box(Vec2 center, Vec2 size, float edgeRadius) {
  Vec2 half = size / 2;
  std::array<Vec2, 4> corners{center + Vec2{-half.x, -half.y}, center + Vec2{half.x, -half.y}, center + half,
                              center + Vec2{-half.x, half.y}};
  // Polygon may refuse the corners, and then the last piece, if there is one, belongs to an
  // earlier call and must keep its radius.
  std::size_t before = m_pieces.size();
  Polygon(corners);
  if (m_pieces.size() > before) m_pieces.back().radius = std::max(0.0f, edgeRadius * Widest());
}

void PieceBuilder::Line(Vec2 from, Vec2 to) {
  b2Vec2 a = Place(from), b = Place(to);
  if (!((b - a).Length() >= kTinyShape)) return;
  m_pieces.push_back({{a, b}, 2, 0});
}

void PieceBuilder::Polygon(std::span<const Vec2> points, unsigned inner) {
  Piece piece;
  for (std::size_t i = 0; i < points.size() && piece.count < b2_maxPolygonVertices; ++i) {
    b2Vec2 point = Place(points[i]);
    bool last = i + 1 == points.size();
    // Points that fall together are dropped, also the last onto the first, as a side without
    // length has no normal.
    if (piece.count > 0 && b2Distance(point, piece.points[piece.count - 1]) < kTinyShape) continue;
    if (last && piece.count > 0 && b2Distance(point, piece.points[0]) < kTinyShape) continue;
    // Bit i marks the side that starts at point i. It moves to the index that the point gets here,
    // which is lower once points were dropped.
    if (inner >> i & 1) piece.inner |= 1u << piece.count;
    piece.points[piece.count++] = point;
  }
  if (piece.count < 3 || !(Thickness({piece.points, static_cast<std::size_t>(piece.count)}) >= kTinyShape)) return;

  // Mirroring one axis turns the winding round, and AddSurfaces needs it counterclockwise for
  // normals to point outwards. Mirroring both is a half turn and changes nothing.
  bool mirrored = (m_at.scale.x < 0) != (m_at.scale.y < 0);
  if (mirrored) {  // the side after point i now is the one before it
    std::reverse(piece.points, piece.points + piece.count);
    unsigned turned = 0;
    // With 4 points, the side from 0 to 1 now starts at old point 1, which sits at index 2: (8 - 2
    // - 0) % 4 = 2.
    for (int i = 0; i < piece.count; ++i)
      if (piece.inner >> i & 1) turned |= 1u << ((2 * piece.count - 2 - i) % piece.count);
    piece.inner = turned;
  }
  m_pieces.push_back(piece);
}

Gap GapBetween(const PlacedPiece& a, const PlacedPiece& b) {
  b2DistanceInput input;
  input.proxyA = ProxyOf(a.piece);
  input.proxyB = ProxyOf(b.piece);
  input.transformA = a.at;
  input.transformB = b.at;
  input.useRadii = false;
  b2SimplexCache cache;
  cache.count = 0;
  b2DistanceOutput output;
  b2Distance(&output, &cache, &input);

  b2Vec2 towards = output.pointB - output.pointA;
  // The cores touch or cross, so there is no direction between them and no depth beyond the radii.
  // Two crossing polygons without radius give exactly 0, which is why callers count 0 as overlap.
  if (towards.Normalize() == 0) return {-a.piece.radius - b.piece.radius, output.pointA, output.pointB};
  // Circles of radius 1 and 2 with centres 5 apart leave a gap of 2; the points move from the
  // cores out to the surfaces.
  return {output.distance - a.piece.radius - b.piece.radius, output.pointA + a.piece.radius * towards,
          output.pointB - b.piece.radius * towards};
}

bool Overlap(const PlacedPiece& a, const PlacedPiece& b, float tolerance) {
  // Two circles need only their centres, compared squared to save the root and the general solver.
  if (a.piece.count == 1 && b.piece.count == 1) {
    float reach = a.piece.radius + b.piece.radius + tolerance;
    return b2DistanceSquared(b2Mul(a.at, a.piece.points[0]), b2Mul(b.at, b.piece.points[0])) <= reach * reach;
  }
  return GapBetween(a, b).distance <= tolerance;
}

void AddSurfaces(const PlacedPiece& placed, Vec2 point, Vec2 against, std::vector<Surface>& to) {
  const Piece& piece = placed.piece;
  b2Vec2 local = b2MulT(placed.at, ToBox(point));
  auto add = [&](float distance, b2Vec2 normal) {
    // The distance is to the surface from either side: 0.4 from the centre of a circle of radius 1
    // counts as 0.6.
    to.push_back({std::abs(distance), FromBox(b2Mul(placed.at.q, normal))});
  };
  auto addRound = [&](b2Vec2 core) {
    b2Vec2 out = local - core;
    float distance = out.Normalize();
    // A point right on the core has no way out of its own, so the normal faces against the given
    // direction.
    add(distance - piece.radius, distance > 0 ? out : b2MulT(placed.at.q, -ToBox(against)));
  };

  if (piece.count == 1) return addRound(piece.points[0]);
  if (piece.count == 2 && piece.radius > 0) return addRound(NearestOnSegment(piece.points[0], piece.points[1], local));
  if (piece.count == 2) {
    b2Vec2 normal = b2Cross(piece.points[1] - piece.points[0], 1.0f);
    normal.Normalize();
    // A bare line has no inside, so its normal is turned to the side that the direction comes
    // from.
    if (b2Dot(b2Mul(placed.at.q, normal), ToBox(against)) > 0) normal = -normal;
    return add(b2Distance(local, NearestOnSegment(piece.points[0], piece.points[1], local)), normal);
  }
  for (int i = 0; i < piece.count; ++i) {
    // Inner sides are not part of the outline and must not supply a normal.
    if (piece.inner >> i & 1) continue;
    b2Vec2 normal = b2Cross(piece.Next(i) - piece.points[i], 1.0f);
    normal.Normalize();
    // The radius pushes the side outwards, so the distance is to the rounded surface and not to
    // the core.
    b2Vec2 out = piece.radius * normal;
    add(b2Distance(local, NearestOnSegment(piece.points[i] + out, piece.Next(i) + out, local)), normal);
  }
}
