#pragma once
#include "engine/engine.h"

// On a further virtual camera of a level: how long the view takes to get there.
class CinemachineBlendController : public Component {
 public:
  float m_blendTime = 1;
  bool m_hasToBeDisable = false;  // after the cutscene

  void Created() override;
  void Enabled() override;
  void OnCutsceneEnd();
};
