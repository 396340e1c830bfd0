#pragma once
#include "engine/engine.h"

// A shock wave that runs along the ground to both sides, segment by segment. Each hurts for a moment.
class STObjectBulletWave : public Component {
 public:
  Ref<Object> m_left, m_right;  // below these it grows
  TemplateAsset m_effect;       // a segment, with a collider and an STObjectDealDamage
  float m_effectDistance = 1;
  Sound m_audioExplode;

  void Init(int maxChild, int damage);  // so many segments on both sides together

 private:
  Collider* Raise(Object* arm, float x, int damage);
  Task ISpreadOut(int pairs, int damage);
};
