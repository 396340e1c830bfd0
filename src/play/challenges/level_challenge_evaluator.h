#pragma once
// A level may set one challenge. Its evaluator watches the hub and reports, at most once, that the challenge is met.
#include <string>

#include "core/level_types.h"
#include "engine/engine.h"

class LevelChallengeEvaluator : public Component {
 public:
  LevelChallengeType levelChallengeType = LevelChallengeType::None;
  std::string description;
  int condition = 0;  // a count, a limit or seconds
  bool completed = false;

  virtual void UpdateCondition(int value);

 protected:
  void CompleteIf(bool met);

  // The handler takes none of the event's arguments, and is left alone once the challenge is met.
  template <class... Args, class Handler>
  void Watch(Event<Args...>& event, Handler handler) {
    event.Listen(this, [this, handler](const Args&...) {
      if (!completed) handler();
    });
  }
};
