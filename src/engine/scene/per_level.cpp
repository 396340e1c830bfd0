/*
 * Keeps the functions that renew per-level values and runs them in the order they were added.
 */
#include "engine/scene/per_level.h"

#include <vector>

namespace {
// A static inside a function is ready at its first use, whichever source file adds a value first.
std::vector<std::function<void()>>& Values() {  // filled before main
  static std::vector<std::function<void()>> values;
  return values;
}
}  // namespace

void detail::AddLevelValue(std::function<void()> renew) { Values().push_back(std::move(renew)); }

void RenewLevelValues() {
  for (const auto& renew : Values()) renew();
}
