#pragma once
// A running level, with what matters on the way through it.
#include <set>
#include <string>
#include <vector>

#include "engine/engine.h"
#include "moves.h"
#include "objects/flow/doors/object_key.h"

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
  bool grounded = false, arrived = false;  // at the door, or where a boss appears
  bool saved = false;                      // a checkpoint was passed
  bool held = false;                       // the keys don't count: a portal or a scene has the ball
  bool carried = false;                    // in a barrel or a bubble, or shot out of one
  Bounds view;                             // what the player sees
};

// Notes what happens to the hero, and what it sets off: levers, buttons, locks, and keys that follow it.
class RunWatch : public Component {
 public:
  void Created() override;
  void Look();
  unsigned Which() const;  // a hash of what was set off, and where the boxes are

  bool m_atDoor = false, m_atBoss = false, m_dead = false, m_inPortal = false, m_inScene = false;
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
  void TakePicture(const std::string& file) const { m_app.Screenshot(file); }
  const std::vector<Goal>& Goals() const { return m_goals; }

 private:
  void Look();

  App& m_app;
  std::vector<Goal> m_goals;
  Ref<Object> m_ball;
  Ref<RunWatch> m_watch;
  Move m_held;
  Moment m_now;
};

RunWatch* WatchRun();
