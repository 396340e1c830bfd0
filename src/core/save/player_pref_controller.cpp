/*
 * Keeps small player values in the settings store through static calls that build a key from a
 * booster name, an item index, a level number or a skin id. Lists pass through the saved_list
 * functions, while premium points are one text of "key:value" entries joined by ";". Only the
 * premium points have a copy in memory, MainModel::premiumPoints. LoadPremiumPoints must fill it
 * before SavePremiumPoint is used, because saving writes the whole map over the stored text.
 */
#include "core/save/player_pref_controller.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/save/data_key.h"
#include "core/save/saved_list.h"

namespace {
// The enum name itself is the key, so renaming a BoosterType value would lose track of amounts
// already saved.
std::string BoosterKey(BoosterType type) { return std::string(EnumName(type)); }
std::string ItemKey(int index) { return "item" + std::to_string(index); }
std::string ScoreKey(int level) { return "history-highscore-" + std::to_string(level); }
std::string StarKey(int level) { return "history-star-" + std::to_string(level); }
}  // namespace

int PlayerPrefController::GetBoosterAmount(BoosterType boosterType) { return Store::GetInt(BoosterKey(boosterType)); }

// The event comes after the write, so a listener that reads the amount back gets the new one. It
// is raised on every call, also when the amount falls or stays the same.
void PlayerPrefController::SetBoosterAmount(BoosterType boosterType, int value) {
  Store::SetInt(BoosterKey(boosterType), value);
  GameController::onGetBooster();
}

// A negative amount takes boosters away; nothing here stops the sum from going below zero.
void PlayerPrefController::AddBooster(BoosterType boosterType, int amount) {
  SetBoosterAmount(boosterType, GetBoosterAmount(boosterType) + amount);
}

int PlayerPrefController::GetAdsWatched(int index) { return Store::GetInt(ItemKey(index)); }
void PlayerPrefController::SetAdsWatched(int index, int value) { Store::SetInt(ItemKey(index), value); }

std::vector<int> PlayerPrefController::GetSoldOutList() {
  if (MainModel::currentSceneType == SceneType::Game) return {};
  // Without a saved list the answer is {-1}, which is not empty yet matches none of the items 0, 1
  // and 2 that RenewBoosterStore resets.
  if (!Store::Has(DataKey::SOLD_OUT_BOOSTER)) return {-1};
  return LoadNumbers(DataKey::SOLD_OUT_BOOSTER);
}

void PlayerPrefController::SetSoldOutList(const std::vector<int>& items) { SaveList(DataKey::SOLD_OUT_BOOSTER, items); }

void PlayerPrefController::RenewBoosterStore() {
  Store::Delete(DataKey::SOLD_OUT_BOOSTER);
  for (int item : {0, 1, 2}) SetAdsWatched(item, 0);
  Store::Flush();
}

std::pair<int, int> PlayerPrefController::GetHistoryLevel(int level) {
  return {Store::GetInt(ScoreKey(level)), Store::GetInt(StarKey(level))};
}

// Overwrites both values without comparing them, so the caller must pass the better of old and
// new.
void PlayerPrefController::SetHistoryLevel(int level, std::pair<int, int> best) {
  Store::SetInt(ScoreKey(level), best.first);
  Store::SetInt(StarKey(level), best.second);
  Store::Flush();
}

std::vector<std::string> PlayerPrefController::GetAllPlayedCutscene() { return LoadTexts(DataKey::PLAYED_CUTSCENE); }

void PlayerPrefController::SaveAllPlayedCutscene(const std::string& cutsceneToSave) {
  auto played = GetAllPlayedCutscene();
  if (std::ranges::find(played, cutsceneToSave) != played.end()) return;
  played.push_back(cutsceneToSave);
  SaveList(DataKey::PLAYED_CUTSCENE, played);
}

void PlayerPrefController::LoadPremiumPoints() {
  MainModel::premiumPoints = GetDictionary(DataKey::PREMIUM_LEVEL_POINT, "");
}

void PlayerPrefController::SavePremiumPoint(int world, int level, int point) {
  // World 2, level 5 is kept under "w2-l5". A lower point replaces a higher one.
  MainModel::premiumPoints[fmt::format("w{}-l{}", world, level)] = point;
  SetDictionary(DataKey::PREMIUM_LEVEL_POINT, MainModel::premiumPoints);
}

std::map<std::string, int> PlayerPrefController::GetDictionary(const std::string& place,
                                                               const std::string& defaultValue) {
  std::map<std::string, int> entries;
  for (auto& entry : Split(Store::GetText(place, defaultValue), ';')) {
    auto parts = Split(entry, ':');
    // "w1-l2:3;w1-l3:x;w1-l2:1" gives only w1-l2 = 3: the second piece has no number, and emplace
    // keeps the first of two equal keys.
    auto value = parts.size() == 2 ? ParseInt(parts[1]) : std::nullopt;
    if (value) entries.emplace(parts[0], *value);  // a damaged piece or a doubled key is left out
  }
  return entries;
}

// Keys must contain neither ":" nor ";", or GetDictionary will cut them in the wrong place.
void PlayerPrefController::SetDictionary(const std::string& place, const std::map<std::string, int>& dic) {
  std::vector<std::string> entries;
  for (auto& [key, value] : dic) entries.push_back(fmt::format("{}:{}", key, value));
  Store::SetText(place, Join(entries, ";"));
}

std::vector<std::string> PlayerPrefController::GetGotUniqueSkin() {
  // When nothing was saved the result is the single entry "-1", not an empty list.
  return Split(Store::GetText(DataKey::GOT_UNIQUE_SKINS, "-1"), ',');
}

void PlayerPrefController::SetGotUniqueSkin(const std::vector<std::string>& skins) {
  SaveList(DataKey::GOT_UNIQUE_SKINS, skins);
}

int PlayerPrefController::GetAdsWatchedUniqueSkin(const std::string& skinID) {
  return Store::GetInt(DataKey::PREFIX_BALL_SKILL + skinID);
}

void PlayerPrefController::SetAdsWatchedUniqueSkin(const std::string& skinID, int value) {
  Store::SetInt(DataKey::PREFIX_BALL_SKILL + skinID, value);
  Store::Flush();
}
