#pragma once
// Inside the tweens: one state for each, advanced once a frame.
#include "engine/app/tween.h"

// What a tween does to its target.
struct Motion {
  virtual ~Motion() = default;
  virtual void Begin(bool relative) {}  // reads the start value
  virtual void Apply(float share) = 0;  // 0: the start, 1: exactly the end; Loop::Incremental goes on beyond
};

struct TweenState {
  Ref<Tracked> target;
  std::unique_ptr<Motion> motion;
  float length = 0;  // of one run
  double time = 0;   // since the first run began; below 0: the delay
  int run = 0;       // the current loop

  Ease ease = Ease::OutQuad;
  Loop loop = Loop::Restart;
  int loops = 1;
  float speed = 1;
  bool realTime = false, relative = false, kept = false;

  bool begun = false;
  bool paused = false;
  bool backwards = false;
  bool resting = false;  // at the end that it played to
  bool dead = false;
  bool inSequence = false;  // which advances it
  bool silent = false;      // no callbacks

  Curve curve;  // instead of the ease, when it has keys
  std::function<void()> onStart, onStep, onComplete, onRewound;

  // Registers it for the next pass.
  static Tween Add(Tracked* target, float seconds, std::unique_ptr<Motion> motion);
  static const std::shared_ptr<TweenState>& Of(const Tween& tween) { return tween.m_state; }

  double End() const;
  void Advance(float seconds);
  void GoTo(double newTime);

 private:
  float Share();
  void Call(const std::function<void()>& callback) const {
    if (callback && !silent && !dead) callback();
  }
};
