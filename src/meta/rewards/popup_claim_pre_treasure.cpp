/*
 * Shows a found treasure, opens it on a tap and pays its rewards once. Started copies the rewards
 * into m_rewards, which from then on holds what is owed. IOpenChest plays key, chest and rewards
 * in turn and pays at the end through ClaimAllRewards. Destroyed and AppQuit call that too, so an
 * opening that was cut short, or never begun, still pays.
 */
#include "meta/rewards/popup_claim_pre_treasure.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_model.h"
#include "meta/rewards/reward.h"

COMPONENT(PopupClaimPreTreasure, PopupBase) {
  FIELDS(m_chestSpine, m_chestCenter, m_keyImage, m_keySprites, m_heartText, m_tabText, m_avatar, m_rewardContainer,
         m_rewardItem, m_rewardHolder);
  METHODS(OpenChest);
}

namespace {

constexpr float kOpenChestHeight = -350;  // it makes room for the rewards
constexpr float kSkinScale = 1.5f;        // avatars are small pictures
constexpr float kOutTime = 0.5f, kBetweenRewards = 0.2f;

Image AvatarOf(const std::string& skin) {
  return ConfigLoader::instance->config.GetPlayerAvatar(skin, PlayMode::Normal, false);
}

void MarkClaimed() {
  // The level must be saved before it is set to -1 below.
  ConfigLoader::instance->SavePreTreasureClaimed(MainModel::availablePreTreasureLevel);
  MainModel::preTreasureClaimed = ConfigLoader::instance->LoadPreTreasureClaimed();
  MainModel::availablePreTreasureLevel = MainModel::availablePreTreasureKey = -1;
  MainModel::SaveAllInfo();
}

}  // namespace

void PopupClaimPreTreasure::Started() {
  const PreTreasure* treasure = ConfigLoader::instance->GetTreasure(MainModel::availablePreTreasureLevel);
  // Nothing is owed yet and m_ready is still false, so closing here pays nothing.
  if (!treasure) return Close();
  m_rewards = treasure->rewards;
  Show(*treasure);
  m_vibrateTweener = ShakeRotation(m_chestSpine->object, 2, 5, {.vibrato = 5}).Loops(kEndless);
  m_ready = true;
}

void PopupClaimPreTreasure::Show(const PreTreasure& treasure) {
  GameExtension::SetSkin(m_chestSpine, std::to_string(treasure.chestLevel));
  // Level 1 takes the first sprite. A level without a sprite leaves the key's picture as it is.
  if (treasure.chestLevel >= 1 && treasure.chestLevel <= std::ssize(m_keySprites))
    m_keyImage->image = m_keySprites[treasure.chestLevel - 1];
  m_heartText->text = std::to_string(MainModel::totalHeart);
  m_avatar->image = AvatarOf(MainModel::currentSkin());
}

// --- Opening ---

void PopupClaimPreTreasure::OpenChest() {
  // Just the first tap counts, and none before Started has set up the treasure.
  if (std::exchange(m_ready, false)) Run(IOpenChest());
}

Task PopupClaimPreTreasure::IOpenChest() {
  Object* chest = m_chestSpine->object;
  m_vibrateTweener.Kill();
  // The shaking may have stopped at a slant.
  chest->SetLocalRotation(0);
  m_tabText->SetActive(false);
  m_keyImage->object->SetActive(true);
  co_await MoveTo(m_keyImage->object, Vec2(m_chestCenter->Position()), 0.7f);
  co_await FadeTo(m_keyImage, 0, 0.1f);
  co_await m_chestSpine->Play("hit", false);
  co_await m_chestSpine->Play("open", false);
  m_chestSpine->Play("idle_open", true);
  // Not awaited: the chest rises during the first half second of ShowReward.
  AnchoredYTo(chest, kOpenChestHeight, 0.5f).Ease(Ease::OutBounce);
  co_await ShowReward();
  ClaimAllRewards();
  Close();
}

// --- The rewards ---

Task PopupClaimPreTreasure::ShowReward() {
  const int count = std::ssize(m_rewards);
  for (int i = 0; i < count; ++i) Instantiate(m_rewardHolder.Shared(), m_rewardContainer);
  // By now the chest has finished its move of half a second, so MakeReward places the rewards
  // where it stands, and the holders had time to be lined up.
  co_await Seconds(0.5f);
  const auto holders = m_rewardContainer->Children();
  for (const PreTreasureReward& reward : m_rewards) m_rewardItems.push_back(MakeReward(reward));
  for (int i = 0; i < count; ++i) Run(IPopOut(m_rewardItems[i], holders[i], i));
  // For three rewards 0.2 * 3 + 0.5 = 1.1 seconds. The last one starts after 0.4 and lands at 0.9.
  co_await Seconds(kBetweenRewards * count + kOutTime);
  ShowAllValueText();
  co_await Seconds(2);
}

Object* PopupClaimPreTreasure::MakeReward(const PreTreasureReward& reward) {
  const bool isSkin = reward.rewardType == RewardType::Skin;
  // It waits in the chest at scale 0, unseen, until IPopOut lets it out.
  Object* item = Instantiate(m_rewardItem.Shared(), m_chestSpine->object->Position(), Panel());
  item->SetLocalScale(0);
  item->Find("light")->SetActive(reward.isSpecial);
  auto* icon = item->Find("icon")->Get<ImageView>();
  // For a skin the value is its name, not an amount: 12 means the skin "12".
  icon->image = isSkin ? AvatarOf(std::to_string(reward.value))
                       : Load<Texture>(ConfigLoader::instance->GetTreasureRewardIcon(reward.rewardType));
  icon->ToNativeSize();
  if (isSkin) icon->object->SetLocalScale(kSkinScale);
  auto* value = item->Find("value-text")->Get<TextView>();
  value->text = std::to_string(reward.value);
  value->color.a = 0;
  // A skin's number and an amount of 1 aren't shown. The others stay transparent until
  // ShowAllValueText.
  value->object->SetActive(!isSkin && reward.value > 1);
  return item;
}

Task PopupClaimPreTreasure::IPopOut(Ref<Object> item, Ref<Object> holder, int index) {
  // All rewards run side by side, and this delay by index lets them come out one after another.
  co_await Seconds(kBetweenRewards * index);
  item->SetLocalScale(0.5f);
  ScaleTo(item, 1, kOutTime);
  MoveTo(item, Vec2(holder->Position()), kOutTime);
}

void PopupClaimPreTreasure::ShowAllValueText() {
  for (auto& item : m_rewardItems) FadeTo(item->Find("value-text")->Get<TextView>(), 1, 0.5f);
}

// Saved together: a game that ends before has neither paid nor taken the treasure.
void PopupClaimPreTreasure::ClaimAllRewards() {
  // Reached from up to three places. The first call empties the list, so the later ones stop here
  // and the treasure isn't marked or paid twice.
  if (m_rewards.empty()) return;
  MarkClaimed();
  for (const PreTreasureReward& reward : std::exchange(m_rewards, {}))
    PayReward({reward.rewardType, reward.value, std::to_string(reward.value)});
}
