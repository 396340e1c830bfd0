#pragma once
#include <string>

#include "engine/scene/value.h"

// A method that a template names to run once, after Created and before Started.
struct FirstCall {
  std::string method;
  Value argument;
};
