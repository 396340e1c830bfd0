/*
 * Finds out from the save which chest has its turn, pays it and moves the chain on. An IdleChest
 * reads the stored index once, on construction, so after a claim a new one has to be made for the
 * next chest. The times live in the save under the keys of two Countdowns. A stored end of the
 * chain makes it rest until ChainRests clears all of these keys.
 */
#include "meta/rewards/idle_chest.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/premium_skins.h"
#include "core/save/data_key.h"

namespace {

// Premium skins come first, then the store's coin skins in their order. Empty when the player has
// them all.
std::string NextSkin() {
  std::string skin = FirstUnownedPremium();
  for (const auto& row : MainModel::storeConfig.coin_skins)
    if (skin.empty() && !MainModel::IsSkinUnlock(row.skin)) skin = row.skin;
  return skin;
}

IdleChestGift Pay(const IdleChestReward& reward) {
  IdleChestGift gift(reward);
  if (gift.type == IdleRewardType::Skin) gift.skin = NextSkin();
  if (gift.type == IdleRewardType::Skin && gift.skin.empty()) gift.type = IdleRewardType::Coin;
  switch (gift.type) {
    case IdleRewardType::Coin:
      MainModel::UpdateTotalCoin(gift.value);
      break;
    case IdleRewardType::Heart:
      MainModel::UpdateHeart(gift.value);
      break;
    case IdleRewardType::Skin:
      MainController::BuyCoinSkin(0, gift.skin);
      break;
    case IdleRewardType::GoldPotion:
      GameController::BonusGoldPotion(gift.value);
  }
  return gift;
}

}  // namespace

IdleChest::IdleChest(const std::vector<int>& seconds, const std::vector<IdleChestReward>& rewards) {
  // The shorter list sets the length of the chain. Both need at least one entry, or `at` throws
  // below.
  const int chests = static_cast<int>(std::min(seconds.size(), rewards.size()));
  m_index = Store::GetInt(DataKey::IDLE_CHEST_INDEX);
  if (m_index < 0 || m_index >= chests) m_index = 0;  // the chain was longer once
  m_seconds = seconds.at(m_index);
  m_reward = rewards.at(m_index);
  m_last = m_index + 1 == chests;
}

Countdown IdleChest::Filling() const {
  return {DataKey::CHEST_START_TIME, DataKey::CHEST_COUNTDOWN_TIME, static_cast<double>(m_seconds)};
}

Countdown IdleChest::LastWindow() {
  return {DataKey::LAST_IDLE_CHEST_START_TIME, DataKey::LAST_IDLE_CHEST_COUNTDOWN_TIME, 3600};
}

std::optional<IdleChestGift> IdleChest::Claim() const {
  // Asked again because a video may lie between tap and claim. A second claim of the same chest
  // stops here too: after Forget it has its full time left.
  if (!Ready()) return {};
  const IdleChestGift gift = Pay(m_reward);
  if (gift.type == IdleRewardType::Coin && gift.value == 0) return gift;  // nothing was given: it keeps its turn
  Filling().Forget();
  Store::SetInt(DataKey::IDLE_CHEST_INDEX, m_last ? 0 : m_index + 1);
  if (m_last) EndChain();
  Store::Flush();
  return gift;
}

void IdleChest::EndChain() {
  Store::SetText(DataKey::LAST_TIME_IDLE_CHEST_COMPLETE, ToText(WallClock::UnixSeconds()));
  Store::Flush();
}

bool IdleChest::ChainRests() {
  constexpr double kRest = 12 * 3600;
  if (Store::GetText(DataKey::LAST_TIME_IDLE_CHEST_COMPLETE).empty()) return false;
  auto completed = SavedSeconds(DataKey::LAST_TIME_IDLE_CHEST_COMPLETE);
  // An unreadable end counts as 0, far more than twelve hours ago, and a clock set back gives a
  // negative time. Both end the rest.
  const double since = WallClock::UnixSeconds() - completed.value_or(0);
  if (since >= 0 && since < kRest) return true;
  for (const char* key :
       {DataKey::LAST_TIME_IDLE_CHEST_COMPLETE, DataKey::IDLE_CHEST_INDEX, DataKey::CHEST_START_TIME,
        DataKey::CHEST_COUNTDOWN_TIME, DataKey::LAST_IDLE_CHEST_START_TIME, DataKey::LAST_IDLE_CHEST_COUNTDOWN_TIME})
    Store::Delete(key);
  return false;
}
