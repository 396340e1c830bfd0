#pragma once
#include "engine/engine.h"

// The body of zones with a camera of their own. Its object starts inactive.
class CameraPathZone : public Component {
 public:
  Ref<VirtualCamera> m_virtualCamera;

  void Started() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  virtual bool Heeds(const Collider* other) const = 0;
};

class ObjectCameraPath : public CameraPathZone {
  bool Heeds(const Collider* other) const override;
};
