/*
 * Grants one reward by passing it to the MainController call that fits its type. A skin reward
 * reads the skin field and ignores value; the other types do the reverse.
 */
#include "meta/rewards/reward.h"

#include "core/main_controller.h"

void PayReward(const Reward& reward, SkinGift skinGift) {
  switch (reward.type) {
    case RewardType::Coin:
      return MainController::BonusCoin(reward.value);
    case RewardType::Heart:
      return MainController::BonusHeart(reward.value);
    case RewardType::AdsToken:
      return MainController::BonusAdsToken(reward.value);
    case RewardType::Magnet:
      return MainController::BonusMagnet(reward.value);
    case RewardType::GoldPotion:
      return MainController::BonusGoldPotion(reward.value);
    case RewardType::Skin:
      if (skinGift == SkinGift::Presented) return MainController::BonusSkin(reward.skin);
      // A price of 0 makes the quiet gift an ordinary purchase that costs nothing.
      return MainController::BuyCoinSkin(0, reward.skin);
  }
}
