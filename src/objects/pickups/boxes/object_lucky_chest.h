#pragma once
#include "objects/pickups/boxes/object_lucky_chest_item.h"

// A game of luck: three chests show what is in them, close and are shuffled; the player keeps what the picked one
// holds, or all three for a video. It goes on while play is paused.
class ObjectLuckyChest : public Component {
 public:
  static constexpr int kHeartReward = 2;  // its id; the other two are coins

  Ref<Object> m_gameField;                          // hidden until the ball comes
  std::vector<Ref<ObjectLuckyChestItem>> m_chests;  // in order of their rewards
  std::vector<Ref<Object>> m_finishPos;             // where they stand
  Sound m_soundChestAppear, m_soundCollectCoin, m_soundCollectHeart, m_soundStart, m_soundSwing;

  void OpenChest();  // told by each chest that stands open
  bool Playing() const { return m_playing; }
  int HeartValue() const { return m_rewards[kHeartReward]; }
  const std::vector<Ref<ObjectLuckyChestItem>>& RewardList() const { return m_finalReward; }  // the picked one first

  void Created() override;
  void AreaEntered(Collider* other) override;
  void Destroyed() override;

 private:
  void CompleteLuckyChestMode();
  void LuckyChestShowAll();
  void LuckyChestClaimOne();
  void LuckyChestClaimAll();
  void StartRewarding(const ObjectLuckyChestItem* chest);

  Task IPlay();
  Task IShowChest(int index);
  Task IShuffle();
  Task IRewardAll();

  std::array<int, 3> m_rewards{100, 200, 1};  // coin units and hearts
  std::vector<Ref<ObjectLuckyChestItem>> m_finalReward;
  int m_chestOpened = 0;
  bool m_actived = false;  // for good: there is one game
  bool m_playing = false;
};
