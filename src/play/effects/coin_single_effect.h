#pragma once
#include "play/effects/game_effect_manager.h"

// A floating "+N" from the pool "single-coin-effect". It goes back by itself.
class CoinSingleEffect : public IPooledItem {
 public:
  void Init(int coins, const Vec3& position, Object* parent, std::function<void()> completeCallback = {});
};

// Somebody caught a coin there: a sparkle and "+N".
void ShowCoinGain(int coins, const Vec3& position, Object* parent);
