#pragma once
// Forks of the running game that play on from any moment that was saved.
#include <array>
#include <span>
#include <string>
#include <vector>

#include "memory.h"
#include "run.h"

// Moves from a saved moment on, at most up to a death. Their end is saved, too, but for kNowhere.
struct Branch {
  static constexpr int kNowhere = -1;
  int from, to;
  std::vector<Move> moves;
  bool triesAll = true;              // each of kMoves from there
  std::string picture = {};          // the file for one of the end
  std::vector<Moment> moments = {};  // after each of the moves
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
  void Follow(int task);
  void TakePicture(const char* file);

  Run& m_run;
  Memory m_memory;
  Shared* m_shared;
  std::vector<int> m_processes;
};
