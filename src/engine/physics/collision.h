#pragma once
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Object;
class Collider;
class Body;

// What a solid contact tells one of its two sides. May be kept.
struct Collision {
  Ref<Collider> collider;  // the other one
  Ref<Object> object;      // the other collider's own object
  Ref<Body> body;          // the other body, none for bare static ground
  Ref<Collider> own;
  std::vector<Vec2> points;
  Vec2 normal;  // from the other surface towards this side
};
