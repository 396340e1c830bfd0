/*
 * Leads a chest from waiting or ready through opening to opened, and this state alone decides what
 * a tap does. The owner calls Init with the progress and learns through openedEvent that the
 * reward has been paid.
 */
#include "meta/rewards/progress_chest.h"

#include "core/config/config_loader.h"
#include "meta/rewards/reward.h"

COMPONENT(ProgressChest, Component) {
  FIELDS(m_rewardType, m_value, m_skin, m_condition, m_spine, m_light, m_rewardPreview, m_previewIcon,
         m_previewValueText);
  METHODS(OnClick);
}

void ProgressChest::Init(bool opened, int progress) {
  // Opened wins over the progress; else, with a condition of 10, a progress of 10 is ready and 9
  // still waits.
  Enter(opened ? State::Opened : progress >= m_condition ? State::Ready : State::Waiting);
  UpdateRewardPreview();
}

void ProgressChest::Enter(State state) {
  m_state = state;
  m_light->SetActive(state == State::Ready);
  m_spine->Play(state == State::Opened ? "opened" : state == State::Ready ? "ready" : "idle", true);
}

void ProgressChest::UpdateRewardPreview() {
  const auto& configs = *ConfigLoader::instance;
  const bool isSkin = m_rewardType == RewardType::Skin;
  if (isSkin)
    m_previewIcon->image = configs.config.GetPlayerAvatar(m_skin, PlayMode::Normal, false);
  else
    m_previewIcon->image = Load<Texture>(configs.GetTreasureRewardIcon(m_rewardType));
  m_previewValueText->object->SetActive(!isSkin);
  m_previewValueText->text = std::to_string(m_value);
}

void ProgressChest::OnClick() {
  if (m_state == State::Waiting) ShowRewardPreview();
  if (m_state == State::Ready) OpenChest();
}

void ProgressChest::ShowRewardPreview() {
  KillTweens(m_rewardPreview);
  m_rewardPreview->SetActive(true);
  m_rewardPreview->SetLocalScale(0);
  ScaleTo(m_rewardPreview, 1, 0.5f).Ease(Ease::OutBack);
}

void ProgressChest::OpenChest() {
  // Set before the animation, so that further taps do nothing and the reward is paid once.
  m_state = State::Opening;
  m_spine->Play("open", false).OnComplete([this] { ClaimReward(); });
}

void ProgressChest::ClaimReward() {
  // Comes first, so that listeners to openedEvent find Opened() true.
  Enter(State::Opened);
  PayReward({m_rewardType, m_value, m_skin}, SkinGift::Presented);
  openedEvent();
}
