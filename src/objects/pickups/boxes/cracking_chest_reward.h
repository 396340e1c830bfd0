#pragma once
#include <functional>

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

// Throws out of a crate what its rows draw, upwards and by chance to a side.
using PickupOfReward = std::function<const TemplateAsset&(CrackingChestRewardType)>;
void ThrowRewards(Object* crate, const std::vector<CrackingChestReward>& rewards, const PickupOfReward& pickupOf,
                  Vec2 impulse);
