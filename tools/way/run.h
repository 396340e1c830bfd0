#pragma once
// A running level, with what matters on the way through it.
#include <array>
#include <set>
#include <string>
#include <vector>

#include "engine/engine.h"
#include "objects/flow/doors/object_key.h"

constexpr int kMoveFrames = 12;  // a move is keys held that long
constexpr float kFrame = 1.0f / 60;

struct Move {
  int direction;  // -1 left, 0 none, 1 right
  bool jump;
  friend bool operator==(const Move&, const Move&) = default;
};
constexpr std::array<Move, 6> kMoves{{{1, false}, {1, true}, {-1, false}, {-1, true}, {0, false}, {0, true}}};

// Somewhere to go: a point, a star, or at last the door.
struct Goal {
  Vec2 place;
  Ref<Object> star = nullptr;
  bool isStar = false;
};

struct Moment {
  Vec2 place, velocity;
  int hurts = 0;
  unsigned reached = 0;  // a bit for each goal
  int opened = 0;        // how many things of the level were set off or picked up …
  unsigned which = 0;    // … and which; differs also when a box was moved
  bool dead = false;
};

// Notes what happens to the hero, and what it sets off: levers, buttons, locks, and keys that follow it.
class RunWatch : public Component {
 public:
  void Created() override;
  void Look();
  unsigned Which() const;  // a hash of what was set off, and where the boxes are

  bool m_atDoor = false, m_dead = false;
  int m_hurts = 0;
  std::set<std::string> m_opened;

 private:
  std::vector<std::pair<Ref<ObjectKey>, Vec2>> m_keys;  // and where they lay
  std::vector<Ref<Object>> m_boxes;
};

class Run {
 public:
  Run(App& app, std::vector<Goal> goals);
  Moment Play(Move move);
  Moment Now() const { return m_now; }
  const std::vector<Goal>& Goals() const { return m_goals; }

 private:
  void Look();

  App& m_app;
  std::vector<Goal> m_goals;
  Ref<Object> m_ball;
  Ref<RunWatch> m_watch;
  Move m_held{0, false};
  Moment m_now;
};

RunWatch* WatchRun();

// The keys that change from one move to the next, in the script's words: "hold right".
struct KeyChange {
  Key key;
  const char* name;
  bool down;
};
std::vector<KeyChange> ChangesBetween(Move from, Move to);
