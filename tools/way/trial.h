#pragma once
#include <string>
#include <vector>

#include "moves.h"

// Lets people with human limits play a level, and tells in a line how they fared.
struct Trial {
  std::string level;
  std::vector<Move> way;  // which they were shown
  int runs = 2;
  std::string shots;  // the folder for pictures of where they were hurt or stuck; none if empty

  bool Play(const AppOptions& options) const;  // whether nobody gave up
};
