/*
 * Defines the static state the player carries through both scenes, the calls that change it and
 * the questions asked about it. An updater alters its field and then calls SaveAllInfo, which
 * writes the whole set; only the ads token writes just its own key. InitGameInfo replaces the
 * objects of the running level and saves nothing. The questions mostly compare the progress that
 * ConfigLoader reports with thresholds from RemoteConfig, so ConfigLoader::instance has to exist
 * before they are called.
 */
#include "core/main_model.h"

#include <numeric>

#include "core/config/config_loader.h"
#include "core/remote/remote_config.h"
#include "core/save/data_key.h"

StoreConfig MainModel::storeConfig;
MainModel::Texts MainModel::gotUniqueSkins, MainModel::unlockSkins;
std::string MainModel::m_currentSkin = "1", MainModel::m_trySkin, MainModel::freeSkinIngame, MainModel::m_swapableSkin;
std::vector<int> MainModel::soldOutBoosters;
std::string MainModel::dailyRewardSkinChoosen = "-1";
MainModel::Texts MainModel::dailyRewardChestClaimed, MainModel::ramadanRewardChestClaimed, MainModel::introWorldTarget,
    MainModel::preTreasureClaimed;
std::map<std::string, int> MainModel::premiumPoints;
std::vector<int> MainModel::challengeCompletedLevel;
CompleteLevelSkinUnlockData MainModel::skinUnlockData;
std::optional<DailyChallengeInfo> MainModel::dailyChallengeInfo;
SkinBundleSaveData MainModel::skinBundleSaveData;
std::shared_ptr<GameInfo> MainModel::gameInfo;
std::shared_ptr<LevelResult> MainModel::levelResult;
std::shared_ptr<HistoryLevel> MainModel::historyLevel;
std::shared_ptr<LeaderBoardScore> MainModel::leaderboardScore;
std::optional<Vec2> MainModel::redSavePoint, MainModel::blueSavePoint;

namespace {

bool Holds(const MainModel::Texts& list, const std::string& entry) {
  return std::ranges::find(list, entry) != list.end();
}

// An entry that is already in the list returns early, so a repeated claim neither grows the list
// nor costs a save.
void ClaimOnce(MainModel::Texts& claimed, const std::string& entry) {
  if (Holds(claimed, entry)) return;
  claimed.push_back(entry);
  MainModel::SaveAllInfo();
}

void ForgetClaimed(MainModel::Texts& claimed) {
  // The list keeps "-1" as its one entry rather than becoming empty, which is also what a first
  // start gives it in the save table.
  claimed = {"-1"};
  MainModel::SaveAllInfo();
}

// No limit is applied: a negative change spends, and 5 with a change of -8 becomes -3. Callers
// have to check the balance first.
void Add(int& total, int change) {
  total += change;
  MainModel::SaveAllInfo();
}

int Sum(const std::vector<int>& points) { return std::accumulate(points.begin(), points.end(), 0); }

}  // namespace

// Everything from the previous level is replaced by new objects, so a shared_ptr kept from before
// still points to the old level's data. Note that GameInfo takes level before world, while
// HistoryLevel takes world before level.
void MainModel::InitGameInfo(int level, int world, PlayMode playMode) {
  gameInfo = std::make_shared<GameInfo>(keyQuantity, level, world, playMode);
  historyLevel = std::make_shared<HistoryLevel>(world, level);
  leaderboardScore = std::make_shared<LeaderBoardScore>();
  levelResult = std::make_shared<LevelResult>();
  levelResult->isReplay = ConfigLoader::instance->IsReplay(world, level);
  levelResult->playMode = playMode;
  // Without this, a new level would start with the save points reached in the last one.
  redSavePoint = blueSavePoint = std::nullopt;
}

// --- Updaters ---

void MainModel::SetCurrentSkin(const std::string& skin) {
  m_currentSkin = skin;
  // currentSkin() prefers m_trySkin while it holds text, so a skin still on trial would hide the
  // one just chosen.
  m_trySkin.clear();
  SaveAllInfo();
}

// Records ownership only: coins and the worn skin are left alone, and the caller sees to them.
void MainModel::BuySkin(const std::string& skin) {
  unlockSkins.push_back(skin);
  SaveAllInfo();
}

void MainModel::UpdateTotalCoin(int coin) { Add(totalCoin, coin); }
void MainModel::UpdateHeart(int heart) { Add(totalHeart, heart); }
void MainModel::UpdateEventCurrency(int value) { Add(eventCurrency, value); }
void MainModel::UpdateKeyTreasure(int count) { Add(keyQuantity, count); }
void MainModel::UpdateSpinCounter(int value) { Add(spinCounter, value); }
// The argument is ignored; one call counts as one watched ad.
void MainModel::UpdateRewardAdsWatched(int) { Add(rewardAdsWatched, 1); }
void MainModel::UpdateInterstitialsAdsWatched() { Add(interstitialsAdsWatched, 1); }

