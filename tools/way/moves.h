#pragma once
// Keys that are held for a while, and the input scripts that they make.
#include <array>
#include <string>
#include <vector>

#include "engine/engine.h"

constexpr int kMoveFrames = 12;  // most moves take that long
constexpr float kFrame = 1.0f / 60;

struct Move {
  int direction = 0;  // -1 left, 0 none, 1 right
  bool jump = false;
  int frames = kMoveFrames;
  bool enter = false;  // goes through a gate that asks

  bool HoldsAs(const Move& other) const {
    return direction == other.direction && jump == other.jump && enter == other.enter;
  }
};
constexpr std::array<Move, 6> kMoves{{{1, false}, {1, true}, {-1, false}, {-1, true}, {0, false}, {0, true}}};

// The keys that change from one move to the next, in the script's words: "hold right".
struct KeyChange {
  Key key;
  const char* name;
  bool down;
};
std::vector<KeyChange> ChangesBetween(Move from, Move to);

std::vector<Move> Cut(std::vector<Move>& moves, int frames);  // takes off the beginning, and returns it

std::string Script(const std::vector<Move>& moves);
std::vector<Move> ReadMoves(const std::string& scriptFile);  // leaves out a fight's other keys
