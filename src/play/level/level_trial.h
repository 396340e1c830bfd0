#pragma once
#include <string>

#include "engine/engine.h"

// Begins the game inside a certain level, for who builds it: listed or not yet, in the mode that lists it.
class LevelTrial : public Component {
 public:
  static inline std::string s_level;  // its template

  void Created() override;

 private:
  void OnLoadingComplete();
};
