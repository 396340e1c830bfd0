#pragma once
// What the program knows of the running level and hands to the home screen after it.
#include "core/types.h"

struct GameInfo {
  PlayMode playMode = PlayMode::Normal;
};

struct LevelResult {
  int fakeLevelIndex = 0;  // the level's number over all worlds
};
