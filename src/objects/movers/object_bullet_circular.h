#pragma once
#include "engine/engine.h"

// Rests until the ball touches it, then flies in an arc to its target and hits it.
class ObjectBulletCircular : public Component {
 public:
  static inline Event<> cicularActivedEvent;  // the ball has set one off

  float m_speed = 0;  // arcs in a second
  bool m_clockwise = false;
  float m_centerOffset = 3;  // how flat the arc is
  Ref<Object> m_target;

  void Init(float speed, bool clockwise, float centerOffset, Object* target);
  void StartMove();

  void Frame() override;
  void AreaEntered(Collider* other) override;

 private:
  Vec2 m_startPos;
  float m_slerpTime = 0;
  bool m_actived = false;  // it flies
};
