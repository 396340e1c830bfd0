#pragma once
#include "engine/engine.h"

class CoinSingleEffect;

// A treasure chest. Only what is tagged "weapon" opens it.
class ObjectChest : public Component {
 public:
  int coins = 100;
  float timeDelay = 0.2f;              // between two labels
  Ref<CoinSingleEffect> m_coinEffect;  // lies inactive where the labels appear
  Ref<FigureView> m_spine;
  Sound m_audioOpen, m_audioCollect;

  void AreaEntered(Collider* other) override;

 private:
  Task IShowCoins();
  bool m_opened = false;
};
