#pragma once
#include "core/popups/popup_base.h"
#include "meta/rewards/progress_chest.h"

// A gift for each of seven days, a second time for a video, and chests that open after some days with a visit.
class PopupDailyReward : public PopupBase {
 public:
  std::vector<Ref<Object>> m_days;  // each may have the children "mask", "lock", "check" and "event-currency"
  Ref<Object> m_buttonClaim, m_buttonClaimX2;
  Ref<Object> m_buttonNothanks;  // comes a little after the offer to double
  Ref<Object> m_textTomorrow;    // when nothing is left to take
  Ref<ImageView> m_processImage;
  std::vector<Ref<ProgressChest>> m_chests;

  static bool hasDailyReward();  // one can be claimed today

  void Started() override;
  void PointerDown() override;  // beside the buttons
  void ClaimOnclick();
  void ClaimX2Onclick();

 private:
  PopupType Type() const override { return PopupType::DailyReward; }
  void InitRewards();
  void ShowDay(int day, bool due) const;
  void ClaimReward() const;
  void OnClaimX2();
  Task DelayClaim();

  void SetProcessCount(int days);
  void InitChests();
  static void ChooseSkin(ProgressChest& chest);
  void OnChestClaimed(int index);

  int m_count = 0;  // the day that is today's: 0 to 6
  int m_processCount = 0;
};
