#pragma once
#include "engine/engine.h"

// Ties a boss to a monster it has called, until that is gone. Its picture begins at its object and runs to the right.
class STObjectMagicLine : public Component {
 public:
  float m_spreadOutTime = 1, m_spreadInTime = 0.5f;

  void Init(Object* start, Object* end);

  void Created() override;
  void Frame() override;

 private:
  void OnMonsterDead(Object* monster);
  void SpreadIn();

  Ref<Object> m_start, m_end;
  float m_baseScaleY = 1;
  bool m_ends = false;
  Tween m_tween;
};
