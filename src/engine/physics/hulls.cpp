// Cutting a polygon into convex pieces: into triangles first, which then grow together as long as they stay convex.
#include <optional>

#include "engine/physics/shapes.h"

namespace {
using Indices = std::vector<int>;  // points of the path, counter-clockwise

float Turn(Vec2 a, Vec2 b, Vec2 c) { return Cross(b - a, c - b); }

float Area(std::span<const Vec2> path) {
  float twice = 0;
  for (std::size_t i = 0; i < path.size(); ++i) twice += Cross(path[i], path[(i + 1) % path.size()]);
  return twice / 2;
}

constexpr float kStraight = 0.0005f;  // a point this close to the line between its neighbours adds nothing

// Curves that run straight leave points a hair off the line. Cut there, the ground would get needles that push bodies
// in.
void DropStraightOnes(std::vector<Vec2>& points) {
  for (std::size_t i = 0; i < points.size() && points.size() > 3;) {
    Vec2 before = points[(i + points.size() - 1) % points.size()], after = points[(i + 1) % points.size()];
    Vec2 way = (after - before).Normalized();
    bool between = Dot(points[i] - before, way) > 0 && Dot(after - points[i], way) > 0;
    if (between && std::abs(Cross(way, points[i] - before)) < kStraight)
      points.erase(points.begin() + static_cast<std::ptrdiff_t>(i));
    else
      ++i;
  }
}

std::vector<Vec2> Cleaned(std::span<const Vec2> path) {
  std::vector<Vec2> points;
  for (Vec2 point : path)
    if (points.empty() || Distance(points.back(), point) >= kTinyShape) points.push_back(point);
  while (points.size() > 1 && Distance(points.back(), points.front()) < kTinyShape) points.pop_back();
  DropStraightOnes(points);
  if (Area(points) < 0) std::reverse(points.begin(), points.end());
  return points;
}

bool InTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
  return Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}

bool IsEar(const std::vector<Vec2>& points, const Indices& rest, std::size_t at) {
  int before = rest[(at + rest.size() - 1) % rest.size()], tip = rest[at], after = rest[(at + 1) % rest.size()];
  Vec2 a = points[before], b = points[tip], c = points[after];
  if (Turn(a, b, c) <= 0) return false;
  return std::none_of(rest.begin(), rest.end(), [&](int other) {
    Vec2 p = points[other];
    return other != before && other != tip && other != after && !(p == a) && !(p == c) && InTriangle(p, a, b, c);
  });
}

std::vector<Indices> Triangles(const std::vector<Vec2>& points) {
  Indices rest(points.size());
  for (std::size_t i = 0; i < rest.size(); ++i) rest[i] = static_cast<int>(i);
  std::vector<Indices> triangles;
  while (rest.size() >= 3) {
    std::size_t ear = 0;
    while (ear < rest.size() && !IsEar(points, rest, ear)) ++ear;
    if (ear == rest.size()) ear = 0;  // the outline crosses itself: cut anywhere rather than stop
    int before = rest[(ear + rest.size() - 1) % rest.size()], after = rest[(ear + 1) % rest.size()];
    if (Turn(points[before], points[rest[ear]], points[after]) > 0) triangles.push_back({before, rest[ear], after});
    rest.erase(rest.begin() + static_cast<std::ptrdiff_t>(ear));
  }
  return triangles;
}

// With a true corner at each point: Box2D meets only one of two sides in a line, and bodies sink into the other.
bool IsConvex(const std::vector<Vec2>& points, const Indices& hull) {
  for (std::size_t i = 0; i < hull.size(); ++i) {
    Vec2 a = points[hull[i]], b = points[hull[(i + 1) % hull.size()]], c = points[hull[(i + 2) % hull.size()]];
    if (Turn(a, b, c) < kStraight * Distance(a, c)) return false;
  }
  return true;
}

// Both as one, when they share a side and stay convex and small enough.
std::optional<Indices> Joined(const std::vector<Vec2>& points, const Indices& a, const Indices& b) {
  if (a.size() + b.size() - 2 > b2_maxPolygonVertices) return {};
  for (std::size_t i = 0; i < a.size(); ++i) {
    auto inB = std::find(b.begin(), b.end(), a[i]);
    if (inB == b.end()) continue;
    std::size_t j = static_cast<std::size_t>(inB - b.begin());
    if (b[(j + b.size() - 1) % b.size()] != a[(i + 1) % a.size()]) continue;  // it runs the other way round there
    Indices joined;
    for (std::size_t k = 1; k < a.size(); ++k) joined.push_back(a[(i + k) % a.size()]);
    for (std::size_t k = 0; k + 1 < b.size(); ++k) joined.push_back(b[(j + k) % b.size()]);
    if (IsConvex(points, joined)) return joined;
    return {};
  }
  return {};
}

void JoinAll(const std::vector<Vec2>& points, std::vector<Indices>& hulls) {
  for (std::size_t i = 0; i < hulls.size(); ++i) {
    for (std::size_t j = i + 1; j < hulls.size();) {
      if (auto joined = Joined(points, hulls[i], hulls[j])) {
        hulls[i] = *joined;
        hulls.erase(hulls.begin() + static_cast<std::ptrdiff_t>(j));
        j = i + 1;  // the grown one may now touch an earlier one
      } else {
        ++j;
      }
    }
  }
}
}  // namespace

std::vector<Hull> CutIntoHulls(std::span<const Vec2> path) {
  std::vector<Vec2> points = Cleaned(path);
  std::vector<Indices> parts = Triangles(points);
  JoinAll(points, parts);

  std::vector<Hull> hulls;
  for (const Indices& part : parts) {
    Hull& hull = hulls.emplace_back();
    for (std::size_t i = 0; i < part.size(); ++i) {
      hull.points.push_back(points[part[i]]);
      bool onOutline = part[(i + 1) % part.size()] == (part[i] + 1) % static_cast<int>(points.size());
      if (!onOutline) hull.inner |= 1u << i;
    }
  }
  return hulls;
}
