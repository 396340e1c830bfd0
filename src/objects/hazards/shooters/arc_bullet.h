#pragma once
#include "engine/engine.h"

// The base of bullets that fly to their target in an arc.
class ArcBullet : public Component {
 public:
  float m_speed = 0;  // arcs in a second
  bool m_clockwise = false;
  float m_centerOffset = 3;  // how flat the arc is
  Ref<Object> m_target;

  void Init(float speed, bool clockwise, float centerOffset, Object* target);
  virtual void StartMove() { m_actived = true; }

  void Frame() override;

 protected:
  bool m_actived = false;  // it flies

 private:
  Vec2 m_startPos;
  float m_slerpTime = 0;
};
