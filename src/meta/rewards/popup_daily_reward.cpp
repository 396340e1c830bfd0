/*
 * Gives one gift a day over rounds of seven days, and chests for the days on which the popup was
 * opened. Two stamps in the save keep these apart: one for the claim, one for the opening.
 * InitRewards works out the day from the save and draws the cells, so it runs again after each
 * claim. The chests follow m_processCount and the saved list of opened ones, and a new round
 * begins when all are open.
 */
#include "meta/rewards/popup_daily_reward.h"

#include "core/coroutine_helper.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/premium_skins.h"
#include "core/remote/remote_config.h"
#include "core/save/data_key.h"
#include "meta/rewards/day_stamp.h"
#include "meta/rewards/reward.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupDailyReward, PopupBase) {
  FIELDS(m_days, m_buttonClaim, m_buttonClaimX2, m_buttonNothanks, m_textTomorrow, m_processImage, m_chests);
  METHODS(ClaimOnclick, ClaimX2Onclick);
}

namespace {

struct DayGift {
  RewardType type;
  int value;
  int eventCurrency;  // while an event runs
};
constexpr DayGift kGifts[] = {{RewardType::Coin, 500, 5},  {RewardType::GoldPotion, 1, 0}, {RewardType::Coin, 500, 10},
                              {RewardType::Coin, 500, 15}, {RewardType::Heart, 1, 0},      {RewardType::Coin, 500, 20},
                              {RewardType::Coin, 1000, 20}};
constexpr int kLastDay = std::size(kGifts) - 1;
// The save keeps the index of the last claimed day, from 0 to 6; this stands for none.
constexpr int kNothingClaimed = -1;
constexpr int kDaysOfBar = 10, kDaysBetweenChests = 2;
constexpr const char* kNoSkin = "-1";

// The last day gives a heart too. It is the player's at once, and flies in when the coins have landed.
Task DelayClaimDay7() {
  co_await Seconds(1.5f);
  MainController::bonusHeartEvent(1);
}

}  // namespace

bool PopupDailyReward::hasDailyReward() {
  if (Store::GetInt(DataKey::DAILY_REWARD_COUNT, kNothingClaimed) > kLastDay)
    Store::Delete(DataKey::DAILY_REWARD_COUNT);
  // An unreadable stamp counts as claimed today. It has been deleted with that, so the next
  // question finds the gift due.
  return !StampedToday(DataKey::DAILY_REWARD_TIME, true);
}

void PopupDailyReward::Started() {
  MainController::claimX2DailyRewardEvent.Listen(this, &PopupDailyReward::OnClaimX2);
  InitRewards();
  // Opening counts for the chests even if nothing is claimed, but just once a day.
  const bool openedToday = StampedToday(DataKey::DAILY_REWARD_LAST_OPENED, false);
  if (!openedToday) StampToday(DataKey::DAILY_REWARD_LAST_OPENED);
  SetProcessCount(Store::GetInt(DataKey::DAILY_REWARD_PROCESS_COUNT) + (openedToday ? 0 : 1));
  for (int i = 0; i < std::ssize(m_chests); ++i)
    m_chests[i]->openedEvent.Listen(this, [this, i] { OnChestClaimed(i); });
  InitChests();
}

void PopupDailyReward::PointerDown() {
  for (auto& chest : m_chests) chest->HideRewardPreview();
}

// --- The seven days ---

void PopupDailyReward::InitRewards() {
  const bool due = hasDailyReward();
  // The day in question: the next one while a gift is due, otherwise the one claimed last. A
  // stored 2 gives 3 when due, else 2. A stored 6 gives 7 when due, which starts over at 0.
  m_count = Store::GetInt(DataKey::DAILY_REWARD_COUNT, kNothingClaimed) + (due ? 1 : 0);
  if (m_count > kLastDay) {  // a new round
    m_count = 0;
    Store::Delete(DataKey::DAILY_REWARD_COUNT);
  }
  for (int day = 0; day < std::ssize(m_days); ++day) ShowDay(day, due);
  m_buttonClaim->SetActive(due);
  // The hint for tomorrow waits while the offer to double is open.
  m_textTomorrow->SetActive(!due && !m_buttonClaimX2->Active());
}

void PopupDailyReward::ShowDay(int day, bool due) const {
  auto show = [cell = m_days[day].Get()](const char* part, bool shown) {
    // A cell may lack some of the parts.
    if (Object* child = cell->Find(part)) child->SetActive(shown);
  };
  // The current day is checked once it is claimed, but unlike the days before it gets no mask.
  const bool taken = day < m_count || (day == m_count && !due);
  show("mask", day < m_count);
  show("lock", day > m_count);
  show("check", taken);
  show("event-currency", !taken && !RemoteConfig::runningEvent.empty());
}

