#pragma once
// The one optional argument of a call by name.
#include <memory>
#include <string>
#include <variant>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/physics/collision.h"

class Object;
class Component;

// Base of records that travel with messages and may be kept by whoever gets them.
struct SharedRecord {
  virtual ~SharedRecord() = default;
};

using Value = std::variant<std::monostate, bool, int, float, std::string, Vec2, Vec3, Ref<Object>, Ref<Component>,
                           Collision, std::shared_ptr<SharedRecord>>;
