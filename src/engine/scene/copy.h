#pragma once
#include <memory>
#include <vector>

#include "engine/scene/object.h"

using ObjectTree = std::vector<std::unique_ptr<Object>>;  // parents before children; the first is the top

// A deep copy that no scene knows yet: all serialised fields, references inside of the tree pointing to the copies.
class TreeCopy {
 public:
  static ObjectTree Of(const Object& original);
};
