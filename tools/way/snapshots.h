#pragma once
// The running game, kept at many moments at once: a snapshot is a sleeping fork of this process.
#include <functional>
#include <span>
#include <vector>

#include "run.h"

class Snapshots {
 public:
  static constexpr int kMost = 1200;

  explicit Snapshots(Run& run);
  ~Snapshots();  // ends them all

  struct Next {
    int snapshot;
    Moment moment;
  };
  // Plays every move from each of these snapshots, side by side, and gives the new ones in order. The old ones end.
  std::vector<Next> PlayAllMoves(std::span<const int> from);
  void End(int snapshot);

  // One of later: plays these moves from the start.
  int Begin(std::span<const Move> moves);

 private:
  struct Shared;
  int TakeSlot();
  void Live(int slot);  // the life of a snapshot's process

  Run& m_run;
  const int m_owner;  // the process that searches
  Shared* m_shared;
  std::vector<int> m_free;
};
