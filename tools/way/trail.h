#pragma once
// A way that somebody has gone through the level, step by step, for others to follow.
#include <map>
#include <optional>
#include <vector>

#include "level_grid.h"
#include "players.h"

class Trail {
 public:
  Trail(Players& players, std::vector<Move> way);

  int End() const { return std::ssize(m_steps) - 1; }
  const Moment& At(int step) const { return m_steps[std::clamp(step, 0, End())].moment; }
  bool Arrives() const { return At(End()).arrived; }
  float Time() const { return m_steps.back().frame * kFrame; }

  int Follow(int step, const Moment& moment) const;                       // the furthest step that this has come to
  int Rejoin(int before, const Moment& moment, int farAhead = 30) const;  // where to take it up after a fall
  int Beyond(int step, const Moment& moment) const;  // where it comes by again after a detour, or the same step
  float Rest(int step, Vec2 place) const;            // the length of the way from there to the step
  int Soon(int step) const;                          // where to head for: a bit on, but not past a portal
  bool IsHeld(int step, Vec2 place) const;           // there or a bit on, by a portal or a scene
  int GroundAfter(int step) const;
  int Direction(int step, Vec2 place) const;  // -1 left, 1 right
  std::optional<Vec2> Gate(int step) const;   // one that asks and is near
  std::vector<Move> MovesTo(int step) const;
  std::vector<Move> MovesFrom(int step, int frames) const;

 private:
  struct Step {
    Moment moment;
    int frame;
    float length;  // of the way up to here
    bool enters;
  };
  std::vector<Move> m_way;
  std::vector<Step> m_steps;  // without those that rest
  LevelGrid m_grid;
  mutable std::map<int, LevelGrid::Distances> m_distances;  // to some of the steps
};
