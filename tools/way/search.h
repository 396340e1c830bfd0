#pragma once
// Looks for the moves that bring the ball past all goals: the most hopeful moment is played on first.
#include <map>
#include <set>
#include <tuple>
#include <vector>

#include "level_grid.h"
#include "players.h"
#include "run.h"

class Search {
 public:
  Search(Run& run, int players);

  bool Find();                       // false: no way was found
  std::vector<Move> Moves() const;   // to the door, or as far as the ball came
  std::vector<Vec2> Missed() const;  // stars
  int Tried() const { return std::ssize(m_nodes); }
  const Moment& Best() const { return m_nodes[m_best].moment; }

 private:
  struct Node {
    Moment moment;
    int parent, move, frames;
    int saved = 0;  // a running number: later ones are written over it
    float worth = 0;
  };
  using Cell = std::tuple<unsigned, unsigned, int, int, int, int, int>;

  std::vector<Move> MovesTo(int node, int from = 0) const;
  int End() const { return m_atDoor < 0 ? m_best : m_atDoor; }
  bool HasAll(const Moment& moment) const;
  bool IsSaved(int node) const;
  Branch BranchAt(int node);
  void Add(const Node& node, bool isCarried = false);
  float Rest(const Moment& moment) const;  // the length of the way that is left
  float Worth(const Node& node);           // less is better
  void Expand();
  bool GiveUpGoal();
  void Reorder();

  Run& m_run;
  LevelGrid m_grid;
  std::vector<LevelGrid::Distances> m_distances;  // to each goal
  unsigned m_skipped = 0;
  Players m_players;
  int m_saved = 0;

  std::vector<Node> m_nodes;
  std::set<std::pair<float, int>> m_open;
  std::set<Cell> m_seen;
  std::map<std::tuple<unsigned, int, int>, int> m_visits;
  int m_best = 0, m_atDoor = -1, m_idle = 0;
  float m_bestRest = 0;
};
