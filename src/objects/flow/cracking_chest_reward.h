#pragma once
#include "engine/engine.h"

enum class CrackingChestRewardType { Coin, Heart, HealPotionMini, HealPotionLarge };

// What a crate may throw out.
struct CrackingChestReward {
  CrackingChestRewardType rewardType = CrackingChestRewardType::Coin;
  int value = 0;      // how many
  int spawnRate = 0;  // percent; 0 still pays once in a hundred
  RECORD(rewardType, value, spawnRate)

  int Roll() const { return value > 0 && Random::Between(0, 100) <= spawnRate ? value : 0; }
};
