#pragma once
#include "engine/engine.h"

// A stretched picture from one object to another, while both are there.
class ObjectMagicTrail : public Component {
 public:
  Ref<Object> m_start, m_end;

  void Created() override { m_baseScaleY = object->LocalScale().y; }
  void Started() override;
  void Frame() override;

 private:
  float m_baseScaleY = 1;
};
