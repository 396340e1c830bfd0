#pragma once
#include "engine/engine.h"

// The gentle swelling of something that wants to be picked up.
class IdlePulse {
 public:
  void Start(Object* object) {
    m_object = object;
    m_scale = object->LocalScale();
    m_tween = ScaleTo(object, m_scale + Vec2{0.15f, 0.15f}, 0.2f).Ease(Ease::Linear).Loops(kEndless, Loop::Yoyo);
  }
  void Stop() {  // back to its own size
    m_tween.Kill();
    if (m_object) m_object->SetLocalScale(m_scale);
  }

 private:
  Ref<Object> m_object;
  Vec2 m_scale;
  Tween m_tween;
};
