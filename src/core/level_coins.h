#pragma once
#include "core/main_model.h"

constexpr int kCoinsPerUnit = 5;

// What the coins taken in a level are worth in the wallet.
inline int LevelCoinWorth(int levelCoin) {
  float bonus = MainModel::hasBonusLevelCoin ? 1.3f : 1.0f;
  return static_cast<int>(static_cast<float>(levelCoin * kCoinsPerUnit) * bonus);
}
