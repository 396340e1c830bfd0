#pragma once
// An object that keys move, scale and fade against how it stood at first.
#include "engine/anim/keys.h"
#include "engine/scene/component.h"

class MovedObject {
 public:
  explicit MovedObject(Object* object);
  void Show(const PoseCurve& curve, float time) const;
  void Rest(const PoseCurve& curve) const;  // takes back what that curve changes

 private:
  void Write(const PoseCurve& curve, const Pose& pose) const;

  Ref<Object> m_object;
  Vec2 m_position, m_scale;
  float m_rotation;
  Color m_color;
};
