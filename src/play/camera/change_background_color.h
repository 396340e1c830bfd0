#pragma once
#include <vector>

#include "engine/engine.h"

class ChangeBackgroundColor : public Component {  // tints its sprites whenever it is switched on
 public:
  Color m_targetColor;
  float m_changeTime = 1;
  std::vector<Ref<Sprite>> m_renderers;

  void Enabled() override;
};
