// How the player's model stands in the settings store.
#include <variant>

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "core/save/data_key.h"
#include "core/save/player_pref_controller.h"

namespace {

// A saved field: where it is, its key, and what a first start gives it. Lists are joined by ",".
struct SavedField {
  const char* key;
  std::variant<int*, std::string*, MainModel::Texts*> field;
  // Must hold an int for an int field and text for the other two kinds. Loader asks for exactly
  // that alternative, and std::get throws on a mismatch.
  std::variant<int, const char*> first;
};

// Loading and saving both walk this table, so a new row is enough to make a plain field
// persistent. The texts for lists are split like saved ones: "1" gives unlockSkins one entry.
const SavedField kSaved[] = {
    {DataKey::CURRENT_SKIN, &MainModel::m_currentSkin, "1"},
    {DataKey::UNLOCK_SKINS, &MainModel::unlockSkins, "1"},
    {DataKey::SWAPABLE_SKIN, &MainModel::m_swapableSkin, ""},
    {DataKey::LEVEL_START_SWAP_SKIN, &MainModel::m_startSwapSkinLevel, 0},
    {DataKey::GOT_UNIQUE_SKINS, &MainModel::gotUniqueSkins, "-1"},
    {DataKey::USER_HEART, &MainModel::totalHeart, 3},
    {DataKey::USER_COIN, &MainModel::totalCoin, 0},
    {DataKey::USER_STAR, &MainModel::totalStar, 0},
    {DataKey::AVAILABLE_PRE_TREASURE, &MainModel::availablePreTreasureLevel, -1},
    {DataKey::AVAILABLE_PRE_TREASURE_KEY, &MainModel::availablePreTreasureKey, -1},
    {DataKey::SPIN_QUANTITY, &MainModel::spinQuatity, 1},
    {DataKey::KEY_QUANTITY, &MainModel::keyQuantity, 0},
    {DataKey::USER_ADS_TOKEN, &MainModel::totalAdsToken, 0},
    {DataKey::INTRO_WORLD_TARGET, &MainModel::introWorldTarget, "-1"},
    {DataKey::SPIN_COUNTER, &MainModel::spinCounter, 0},
    {DataKey::INTERSTITIALS_ADS_WATCHED, &MainModel::interstitialsAdsWatched, 0},
    {DataKey::REWARD_ADS_WATCHED, &MainModel::rewardAdsWatched, 0},
    {DataKey::DAILY_REWARD_CHEST_OPENED, &MainModel::dailyRewardChestClaimed, "-1"},
    {DataKey::DAILY_REWARD_SKIN_CHOOSEN, &MainModel::dailyRewardSkinChoosen, "-1"},
    {DataKey::RAMADAN_REWARD_CHEST_OPENED, &MainModel::ramadanRewardChestClaimed, "-1"},
    {DataKey::SHOP_COIN_SKINS_GET_ALL_COUNT, &MainModel::shopCoinSkinsGetAllCount, 0},
    {DataKey::SECRET_TREASURE_COUNT, &MainModel::secretTreasurePopupCount, 0},
    {DataKey::RUNNING_EVENT_CURRENCY, &MainModel::eventCurrency, 0},
};

// std::visit picks the overload by the pointer type a row holds, so a new kind of field needs an
// overload both here and in Saver.
struct Loader {
  const SavedField& row;
  std::string Text() const { return Store::GetText(row.key, std::get<const char*>(row.first)); }
  void operator()(int* field) const { *field = Store::GetInt(row.key, std::get<int>(row.first)); }
  void operator()(std::string* field) const { *field = Text(); }
  // The saved text "1,5,7" becomes three entries.
  void operator()(MainModel::Texts* field) const { *field = Split(Text(), ','); }
};

struct Saver {
  const SavedField& row;
  void operator()(const int* field) const { Store::SetInt(row.key, *field); }
  void operator()(const std::string* field) const { Store::SetText(row.key, *field); }
  // The reverse of Loader's split. An entry must not contain a comma itself, or it would come back
  // as two.
  void operator()(const MainModel::Texts* field) const { Store::SetText(row.key, Join(*field, ",")); }
};

}  // namespace

// A store configuration that can't be parsed is replaced by a default one, so the player's own
// data is loaded in either case.
void MainModel::LoadConfig(const std::string& store) {
  storeConfig = ParseRecord<StoreConfig>(store, "the store configuration").value_or(StoreConfig());
  // Has to be set before SaveAllInfo below, which returns at once without it. That save also puts
  // the first-start values into the store for keys that were missing.
  configLoaded = true;
  LoadUserInfo();
  SaveAllInfo();
}

// Reads the table first, then the records that have a text format or a loader of their own.
void MainModel::LoadUserInfo() {
  for (auto& row : kSaved) std::visit(Loader{row}, row.field);
  PlayerPrefController::LoadPremiumPoints();
  preTreasureClaimed = ConfigLoader::instance->LoadPreTreasureClaimed();
  // The fallback is the present state written as text, so a missing key goes through the same
  // parsing as a saved one.
  skinUnlockData = CompleteLevelSkinUnlockData(Store::GetText(DataKey::SKIN_UNLOCK_DATA, skinUnlockData.ToString()));
  skinUnlockData.CheckSkinUnlocked();
  if (std::string text = Store::GetText(DataKey::SKIN_BUNDLE_SAVE_DATE); !text.empty())
    skinBundleSaveData = SkinBundleSaveData(text);
  LoadDailyChallengeData();
}

// Writes the table, then the records with their own format. premiumPoints and preTreasureClaimed
// are loaded by LoadUserInfo but aren't written here, so changing them and calling this doesn't
// keep them.
void MainModel::SaveAllInfo() {
  if (!configLoaded) return;  // what the model holds before it was read must not go over the save
  for (auto& row : kSaved) std::visit(Saver{row}, row.field);
  Store::SetText(DataKey::CURRENT_SKIN, currentSkin());
  Store::SetText(DataKey::SKIN_UNLOCK_DATA, skinUnlockData.ToString());
  Store::SetText(DataKey::SKIN_BUNDLE_SAVE_DATE, skinBundleSaveData.ToString());
  SaveDailyChallengeData();
  // One flush after all the writes, rather than one for each key.
  Store::Flush();
}

// With no saved text the challenge in memory stays as it is. A readable text replaces it, and a
// damaged one is logged and leaves no challenge, so that InitDailyChallengeInfo can begin a new
// one.
void MainModel::LoadDailyChallengeData() {
  std::string text = Store::GetText(DataKey::DAILY_CHALLENGE_DATA);
  if (text.empty()) return;
  try {
    dailyChallengeInfo.emplace(text);
  } catch (const BadData& bad) {
    LogWarning("{}", bad.what());
    dailyChallengeInfo.reset();
  }
}

// An ended or absent challenge writes nothing and erases nothing: the store keeps the last text
// until a new challenge overwrites it.
void MainModel::SaveDailyChallengeData() {
  if (dailyChallengeInfo && !dailyChallengeInfo->DailyChallengeEnded())
    Store::SetText(DataKey::DAILY_CHALLENGE_DATA, dailyChallengeInfo->ToString());
}
