#pragma once
#include "core/config/config_assets.h"

// A chest beside a bar that fills: it opens with a tap, once the player has got that far. Before, a tap shows what it
// holds.
class ProgressChest : public Component {
 public:
  RewardType m_rewardType = RewardType::Coin;
  int m_value = 1;
  std::string m_skin;  // the one inside, for that type
  int m_condition = 0;
  Ref<FigureView> m_spine;
  Ref<Object> m_light;  // shown while it can be opened
  Ref<Object> m_rewardPreview;
  Ref<ImageView> m_previewIcon;
  Ref<TextView> m_previewValueText;

  Event<> openedEvent;  // the reward is paid

  void Init(bool opened, int progress);
  bool Opened() const { return m_state == State::Opened; }
  void OnClick();
  void HideRewardPreview() { m_rewardPreview->SetActive(false); }

 private:
  enum class State { Waiting, Ready, Opening, Opened };
  void Enter(State state);
  void UpdateRewardPreview();
  void ShowRewardPreview();
  void OpenChest();
  void ClaimReward();

  State m_state = State::Waiting;
};