// Pays the gift of m_count without asking or saving anything. The callers make sure that it is
// due, and a doubled claim runs it a second time, the last day's extra heart included.
void PopupDailyReward::ClaimReward() const {
  const DayGift& gift = kGifts[m_count];
  PayReward({gift.type, gift.value});
  if (gift.eventCurrency > 0 && !RemoteConfig::runningEvent.empty())
    MainController::UpdateEventCurrency(gift.eventCurrency);
  if (m_count < kLastDay) return;
  MainModel::UpdateHeart(1);
  // It isn't one of the popup's own tasks, so the heart needn't wait for the popup to stay open.
  CoroutineHelper::NewCoroutine(DelayClaimDay7());
}

void PopupDailyReward::ClaimOnclick() {
  PlayClick(*this);
  // A second tap stops here, as the first has stamped today.
  if (!hasDailyReward()) return;
  ClaimReward();
  Store::SetInt(DataKey::DAILY_REWARD_COUNT, m_count);
  StampToday(DataKey::DAILY_REWARD_TIME);
  // Shown before InitRewards, which looks at this button to decide on the hint for tomorrow. With
  // the stamp written, InitRewards also leaves m_count on the claimed day, so doubling pays the
  // same gift.
  m_buttonClaimX2->SetActive(true);
  InitRewards();
  Run(DelayClaim());
}

Task PopupDailyReward::DelayClaim() {
  co_await Seconds(2);
  // The way out appears two seconds later, and not at all if the doubled gift was taken meanwhile.
  m_buttonNothanks->SetActive(m_buttonClaimX2->Active());
}

void PopupDailyReward::ClaimX2Onclick() {
  PlayClick(*this);
  TrackingManager::Log("IMPRESSION_WATCH_AD_DAILY_REWARD_X2");
  AdsManager::api->ShowVideoReward("WATCH_AD_DAILY_REWARD_X2", [] { MainController::ClaimX2DailyReward(); });
}

void PopupDailyReward::OnClaimX2() {
  // The visible button stands for the open offer. Once it is hidden, a further event pays nothing.
  if (!m_buttonClaimX2->Active()) return;
  TrackingManager::DailyRewardX2();
  ClaimReward();
  for (Object* button : {m_buttonClaimX2.Get(), m_buttonNothanks.Get()}) button->SetActive(false);
  InitRewards();
}

// --- The chests ---

void PopupDailyReward::SetProcessCount(int days) {
  m_processCount = days;
  Store::SetInt(DataKey::DAILY_REWARD_PROCESS_COUNT, days);
  // Three days fill 0.3 of the bar.
  m_processImage->fill = static_cast<float>(days) / kDaysOfBar;
}

void PopupDailyReward::InitChests() {
  const auto& claimed = MainModel::dailyRewardChestClaimed;
  for (int i = 0; i < std::ssize(m_chests); ++i) {
    ProgressChest& chest = *m_chests[i];
    const bool opened = std::ranges::find(claimed, std::to_string(i)) != claimed.end();
    if (chest.m_rewardType == RewardType::Skin && !opened) ChooseSkin(chest);
    // The first chest opens at 2 days, the second at 4; a fifth would stand at the end of the bar,
    // at 10.
    chest.m_condition = kDaysBetweenChests * (i + 1);
    chest.Init(opened, m_processCount);
  }
}

// It stays the same from visit to visit, unless the player gets it elsewhere.
void PopupDailyReward::ChooseSkin(ProgressChest& chest) {
  chest.m_skin = MainModel::dailyRewardSkinChoosen;
  if (chest.m_skin != kNoSkin && !MainModel::IsSkinUnlock(chest.m_skin)) return;
  // None was chosen yet, or the player owns it by now. With no premium skin left, the chest holds
  // a gold potion instead.
  chest.m_skin = RandomUnownedPremium();
  if (!chest.m_skin.empty()) return MainModel::SetDailyRewardSkin(chest.m_skin);
  chest.m_rewardType = RewardType::GoldPotion;
  chest.m_value = 1;
}

void PopupDailyReward::OnChestClaimed(int index) {
  TrackingManager::ImpressionDailyProgress(index);
  MainModel::UpdateDailyRewardChestClaimed(std::to_string(index));
  // The skin has been given, so the next round draws a new one.
  if (m_chests[index]->m_rewardType == RewardType::Skin) MainModel::SetDailyRewardSkin(kNoSkin);
  if (!std::ranges::all_of(m_chests, [](const auto& chest) { return chest->Opened(); })) return;
  // List, skin and count must be set back before InitChests, which reads them to close the chests
  // for the new round.
  MainModel::ClearDailyRewardChestClaimed();
  MainModel::SetDailyRewardSkin(kNoSkin);
  SetProcessCount(0);
  InitChests();
}
