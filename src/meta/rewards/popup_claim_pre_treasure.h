#pragma once
#include "core/config/config_assets.h"
#include "core/popups/popup_base.h"

// A chest from one level meets its key from another. A tap opens it; its rewards come out and are paid, at the latest
// when the popup ends.
class PopupClaimPreTreasure : public PopupBase {
 public:
  Ref<FigureView> m_chestSpine;
  Ref<Object> m_chestCenter;  // where the key goes
  Ref<ImageView> m_keyImage;
  std::vector<Image> m_keySprites;  // by the chest's level, from 1
  Ref<TextView> m_heartText;
  Ref<Object> m_tabText;  // says that it wants a tap
  Ref<ImageView> m_avatar;
  Ref<Object> m_rewardContainer;  // lines up the holders
  TemplateAsset m_rewardItem, m_rewardHolder;

  void Started() override;
  void Destroyed() override { ClaimAllRewards(); }
  void AppQuit() override { ClaimAllRewards(); }
  void OpenChest();

 protected:
  PopupType Type() const override { return PopupType::ClaimPreTreasure; }

 private:
  void Show(const PreTreasure& treasure);
  Task IOpenChest();
  Task ShowReward();
  Object* MakeReward(const PreTreasureReward& reward);
  Task IPopOut(Ref<Object> item, Ref<Object> holder, int index);
  void ShowAllValueText();
  void ClaimAllRewards();

  std::vector<PreTreasureReward> m_rewards;  // not yet paid
  std::vector<Ref<Object>> m_rewardItems;
  bool m_ready = false;
  Tween m_vibrateTweener;
};
