#pragma once
// A call fixed in data: buttons, timelines, clip events. Works on inactive objects too.
#include <string>
#include <vector>

#include "engine/scene/value.h"

struct BoundCall {
  Ref<Component> target;
  std::string method;
  Value argument;
  void operator()() const;
};
using BoundCalls = std::vector<BoundCall>;
void CallAll(const BoundCalls& calls);
