#pragma once
#include <vector>

#include "engine/base/random.h"

template <class T>
const T& PickRandom(const std::vector<T>& from) {  // from one that isn't empty
  return from[Random::Between(0, static_cast<int>(from.size()))];
}
