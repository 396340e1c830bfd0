#pragma once
#include "core/types.h"
#include "objects/flow/scenes/object_camera_path.h"
#include "objects/flow/scenes/view_zones.h"

// Zones of the view that judge again when the other hero takes control.

class ObjectCameraPathRedBlue : public CameraPathZone {  // follows the one in control only
 public:
  void Created() override;

 protected:
  bool Heeds(const Collider* other) const override;

 private:
  void OnPlayerChanged(PlayerType targetPlayer, Object* playerObject);
};

class ObjectZoomCameraRedBlue : public ZoomZone {  // zooms for either
 public:
  ObjectZoomCameraRedBlue() { m_ratio = 1.4f; }
  void Created() override;

 private:
  void OnPlayerChanged(PlayerType targetPlayer, Object* playerObject);
  Task DelayZoomCamera();

  TaskSlot m_zoomRoutine;
};
