#pragma once
#include "engine/engine.h"

// The ball that the cutscene sets free: its skin is won with the level.
class CutSceneRescue : public Component {
 public:
  int m_skin = 0;
  void OnRescue();
};

// Puts a skin on the hero at once, to keep or for a try. Whoever has it to keep doesn't meet the cutscene again.
class CutSceneSkin : public Component {
 public:
  int m_skin = 1;
  bool m_isTry = false;
  void OnSkin();
  void Started() override;
};
