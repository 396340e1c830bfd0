/*
 * Holds the saved form and the rules of three features: the daily challenge, the skin bundle and
 * the star ladder. Each is one text of pieces joined by ";", and the order in ToString must match
 * the order its constructor reads. An unreadable daily challenge throws, while the other two log a
 * warning and go on with defaults. Time limits are worked out on each call from a saved start and
 * hours in RemoteConfig, so a changed config moves a running limit too. Skins are given through
 * MainModel.
 */
#include "core/save/saved_records.h"

#include <numeric>

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "core/premium_skins.h"
#include "core/remote/remote_config.h"

namespace {

constexpr Ticks kHour = 3600 * kTicksPerSecond;

// Dates stand in the save as 64 bits: local times in universal time with the top bit set, the earliest date as 0.
constexpr std::uint64_t kLocal = 1ull << 63;

Ticks LocalOffset() {  // whole minutes: the clock goes on between its two readings
  constexpr Ticks kMinute = 60 * kTicksPerSecond;
  return (WallClock::Local() - WallClock::Utc() + kMinute / 2) / kMinute * kMinute;
}

// The top bit makes a stored date a negative number in the text. A start of 0 stays plain 0, so
// "not started yet" survives saving and loading.
std::string DateText(Ticks local) {
  return ToText(static_cast<long long>(local == 0 ? 0 : kLocal | static_cast<std::uint64_t>(local - LocalOffset())));
}

Ticks DateFrom(long long stored) {
  auto bits = static_cast<std::uint64_t>(stored);
  // Without the top bit the number is taken as it stands, which is how 0 comes back as 0. With it,
  // the offset in force at loading is added, not the one at saving.
  return bits & kLocal ? static_cast<Ticks>(bits & ~kLocal) + LocalOffset() : stored;
}

// What begins days ahead comes from a clock that was put back since. It would last for all that time.
bool BeginsInFuture(Ticks start) { return start > WallClock::Local() + 24 * kHour; }

// The pieces of a record's text; missing ones are "".
std::vector<std::string> Pieces(const std::string& text, std::size_t count) {
  auto pieces = Split(text, ';');
  // Only pads, never cuts: "5" with a count of 3 becomes "5", "", "". Callers can then index up to
  // the count without checking.
  pieces.resize(std::max(pieces.size(), count));
  return pieces;
}

}  // namespace

// --- The daily challenge ---

DailyChallengeInfo::DailyChallengeInfo(int world) : m_currentWorld(world), m_startTime(WallClock::Local()) {}

DailyChallengeInfo::DailyChallengeInfo(const std::string& saveData) {
  auto pieces = Pieces(saveData, 5);
  auto world = ParseInt(pieces[0]), level = ParseInt(pieces[1]), state = ParseInt(pieces[2]);
  auto start = ParseLong(pieces[3]);
  // The level may equal the size of the star list, 12, because ProgressLevel leaves that value
  // after the last level. All four numbers are checked before a member is set from them.
  bool sound = world && level && state && start && *world >= 0 && *level >= 0 && *level <= std::ssize(m_starList) &&
               *state >= 0 && *state <= static_cast<int>(EventState::Completed);
  if (!sound) throw BadData("a daily challenge can't be read from \"" + saveData + "\"");
  m_currentWorld = *world;
  m_currentLevel = *level;
  m_eventState = static_cast<EventState>(*state);
  m_startTime = DateFrom(*start);
  auto stars = Split(pieces[4], ',');
  // Brings the list to exactly 12 entries. A longer one would make the transform write past the
  // end of m_starList; missing or unreadable stars count 0.
  stars.resize(m_starList.size());
  std::ranges::transform(stars, m_starList.begin(), [](auto& text) { return ParseInt(text).value_or(0); });
}

std::string DailyChallengeInfo::ToString() const {
  return fmt::format("{};{};{};{};{}", m_currentWorld, m_currentLevel, static_cast<int>(m_eventState),
                     DateText(m_startTime), fmt::join(m_starList, ","));
}

Ticks DailyChallengeInfo::EndTime() const { return m_startTime + RemoteConfig::dailyChallengeConfig.time * kHour; }
Ticks DailyChallengeInfo::RemainingTime() const { return EndTime() - WallClock::Local(); }

bool DailyChallengeInfo::DailyChallengeEnded() const { return RemainingTime() <= 0 || BeginsInFuture(m_startTime); }

