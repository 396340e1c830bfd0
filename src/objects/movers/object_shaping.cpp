/*
 * Spreads the children evenly, either by angle around the object or by distance along a path of
 * local nodes. Arrange picks the way, and the path's length is measured again before each layout
 * along it.
 */
#include "objects/movers/object_shaping.h"

COMPONENT(ObjectShaping, Component) {
  FIELDS(shapeType, radius, localNodes);
  METHODS(Arrange, UpdateCirlePosition, UpdatePolygonPosition, UpdatePathLength);
}

void ObjectShaping::Arrange() { shapeType == ShapingType::Circle ? UpdateCirlePosition() : UpdatePolygonPosition(); }

void ObjectShaping::UpdateCirlePosition() {
  auto children = object->Children();
  // Four children get steps of 90 degrees: 0, 90, 180 and 270.
  float step = 360 / static_cast<float>(children.size()), angle = 0;
  for (Object* child : children) {
    child->SetLocalPosition(FromAngle(angle) * radius);
    angle += step;
  }
}

void ObjectShaping::UpdatePolygonPosition() {
  if (localNodes.empty()) return;
  UpdatePathLength();
  auto path = Path();
  auto children = object->Children();
  // Half a gap stays free at both ends: three children on a length of 12 stand at 2, 6 and 10.
  float gap = pathLength / static_cast<float>(children.size()), distance = gap / 2;
  for (Object* child : children) {
    child->SetPosition(PointAlong(path, distance));
    distance += gap;
  }
}

void ObjectShaping::UpdatePathLength() { pathLength = ::PathLength(Path()); }

std::vector<Vec3> ObjectShaping::Path() const {
  std::vector<Vec3> path;
  for (const Vec3& node : localNodes) path.push_back(object->ToWorld(node));
  return path;
}
