#pragma once
// A way that somebody has gone through the level, step by step, for others to follow.
#include <vector>

#include "players.h"

class Trail {
 public:
  Trail(Players& players, std::vector<Move> way);

  int End() const { return std::ssize(m_steps) - 1; }
  const Moment& At(int step) const { return m_steps[std::clamp(step, 0, End())].moment; }
  bool Arrives() const { return At(End()).arrived; }
  float Time() const { return m_steps.back().frame * kFrame; }

  int Follow(int step, const Moment& moment) const;  // the furthest step that this has come to
  int Nearest(int before, const Moment& moment) const;
  int GroundAfter(int step) const;
  int Direction(int step, Vec2 place) const;  // -1 left, 1 right
  bool HasGate(int step) const;               // one that asks is near
  std::vector<Move> MovesTo(int step) const;
  std::vector<Move> MovesFrom(int step, int frames) const;

 private:
  struct Step {
    Moment moment;
    int frame;
    bool enters;
  };
  std::vector<Move> m_way;
  std::vector<Step> m_steps;  // without those that rest
};
