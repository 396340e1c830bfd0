#pragma once
#include "engine/engine.h"

// The gentle swelling of something that wants to be picked up.
class IdlePulse {
 public:
  // From the object's Created on: whoever lets it grow into the level makes it small right afterwards.
  void Start(Object* object) {
    m_object = object;
    m_scale = object->LocalScale();
    auto swell = [object, scale = m_scale](float more) { object->SetLocalScale(scale + Vec2{more, more}); };
    m_tween = TweenValue(object, 0.0f, 0.15f, 0.2f, swell).Ease(Ease::Linear).Loops(kEndless, Loop::Yoyo);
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
