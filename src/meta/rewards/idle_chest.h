#pragma once
// The chests that fill one after another with the clock, also while the game is closed.
#include "meta/rewards/countdown.h"

enum class IdleRewardType { Coin, Heart, Skin, GoldPotion };

struct IdleChestReward {
  IdleRewardType rewardType = IdleRewardType::Coin;
  int value = 0;  // for a skin: the coins for who has them all
  bool needAdsToClaim = false;
  RECORD(rewardType, value, needAdsToClaim)
};

struct IdleChestGift {
  explicit IdleChestGift(const IdleChestReward& reward) : type(reward.rewardType), value(reward.value) {}
  IdleRewardType type;
  int value;
  std::string skin;
};

// A chest of the chain: its time to fill and what it holds.
class IdleChest {
 public:
  IdleChest() = default;
  IdleChest(const std::vector<int>& seconds, const std::vector<IdleChestReward>& rewards);  // the one that has its turn

  int Index() const { return m_index; }
  bool IsLast() const { return m_last; }
  bool NeedsAds() const { return m_reward.needAdsToClaim; }

  Countdown Filling() const;
  static Countdown LastWindow();  // the last one waits so long for its player
  bool Ready() const { return Filling().Left() <= 0; }

  std::optional<IdleChestGift> Claim() const;  // pays, and the next one has its turn; none when it isn't ready any more

  static void EndChain();    // now it rests for twelve hours
  static bool ChainRests();  // a new chain begins with the question after them

 private:
  int m_index = 0, m_seconds = 0;
  bool m_last = false;
  IdleChestReward m_reward;
};