void MainModel::UpdateTotalStar(int star) {
  // This comes before Add because Add saves, and that one save then covers both the unlock
  // progress and the star total.
  skinUnlockData.UpdateStarCollected(star);
  Add(totalStar, star);
}

// Writes and flushes its single key instead of going through SaveAllInfo. The sum builds on the
// loaded value, so call it only after LoadUserInfo.
void MainModel::UpdateTotalAdsToken(int value) {
  totalAdsToken += value;
  Store::SetInt(DataKey::USER_ADS_TOKEN, totalAdsToken);
  Store::Flush();
}

void MainModel::UpdateSpin(int value) {
  // The result stays 0 or 1: a gift on top of an unused spin (1 + 1) is still 1, and using one
  // that isn't there (0 - 1) is still 0.
  spinQuatity = std::clamp(spinQuatity + value, 0, 1);
  SaveAllInfo();
}

void MainModel::UpdateLevelIntroWorldTarget(const std::string& level) {
  if (!Holds(introWorldTarget, level)) introWorldTarget.push_back(level);
  SaveAllInfo();
}

void MainModel::UpdateDailyRewardChestClaimed(const std::string& chestIndex) {
  ClaimOnce(dailyRewardChestClaimed, chestIndex);
}
void MainModel::ClearDailyRewardChestClaimed() { ForgetClaimed(dailyRewardChestClaimed); }
void MainModel::UpdateRamadanRewardChestClaimed(const std::string& chestIndex) {
  ClaimOnce(ramadanRewardChestClaimed, chestIndex);
}
void MainModel::ClearRamadanRewardChestClaimed() { ForgetClaimed(ramadanRewardChestClaimed); }

void MainModel::SetDailyRewardSkin(const std::string& skin) {
  dailyRewardSkinChoosen = skin;
  SaveAllInfo();
}

// --- Questions ---

bool MainModel::IsSkinUnlock(const std::string& skin) { return Holds(unlockSkins, skin); }

// One row that is both affordable and not yet owned is enough. A price equal to the balance
// counts, and an empty catalogue gives false.
bool MainModel::CanBuyCoinSkin() {
  return std::ranges::any_of(storeConfig.coin_skins,
                             [](auto& row) { return row.price <= totalCoin && !IsSkinUnlock(row.skin); });
}

// A row belongs to the moment just after its level: one with level 4 matches when the progress is
// 5, and no longer at 6. The first match wins, and an empty string means there is none.
std::string MainModel::GetUnlockRescueSkin() {
  int reached = ConfigLoader::instance->fakeMapLevel();
  for (auto& row : storeConfig.rescue_skins)
    if (row.level + 1 == reached) return row.skin;
  return "";
}

bool MainModel::CheckForcePlayTutorial() {
  return RemoteConfig::forcePlayBegin && ConfigLoader::instance->fakeMapLevel() == 0;
}

bool MainModel::CanShowLeaderBoard(int level, int world) {
  return ConfigLoader::instance->GetFakeLevelIndex(level, world) > 0;
}

bool MainModel::IsLeaderBoard() { return ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowLeaderBoard; }

// Differs from IsLeaderBoard only at the threshold itself. With a threshold of 5, progress 5 gives
// true there and false here; progress 6 gives true in both.
bool MainModel::CompletedLeaderBoard() {
  return ConfigLoader::instance->fakeMapLevel() > RemoteConfig::levelShowLeaderBoard;
}

// The threshold itself is excluded: with 3, the first interstitial can come at progress 4. The
// placement is looked up only once that holds.
bool MainModel::CanShowInterstitial(const std::string& placement) {
  return RemoteConfig::levelShowInterstitial < ConfigLoader::instance->fakeMapLevel() &&
         RemoteConfig::interPlacementShowConfig.Validate(placement);
}

int MainModel::GetTotalRamadanStars() { return Sum(ConfigLoader::instance->LoadRamadanPoints()); }
int MainModel::GetTotalRedBlueStars() { return Sum(ConfigLoader::instance->LoadRedBluePoints()); }
int MainModel::GetTotalStickFightStars() { return Sum(ConfigLoader::instance->LoadStickPoint()); }
int MainModel::GetTotalPremiumModeStars() { return Sum(ConfigLoader::instance->LoadPremiumModePoint()); }

// False covers several cases: the player hasn't reached levelUnlock, a challenge is still running,
// or no worlds are configured.
bool MainModel::InitDailyChallengeInfo() {
  auto& config = RemoteConfig::dailyChallengeConfig;
  if (ConfigLoader::instance->fakeMapLevel() < config.levelUnlock) return false;
  // The saved challenge has to be read before the next check, or one begun in an earlier run would
  // be replaced while it still lasts.
  LoadDailyChallengeData();
  if (dailyChallengeInfo && !dailyChallengeInfo->DailyChallengeEnded()) return false;
  // PickRandom indexes into the list and needs at least one entry.
  if (config.worlds.empty()) return false;
  dailyChallengeInfo.emplace(PickRandom(config.worlds));
  SaveDailyChallengeData();
  return true;
}
