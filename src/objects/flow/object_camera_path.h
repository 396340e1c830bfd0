#pragma once
#include "engine/engine.h"

// A zone with a camera of its own. Its object starts inactive.
class ObjectCameraPath : public Component {
 public:
  Ref<VirtualCamera> m_virtualCamera;

  void Started() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;
};
