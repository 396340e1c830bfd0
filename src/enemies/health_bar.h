#pragma once
#include "engine/engine.h"

// The bar over an enemy, seen for a moment after each hit. A paler one lags behind it and shows what the hit took.
class HealthBar {
 public:
  explicit HealthBar(Component* owner) : m_owner(owner) {}
  void Take(Sprite* front);  // its parent is the whole bar, with the paler one as "hp-progress-white"
  void Set(float share);     // an empty one goes when the lag has ended
  void ShowForAWhile();

 private:
  Object* Whole() const { return m_front->object->Parent(); }
  Task IShow();

  Component* const m_owner;
  Ref<Sprite> m_front, m_lagging;
  Tween m_lag;
  TaskSlot m_shown;
};
