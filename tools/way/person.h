#pragma once
// Plays a level like somebody who was shown the way: decides five times a second, sees only what is on the screen,
// remembers where it was hurt, and has fingers that follow a moment later, up to 67 ms off.
#include <random>
#include <string>
#include <vector>

#include "trail.h"

// How somebody fared.
struct Attempt {
  struct Help {
    Vec2 place;
    float time;
  };
  std::vector<Vec2> deaths;
  std::vector<Help> helps;  // past what it didn't manage
  int hurts = 0;
  float time = 0;
  bool arrived = false;  // or gave up
};

// Press the keys that the mind wants, a moment later and not quite in time.
class Hands {
 public:
  explicit Hands(unsigned seed) : m_random(seed) {}
  void Want(const std::vector<Move>& moves);
  std::vector<Move> Act(int frames) { return Cut(m_due, frames); }
  const std::vector<Move>& Due() const { return m_due; }  // too late to change one's mind
  void Rest();

 private:
  static constexpr int kReaction = 9;  // frames

  std::mt19937 m_random;
  std::vector<Move> m_due{{.frames = kReaction}};
};

class Person {
 public:
  Person(Players& players, const Trail& trail, unsigned seed, std::string pictures);  // their names' beginning, or none
  Attempt Play();

 private:
  using Plan = std::vector<Move>;  // the last move goes on
  struct Prospect {
    Plan plan;
    float worth;
    bool safe;
  };

  // What it thinks.
  Plan Decide();
  Plan GoThrough(Vec2 gate) const;
  std::vector<Plan> Ideas();
  std::vector<Prospect> Imagine(std::vector<Plan> plans, int late = 0);
  Prospect Judge(const Plan& plan, const Branch& imagined) const;
  bool Knows(Vec2 place) const;
  bool Stands() const;
  void FindBack();

  // What happens to it.
  void Do(const Plan& moves);
  void Live(std::vector<Move> moves);
  void Hurt();
  void Revive();
  void StartAt(int step);
  bool NeedsHelp() const;
  void GetHelp();
  void TakePicture(const std::string& what);

  Players& m_players;
  const Trail& m_trail;
  std::string m_pictures;
  std::mt19937 m_random;
  Hands m_hands;

  Moment m_now;
  bool m_bounced = false;      // just now, off a spring, say
  int m_image = 0;             // of now
  int m_step = 0, m_best = 0;  // on the trail
  float m_bestTime = 0;        // when it came there
  float m_gainTime = 0;        // when it came further the last time
  Vec2 m_lostAt;               // the last time that it came off the way
  Plan m_plan;
  std::vector<Vec2> m_hurtAt;
  Attempt m_attempt;
};
