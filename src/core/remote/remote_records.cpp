/*
 * Answers the questions the game puts to the structured remote values, and converts the two that
 * don't stand as plain records: the comma list of NotBackToMainRemoteConfig and the JSON of
 * PopupCompleteLevelConfig. Checks against the player's progress ask ConfigLoader for the global
 * level, so its instance must exist by then.
 */
#include "core/remote/remote_records.h"

#include "core/config/config_loader.h"

// The first fitting row wins, so the order counts where ranges overlap. With a row for levels 1 to
// 10, level 10 still takes its time and 11 goes on to later rows.
int InterstitialTimeConfig::GetTime(int level) const {
  for (auto& row : data)
    if (row.level_start <= level && level <= row.level_end) return row.time;
  return 60;
}

bool InterstitialBlockConfig::Validate(const std::string& placement) const {
  return std::ranges::find(configs, placement, &InterstitialFeatureBlock::feature) != configs.end();
}

// A placement without a condition may show. The built-in INTERSTITIAL_POPUP_BACK is refused at
// global level 9 and allowed from 10.
bool InterstitialPlacementShowConfig::Validate(const std::string& interAdPlacement) const {
  if (configs.empty()) return false;
  auto row = std::ranges::find(configs, interAdPlacement, &InterstitialPlacementShowCondition::placement);
  return row == configs.end() || ConfigLoader::instance->fakeMapLevel() >= row->gameLevel;
}

NotBackToMainRemoteConfig::NotBackToMainRemoteConfig(const std::string& str) {
  // Removes the -1 that the field's initialiser has put there. An unreadable piece becomes -1, so
  // "5,x,7" gives 5, -1, 7.
  levels.clear();
  for (auto& piece : Split(str, ',')) levels.push_back(ParseInt(Trim(piece)).value_or(-1));
}

std::string NotBackToMainRemoteConfig::ToString() const { return fmt::format("{}", fmt::join(levels, ",")); }

bool NotBackToMainRemoteConfig::CheckNotBackToMain(int fakeLevelIndex) const {
  return std::ranges::find(levels, fakeLevelIndex) != levels.end();
}

int UniqueSkinRemoteConfig::GetAdWatchCount(const std::string& skinId) const {
  auto row = std::ranges::find(uniqueSkinEntries, skinId, &UniqueSkinEntry::skinId);
  return row == uniqueSkinEntries.end() ? -1 : row->adWatchCount;
}

std::vector<std::string> SkinBundleConfig::BuiltInSkins() {
  std::vector<std::string> skins;
  for (int id = 2; id <= 45; ++id) skins.push_back(std::to_string(id));
  skins.insert(skins.end(), {"45", "999"});
  return skins;
}

// The list starts empty instead of with the built-in multipliers; "2|x|4" gives 2, 0, 4.
PopupCompleteLevelConfig::PopupCompleteLevelConfig(int ui, const std::string& multiplierValues, bool showNewSkin)
    : showCompleteLevel(ui), multiplierValue(), showNewSkin(showNewSkin) {
  for (auto& piece : Split(multiplierValues, '|')) multiplierValue.push_back(ParseFloat(piece).value_or(0));
}

namespace {
// The optional fields tell an absent name from one that is given.
struct CompleteLevelForm {
  int ui = 0;
  std::string multiplierValues;
  bool showNewSkin = false;
  std::optional<int> showCompleteLevel;
  std::optional<std::vector<float>> multiplierValue;
  RECORD(ui, multiplierValues, showNewSkin, showCompleteLevel, multiplierValue)
};
}  // namespace

// The fields' own names win over ui and multiplierValues when both are given. An absent ui reads
// as 0 and an absent showNewSkin as false; only the multipliers fall back to what the target held.
void JsonForm<PopupCompleteLevelConfig>::Read(const Json& from, PopupCompleteLevelConfig& to) {
  CompleteLevelForm form;

  ReadJson(from, form);
  PopupCompleteLevelConfig read(form.ui, form.multiplierValues, form.showNewSkin);
  if (form.multiplierValues.empty()) read.multiplierValue = to.multiplierValue;  // missing: as it was
  if (form.showCompleteLevel) read.showCompleteLevel = *form.showCompleteLevel;
  if (form.multiplierValue) read.multiplierValue = *form.multiplierValue;
  to = read;
}

Json JsonForm<PopupCompleteLevelConfig>::Write(const PopupCompleteLevelConfig& config) {
  return {{"ui", config.showCompleteLevel},
          {"multiplierValues", fmt::format("{}", fmt::join(config.multiplierValue, "|"))},
          {"showNewSkin", config.showNewSkin}};
}

bool HomeFeatureUnlockConfig::CheckUnlock() const { return ConfigLoader::instance->fakeMapLevel() >= levelUnlock; }
