#pragma once
#include "modes/stick/fighter/continuous_impulse.h"
#include "play/camera/gameplay_camera.h"

// Follows the stick fighter. Its shakes go on while a hit holds the time.
class STCameraMovement : public GameplayCamera {
 public:
  Ref<ContinuousImpulse> m_shakerLoop;

 protected:
  Object* FindHero() override;
  void HeroFound() override { CameraRig::ImpulsesInRealTime(true); }
  void OnShakeLoop(float time) override { m_shakerLoop->Active(true, time); }
};
