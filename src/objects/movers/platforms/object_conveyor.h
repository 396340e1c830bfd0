#pragma once
#include "engine/engine.h"

// A belt between two points that carries what lies on it.
class ObjectConveyor : public Component {
 public:
  float m_speed = 10;
  Vec2 m_startPoint, m_endPoint;               // in the world
  Ref<Object> m_startPointObj, m_endPointObj;  // its ends
  Ref<Object> m_gearStart, m_gearEnd;
  Ref<Sprite> m_line;  // the belt, tiled
  Ref<BoxCollider> m_collider;
  Ref<SurfaceSpeed> m_effector;
  bool m_shader = false;  // it runs visibly, at m_speed; else it only carries, at the surface's own speed

  void UpdateLine();  // lays the belt from point to point

  void Started() override;
  void Frame() override;

 private:
  float m_offsetX = 0;  // of the picture
};
