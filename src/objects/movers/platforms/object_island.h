#pragma once
#include "engine/engine.h"

// Shows the way of the platform on its object: a line with a marker on every point.
class ObjectIsland : public Component {
 public:
  TemplateAsset m_point;  // a marker
  Ref<LineView> m_line;

  void Started() override;
};
