#pragma once
#include "engine/engine.h"

enum class ShapingType { Circle, Polygon };

// Lays its children out evenly: on a circle, or along a path.
class ObjectShaping : public Component {
 public:
  ShapingType shapeType = ShapingType::Circle;
  float radius = 3;
  std::vector<Vec3> localNodes{{}};  // the path

  void Arrange();  // as the type says
  void UpdateCirlePosition();
  void UpdatePolygonPosition();
  void UpdatePathLength();
  float PathLength() const { return pathLength; }

 private:
  std::vector<Vec3> Path() const;  // in the world

  float pathLength = 0;
};
