/*
 * Counts down the timed offers of the home screen and shows or hides their buttons. As the
 * component starts, each offer checks the store, the save data or the remote values, then a task
 * rewrites its label until the time is up. Events of MainController restart the spin, skin pack
 * and chest timers, whose slots allow the running task to be replaced.
 */
#include "home/home_timers.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "core/save/data_key.h"
#include "meta/rewards/countdown.h"

COMPONENT(HomeTimers, Component) {
  FIELDS(m_textTimeLuckySpin, m_buttonEventStore, m_textEventStore, m_buttonEventRamadan, m_buttonEventRamadanProcess,
         m_buttonEventRamadanText, m_buttonSkinPack, m_buttonSkinPackLabel, m_textChest, m_notiChest);
}

namespace {

constexpr double kHour = 3600, kDay = 24 * kHour;
constexpr Countdown kLuckySpin{DataKey::LUCKY_SPIN_START_TIME, DataKey::LUCKY_SPIN_COUNTDOWN_TIME, 12 * kHour};
constexpr Countdown kEventStore{DataKey::EVENT_STORE_START_TIME, DataKey::EVENT_STORE_COUNTDOWN_TIME, 30 * kDay};
constexpr Countdown kRamadan{DataKey::RAMADAN_BUTTON_START_TIME, DataKey::RAMADAN_BUTTON_COUNTDOWN_TIME, 14 * kDay};
constexpr Countdown kChest{DataKey::CHEST_START_TIME, DataKey::CHEST_COUNTDOWN_TIME, 300};

constexpr float kRamadanStars = 30;

std::string Clock(long long seconds) {
  return TimeExtension::FormatTime(FormatTimeType::HouMinSec, static_cast<int>(seconds));
}

// Off for good once the end flag is 1. Otherwise the first entry must read as a number and the
// fake map level must be above it: with "10" in front, level 10 is too early and 11 shows the
// event.
bool RamadanRuns() {
  if (Store::GetInt(DataKey::RAMADAN_BUTTON_END) == 1 || RemoteConfig::levelsShowRamadan.empty()) return false;
  auto first = ParseInt(Trim(RemoteConfig::levelsShowRamadan.front()));
  return first && ConfigLoader::instance->fakeMapLevel() > *first;
}

bool RamadanChestLeft() {
  auto& claimed = MainModel::ramadanRewardChestClaimed;
  return std::ranges::any_of(std::array{"0", "1", "2", "3"},
                             [&](const char* chest) { return std::ranges::find(claimed, chest) == claimed.end(); });
}

}  // namespace

void HomeTimers::Created() {
  MainController::updateSpinEvent.Listen(this, &HomeTimers::OnUpdateSpin);
  MainController::claimChestEvent.Listen(this, &HomeTimers::OnClaimChest);
  MainController::closePopupEvent.Listen(this, [this](PopupType popup) {
    if (popup == PopupType::SkinPack) ShowSkinPack();
  });
}

void HomeTimers::Started() {
  // Comes before ShowSkinPack, which reads from the same save data whether the offer runs.
  if (MainModel::skinBundleSaveData.CanResetShowTime()) MainModel::skinBundleSaveData.InitSkinBundle();
  ShowEventStore();
  ShowSkinPack();
  ShowRamadan();
  m_chestTimer.Run(this, ICountChest(), Until::Destroyed);
}

// --- Lucky spin ---

void HomeTimers::OnUpdateSpin() {
  // Stopped in both cases: with a spin in hand, a countdown left running would write its time over
  // "SPIN".
  m_luckyTimer.Stop();
  if (MainModel::spinQuatity > 0) {
    m_textTimeLuckySpin->text = "SPIN";
    return;
  }
  auto show = [this](int seconds) { m_textTimeLuckySpin->text = Clock(seconds); };
  auto grant = [] {
    MainController::UpdateSpin(1);
    // Drops the countdown that has run out, so that the next wait doesn't start from it.
    kLuckySpin.Forget();
  };
  m_luckyTimer.Run(this, ICountDown(kLuckySpin, show, grant), Until::Destroyed);
}

// --- Event store ---

void HomeTimers::ShowEventStore() {
  // A countdown that has begun runs on even when the remote values no longer name an event.
  if (RemoteConfig::runningEvent.empty() && !Store::Has(DataKey::EVENT_STORE_START_TIME)) return;
  m_buttonEventStore->SetActive(true);
  auto show = [this](int seconds) { m_textEventStore->text = DaysOrClock(seconds); };
  auto close = [this] {
    m_buttonEventStore->SetActive(false);
    kEventStore.Forget();
    Store::Delete(DataKey::RUNNING_EVENT_CURRENCY);
    MainModel::eventCurrency = 0;  // else the next save brings it back
  };
  Run(ICountDown(kEventStore, show, close), Until::Destroyed);
}

// --- Ramadan ---

void HomeTimers::ShowRamadan() {
  m_buttonEventRamadan->SetActive(RamadanRuns());
  if (!m_buttonEventRamadan->Active()) return;
  m_buttonEventRamadan->Find("noti")->SetActive(RamadanChestLeft());
  // The divisor is a float, so the share keeps its fraction: 12 stars fill 12 / 30 = 0.4 of the
  // bar.
  m_buttonEventRamadanProcess->fill = MainModel::GetTotalRamadanStars() / kRamadanStars;
  auto show = [this](int seconds) { m_buttonEventRamadanText->text = DaysOrClock(seconds); };
  auto end = [this] {
    // RamadanRuns reads this flag, so the button stays away on later visits too.
    Store::SetInt(DataKey::RAMADAN_BUTTON_END, 1);
    m_buttonEventRamadan->SetActive(false);
  };
  Run(ICountDown(kRamadan, show, end), Until::Destroyed);
}

// --- Skin pack ---

void HomeTimers::ShowSkinPack() {
  m_buttonSkinPack->SetActive(MainModel::skinBundleSaveData.ShowSkinBundle());
  m_skinPackTimer.Run(this, ICountSkinPack(), Until::Destroyed);
}

Task HomeTimers::ICountSkinPack() {
  // The offer is checked before each write, so one that doesn't run falls straight through to
  // hiding the button. The time left comes in ticks and is divided down to seconds.
  for (auto& offer = MainModel::skinBundleSaveData; offer.ShowSkinBundle(); co_await RealSeconds(1))
    m_buttonSkinPackLabel->text = Clock(offer.RemainingShowTime() / kTicksPerSecond);
  m_buttonSkinPack->SetActive(false);
}

// --- Chest ---

bool HomeTimers::HasChestReward() { return kChest.Left() < 0; }

void HomeTimers::OnClaimChest() {
  // Forgotten before the task runs again, or the task would find the old countdown and report the
  // chest as ready once more.
  kChest.Forget();
  m_chestTimer.Run(this, ICountChest(), Until::Destroyed);
}

// Only a level begins to fill it.
Task HomeTimers::ICountChest() {
  m_notiChest->SetActive(false);
  if (Store::Has(DataKey::CHEST_START_TIME)) kChest.Begin();  // anew, if the clock was put back
  // Ends at once when no filling has begun, and otherwise when the chest is ready. Both ways lead
  // to the label "Chest", and only the notice after it tells them apart.
  for (; Store::Has(DataKey::CHEST_START_TIME) && !HasChestReward(); co_await Seconds(1))
    m_textChest->text = TimeExtension::FormatTime(FormatTimeType::MinSec, static_cast<int>(kChest.Left()));
  m_textChest->text = "Chest";
  m_notiChest->SetActive(HasChestReward());
}
