#pragma once
// The stick-fight mode's hub: the fighter's hit points.
#include "core/hub.h"

struct STGameModel {
  static constexpr int kFullHp = 200;
  static inline int m_hp = kFullHp;
  static inline bool m_immortal = false;
};

class STGameController {
 public:
  static inline Event<int /*last*/, int /*current*/> updatePlayerHpEvent;

  static void Init() {
    STGameModel::m_hp = STGameModel::kFullHp;
    STGameModel::m_immortal = false;
  }
};