std::string DailyChallengeInfo::TimeString() const {
  // Checked first, so the seconds below are never negative. 3725 seconds left give "1:2:5",
  // without leading zeros.
  if (DailyChallengeEnded()) return "Finished";
  auto seconds = RemainingTime() / kTicksPerSecond;
  return fmt::format("{}:{}:{}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}

int DailyChallengeInfo::TotalStars() const { return std::accumulate(m_starList.begin(), m_starList.end(), 0); }

void DailyChallengeInfo::UpdateStarCollected(int level, int starCount) {
  if (level < 0 || level >= std::ssize(m_starList)) return;  // its world may have more levels
  int& stars = m_starList[level];
  // Keeps the better result within 0 to 3: with 2 stored, 5 becomes 3 and 1 changes nothing.
  if (starCount >= stars) stars = std::clamp(starCount, 0, 3);
}

void DailyChallengeInfo::ProgressLevel() {
  int levels = std::ssize(m_starList);
  // Compared before the level moves on: finishing level 11 sets Reward and leaves the level at 12.
  // Further calls keep it at 12 and don't touch the state.
  if (m_currentLevel == levels - 1) m_eventState = EventState::Reward;
  m_currentLevel = std::clamp(m_currentLevel + 1, 0, levels);
}

// Doesn't ask whether a reward is due, so the caller must check RewardAvailable. The state becomes
// Completed and is saved even when no skin was left to give.
std::string DailyChallengeInfo::CollectReward() {
  m_eventState = EventState::Completed;
  std::string skin = RandomUnownedPremium();
  if (!skin.empty()) MainModel::BuySkin(skin);
  MainModel::SaveAllInfo();
  return skin;
}

// --- The skin bundle ---

SkinBundleSaveData::SkinBundleSaveData(const std::string& saveDataStr) {
  // Each piece is read by itself: a damaged one keeps its default value, and the others still
  // load.
  auto pieces = Pieces(saveDataStr, 3);
  if (auto count = ParseInt(pieces[0]))
    adWatchCount = *count;
  else
    LogWarning("SKIN BUNDLE SAVE DATA >>> cannot parse watch count");
  if (auto time = ParseLong(pieces[1]))
    startShowTime = DateFrom(*time);
  else
    LogWarning("SKIN BUNDLE SAVE DATA >>> cannot parse time binary to long");
  std::string flag = ToLower(pieces[2]);
  if (flag == "true" || flag == "false")
    completed = flag == "true";
  else
    LogWarning("SKIN BUNDLE SAVE DATA >>> cannot parse boolean");
}

std::string SkinBundleSaveData::ToString() const {
  return fmt::format("{};{};{}", adWatchCount, DateText(startShowTime), completed ? "True" : "False");
}

Ticks SkinBundleSaveData::ShowTimeEnd() const {
  return startShowTime + RemoteConfig::skinBundleConfig.timeShow * kHour;
}
Ticks SkinBundleSaveData::HideTimeEnd() const {
  return ShowTimeEnd() + RemoteConfig::skinBundleConfig.timeHide * kHour;
}

bool SkinBundleSaveData::CanAutoShowPopup() const {
  // With a limit of 2, popups may open at counts 0 and 1. The count starts anew with each run of
  // the program.
  return ShowSkinBundle() && RemoteConfig::skinBundleConfig.maxShowPerSession > autoPopupCount;
}

bool SkinBundleSaveData::CanResetShowTime() const {
  // A new round waits until the hiding time is over and is held back once this run has shown its
  // popup. A fresh record starts at 0, so its hiding time is long past and only the level decides.
  return !completed && autoPopupCount <= 0 && (WallClock::Local() > HideTimeEnd() || BeginsInFuture(startShowTime)) &&
         ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::skinBundleConfig.firstTimeShowAtLevel;
}

void SkinBundleSaveData::OnWatchSkinBundleAd() {
  // InitSkinBundle doesn't reset this count, so ads watched in one round still count in the next.
  ++adWatchCount;
  completed = adWatchCount >= RemoteConfig::skinBundleConfig.adCount;
}

// --- The star ladder ---

CompleteLevelSkinUnlockData::CompleteLevelSkinUnlockData(const std::string& strData) {
  auto pieces = Pieces(strData, 2);
  auto number = [](const std::string& piece) {
    auto value = ParseInt(Trim(piece));
    if (!value) LogWarning("cannot parse value \"{}\" to int", piece);
    return value.value_or(0);
  };
  currentSkinUnlockId = number(pieces[0]);
  currentStarCollectedCount = number(pieces[1]);
  // Settles a skin whose stars were already complete when the text was saved. It reads the ladder,
  // so ConfigLoader::instance must exist before this object is built from text.
  ProgressUnlockSkin();
}

std::string CompleteLevelSkinUnlockData::ToString() const {
  return fmt::format("{};{}", currentSkinUnlockId, currentStarCollectedCount);
}

void CompleteLevelSkinUnlockData::UpdateStarCollected(int starCount) {
  if (RemoteConfig::popupCompleteLevelConfig.showCompleteLevel == 0) return;
  ProgressUnlockSkin();  // the last skin may have come without its popup
  auto* entry = ConfigLoader::instance->unlockSkinConfig.GetUnlockData(currentSkinUnlockId);
  if (!entry) return;
  // If a skin costs 10 stars, 8 collected plus 5 new make 13 and the skin is given. The id and the
  // 13 stay as they are until ProgressUnlockSkin takes off the 10 and carries 3 over.
  currentStarCollectedCount += starCount;
  if (currentStarCollectedCount < entry->m_starUnlockCount) return;
  MainModel::BuySkin(entry->m_skinName);
  MainModel::SetCurrentSkin(entry->m_skinName);
}

// Moves at most one step per call. It gives no skin itself; it only pays for the current one and
// picks the next.
void CompleteLevelSkinUnlockData::ProgressUnlockSkin() {
  if (currentSkinUnlockId < 0) return;
  auto* entry = ConfigLoader::instance->unlockSkinConfig.GetUnlockData(currentSkinUnlockId);
  if (!entry) {  // a ladder that has become shorter
    currentSkinUnlockId = -1;
    return;
  }
  if (currentStarCollectedCount < entry->m_starUnlockCount) return;
  currentStarCollectedCount -= entry->m_starUnlockCount;
  CheckSkinUnlocked();
}

void CompleteLevelSkinUnlockData::CheckSkinUnlocked() {
  if (currentSkinUnlockId < 0) return;
  auto* next = ConfigLoader::instance->unlockSkinConfig.GetNextAvailableData(currentSkinUnlockId - 1);
  // Once this is -1, both this method and ProgressUnlockSkin return at once, and the ladder stays
  // finished.
  currentSkinUnlockId = next ? next->m_id : -1;
}
