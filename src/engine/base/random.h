#pragma once
#include <iterator>

namespace Random {
float Between(float from, float to);
int Between(int from, int to);  // `to` is left out
void Seed(unsigned seed);
}  // namespace Random

template <class List>
auto& PickRandom(List& from) {  // from one that isn't empty
  return from[Random::Between(0, static_cast<int>(std::ssize(from)))];
}
