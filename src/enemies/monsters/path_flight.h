#pragma once
#include "engine/engine.h"

// The flight of an enemy to and fro along its path. Without points it hangs still.
class PathFlight {
 public:
  void Start(Object* flyer, const std::vector<Vec3>& path, float seconds);  // for one way
  void Rest();
  void GoOn();
  void End();
  void FaceWay();  // every physics step; it looks to the left unless mirrored

 private:
  Ref<Object> m_flyer;
  Tween m_tween;
  float m_lastPosX = 0;
  bool m_rests = false;
};
