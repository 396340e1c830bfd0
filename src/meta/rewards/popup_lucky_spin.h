#pragma once
#include "core/popups/popup_base.h"
#include "core/sound_manager.h"

struct Reward;
struct WheelSegment;

// The wheel of eight rewards. A spin is free now and then, else it costs a video, or coins where that is allowed. Most
// rewards can be taken once more for a video.
class PopupLuckySpin : public PopupBase {
 public:
  Ref<Object> m_spin;                         // the wheel
  Ref<Object> m_buttonSpin, m_buttonSpinAds;  // free, and for a video
  Ref<Button> m_buttonSpinGold;               // for coins; its child "icon"
  Ref<Object> m_buttonX2Reward, m_buttonGot, m_buttonNoThanks, m_buttonBack;
  Ref<TextView> m_textSpinCount, m_textPriceSpinGold, m_textCoin, m_textHeart;
  Ref<Rect> m_arrow;
  std::vector<Ref<Rect>> m_rewards;  // on the wheel, one for each segment; their names are the rewards' ids
  Ref<Object> m_result;              // the icons by name, and "skin/icon-skin"
  Ref<TextView> m_textResult;
  Ref<Object> m_effectHitReward;
  Ref<ImageView> m_avatar;
  Sound m_audioStart, m_audioWin;

  void Started() override;

  // --- Buttons ---
  void SpinOnclick();
  void SpinAdsOnclick();
  void SpinGoldOnclick();
  void X2RewardOnclick();
  void GotOnclick();

 protected:
  PopupType Type() const override { return PopupType::LuckySpin; }

 private:
  void RefreshLuckySpin();
  void ShowTotals();
  void HideButtons();
  void ActiveButtonSpin();
  void UpdateButtonSpinGold(bool active);

  void Spin();
  void SpinComplete();
  const WheelSegment* SegmentBelowArrow() const;
  void ShowResult(const WheelSegment& segment);
  void GiveSkin(const std::string& skin);
  void Pay(const Reward& reward);
  void HideResult();
  Task IShowEffect();
  Task IUpdateTotals();

  int m_priceBuySpin = 0;
  bool m_spining = false;
  const WheelSegment* m_reward = nullptr;  // the last one won
  HeldSound m_soundSpin;
  TaskSlot m_effect, m_totals;
};
