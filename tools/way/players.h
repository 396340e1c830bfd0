#pragma once
// Forks of the running game that play on from any moment that was saved.
#include <array>
#include <span>
#include <vector>

#include "memory.h"
#include "run.h"

// Moves from a saved moment on to another, which is saved too, and then each of kMoves from there.
struct Branch {
  int from, to;
  std::vector<Move> moves;
  std::array<Moment, kMoves.size()> ends = {};
};

class Players {
 public:
  static constexpr int kMoments = 2000;  // moment 0 is the beginning
  static constexpr int kMostMoves = 4000, kMostBranches = 16;

  Players(Run& run, int count);
  ~Players();
  void Play(std::span<Branch> branches);  // side by side

 private:
  struct Shared;
  void Live();  // the life of a player

  Run& m_run;
  Memory m_memory;
  Shared* m_shared;
  std::vector<int> m_processes;
};
