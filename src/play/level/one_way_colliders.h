#pragma once
#include "engine/engine.h"

// These lay edges along the tops of platforms and terrain. The edges are used by the effector that the template puts
// beside them: what comes from below passes, what falls from above lands.

// One edge along the top of the picture's bounds.
class PlatformOneWayCollider : public Component {
 public:
  Vec2 m_offset;
  void Started() override;
};

// One edge along each nearly level run of the shape's outline.
class ShapeOneWayCollider : public Component {
 public:
  void Started() override;
};

// The runs of spline points that make a top side, as indices.
std::vector<std::vector<int>> GetPaths(const std::vector<SplinePoint>& spline);
