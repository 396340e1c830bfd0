#pragma once
#include "meta/rewards/idle_chest.h"

// The chest on the level's display, see IdleChest. It shows the time left, opens with a tap, for some chests after a
// video, and makes room for the next one. The last one waits for an hour only; after it the chain rests.
class IdleChestManager : public Component {
 public:
  std::vector<int> m_chestConditions;          // seconds that each chest takes to fill
  std::vector<IdleChestReward> m_chestReward;  // one for each
  Ref<FigureView> m_chestSpine, m_skinRewardSpine;
  Ref<TextView> m_timerText;
  Ref<Button> m_button;
  Ref<Object> m_iconAds;
  Ref<Object> m_avatar;              // where rewards fly to
  Ref<Object> m_coinHeartDisplay;    // the won amount
  std::vector<Image> m_rewardIcons;  // hearts, coins
  Ref<Object> m_itemGoldPotion;
  Ref<Object> m_coinCompleteHolder;  // the middle, for MoveChestToCenter
  Ease m_moveChestEase = Ease::Linear;

  bool Claiming() const { return m_claiming; }  // from the tap until the chest has gone

  void OnChestClick();
  void HideChestComplete();  // called by the hiding clips
  void MoveChestToCenter();  // to open there, large

  void Created() override;
  void Enabled() override;

 private:
  void ShowChest();
  void HideChest();
  void PlaySide(const std::string& clip);
  Task IScheduleChest();
  Task IOpenChest(IdleChestGift gift);
  void Present(const IdleChestGift& gift);
  void ShowCoinHeartDisplay(int value, int iconIndex);
  void FlyGoldPotion();
  void ShowSkinReward(const std::string& skin);

  IdleChest m_chest;
  TaskSlot m_counting;
  bool m_claiming = false, m_inCutscene = false;
};
