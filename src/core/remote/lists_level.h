#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/engine.h"

// Whether a list such as "6, 8, 12" names that global level.
inline bool ListsLevel(const std::vector<std::string>& levels, int fakeLevelIndex) {
  return std::ranges::find(levels, std::to_string(fakeLevelIndex), [](auto& entry) { return Trim(entry); }) !=
         levels.end();
}
