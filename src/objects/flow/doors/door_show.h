#pragma once
#include "engine/engine.h"

// Shows a door with a camera of its own while the player waits. Whoever holds it calls End in its Leaving.
class DoorShow {
 public:
  void Start(Component* owner, Object* camera, float seconds);
  void End();  // harmless when none runs

 private:
  Task IShow(float seconds);

  Ref<Object> m_camera;
  bool m_shows = false;
  TaskSlot m_task;
};
