#pragma once
// Runs tasks that must outlive whoever starts them. All share one host object, which Stop ends together with them.
#include "engine/engine.h"

class CoroutineHelper : public Component {
 public:
  static CoroutineHelper* NewCoroutine(Task routine, Object* parent = nullptr);
  void StartTimer(Task routine) { Run(std::move(routine)); }
  void Stop();
};
