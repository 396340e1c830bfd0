#pragma once
// The hubs are static classes through which parts of the game talk without knowing each other.
// HUB_EVENT declares an event together with the method that raises it:
//
//   HUB_EVENT(zoomCameraEvent, ZoomCamera, float /*ratio*/, float /*time*/)
//   ...
//   GameController::zoomCameraEvent.Listen(this, &GamePlayCamera::OnZoom);
//   GameController::ZoomCamera(1.5f, 0.3f);
#include "engine/engine.h"

#define HUB_EVENT(event, Raiser, ...)     \
  static inline Event<__VA_ARGS__> event; \
  static inline const Event<__VA_ARGS__>& Raiser = event;
