#pragma once
#include <string>

#include "engine/engine.h"

// Begins the game inside a certain level, for who builds it: listed or not yet, in the mode that lists it.
class LevelTrial : public Component {
 public:
  // Goes on until the player has control: a script's time begins there. False when the level can't be played.
  static bool Start(App& app, const std::string& level, bool draw = false);  // its template

  void Created() override;

 private:
  void OnLoadingComplete();

  static inline std::string s_level;
};
