#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// What a beaten monster pays, as a series of floating texts. It lies inactive on the monster until then.
class CoinEffect : public Component {
 public:
  float timeDelay = 0.2f;  // between two texts
  Sound m_audioCollect;

  void Init(int coins, Object* parent);  // goes on under that parent, and removes itself

 private:
  Task ICoins(int coins, Ref<Object> parent);
};
