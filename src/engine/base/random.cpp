#include "engine/base/random.h"

#include <cstdint>
#include <random>

namespace {
std::mt19937& Generator() {
  static std::mt19937 generator{std::random_device{}()};
  return generator;
}
}  // namespace

namespace Random {
// Drawn by hand: the library's distributions may return `to` itself and differ between systems.
float Between(float from, float to) {
  float share = float(Generator()() >> 8) / float(1 << 24);
  return from + (to - from) * share;
}

int Between(int from, int to) {
  if (to <= from) return from;
  auto range = std::uint64_t(std::int64_t(to) - from);
  return int(from + std::int64_t(Generator()() * range >> 32));
}

void Seed(unsigned seed) { Generator().seed(seed); }
}  // namespace Random
