#pragma once
#include "core/config/config_assets.h"

struct Reward {
  RewardType type = RewardType::Coin;
  int value = 1;
  std::string skin;  // the one given, for that type
};

enum class SkinGift { Quiet, Presented };  // presented: the home screen shows it

void PayReward(const Reward& reward, SkinGift skinGift = SkinGift::Quiet);
