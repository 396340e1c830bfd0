// The progress side of ConfigLoader: what the settings store knows of levels, stars and modes.
#include "core/config/config_loader.h"
#include "core/save/data_key.h"
#include "core/save/player_pref_controller.h"
#include "core/save/saved_list.h"

namespace {

// A mode with a map of its own: how far the player got, and the best stars of each level.
struct ModeProgress {
  // Normal, Premium, Survival, Bonus and DailyChallenge have no row in the table below, so
  // FindMode gives null for them and its callers pass them by.
  PlayMode mode;
  const char* pointsKey;
  // A pointer to a member can stand in a constexpr table before there is a ConfigLoader;
  // MapLevelOf applies it to the loader it is called on.
  SavedInt ConfigLoader::*mapLevel;
};
constexpr ModeProgress kModes[] = {
    {PlayMode::Ramadan, DataKey::RAMADAN_POINT, &ConfigLoader::ramadanMapLevel},
    {PlayMode::RedBlue, DataKey::RED_BLUE_POINT, &ConfigLoader::redBlueMapLevel},
    {PlayMode::StickFight, DataKey::STICK_POINT, &ConfigLoader::stickMapLevel},
    {PlayMode::PremiumMode, DataKey::PREMIUM_MODE_POINTS, &ConfigLoader::premiumModeMapLevel},
};

const ModeProgress* FindMode(PlayMode mode) {
  auto found = std::ranges::find(kModes, mode, &ModeProgress::mode);
  return found == std::end(kModes) ? nullptr : found;
}

std::string WorldKey(int world) { return DataKey::WORLD_POINT + std::to_string(world); }

// Loads the whole list, changes one entry and writes the list back. With {3, 1} stored, level 3
// and point 2 give {3, 1, 0, 2}; a later point of 1 for level 3 leaves the 2 as it is.
void KeepBest(const std::string& key, int level, int point) {
  if (level < 0) return;
  auto points = LoadStars(key);
  if (level >= std::ssize(points)) points.resize(level + 1, 0);  // a skipped level left a gap
  points[level] = std::max(points[level], point);
  SaveList(key, points);
}

template <class T>
void AddOnce(const std::string& key, std::vector<T> list, const T& entry) {
  // An entry already in the list ends the call before anything is written, so repeated calls are
  // harmless and the order of first additions stays.
  if (std::ranges::find(list, entry) != list.end()) return;
  list.push_back(entry);
  SaveList(key, list);
}

template <class Row>
std::function<int()> LastOf(const std::vector<Row>& rows) {
  // The reference makes the size count at each call, not when the function is made, so rows filled
  // in later are seen. The vector must outlive the function; an empty one gives -1, twelve rows
  // give 11.
  return [&rows] { return static_cast<int>(rows.size()) - 1; };
}

}  // namespace

ConfigLoader::ConfigLoader()
    : mapLevel(DataKey::MAP_LEVEL),
      worldLevel(DataKey::WORLD_LEVEL),
      survivalMapLevel(DataKey::SURVIVAL_MAP_LEVEL),
      ramadanMapLevel(DataKey::RAMADAN_MAP_LEVEL, LastOf(config.ramadanLevels)),
      redBlueMapLevel(DataKey::RED_BLUE_MAP_LEVEL, LastOf(config.redBlueLevels)),
      stickMapLevel(DataKey::STICK_MAP_LEVEL, LastOf(config.stickLevels)),
      premiumModeMapLevel(DataKey::PREMIUM_MODE_MAP_LEVEL, LastOf(config.premiumModeLevels)),
      PopupReviveCount(DataKey::POPUP_REVIVE_COUNT) {}

SavedInt* ConfigLoader::MapLevelOf(PlayMode mode) {
  auto* progress = FindMode(mode);
  // The arrow binds tighter than the member pointer operator, so the row's member is read first
  // and then applied to this loader.
  return progress ? &(this->*progress->mapLevel) : nullptr;
}

// --- Stars ---

std::vector<int> ConfigLoader::LoadPoints(int world) const { return LoadStars(WorldKey(world)); }

int ConfigLoader::LoadLevelPoint(int world, int level) const {
  auto points = LoadPoints(world);
  // A level the list doesn't reach yet has no stars, so it reads as 0, as does a negative one.
  return level >= 0 && level < std::ssize(points) ? points[level] : 0;
}

void ConfigLoader::SavePoint(int world, int level, int point) { KeepBest(WorldKey(world), level, point); }

std::vector<int> ConfigLoader::LoadRamadanPoints() const { return LoadStars(DataKey::RAMADAN_POINT); }
std::vector<int> ConfigLoader::LoadRedBluePoints() const { return LoadStars(DataKey::RED_BLUE_POINT); }
std::vector<int> ConfigLoader::LoadStickPoint() const { return LoadStars(DataKey::STICK_POINT); }
std::vector<int> ConfigLoader::LoadPremiumModePoint() const { return LoadStars(DataKey::PREMIUM_MODE_POINTS); }
void ConfigLoader::SaveRamadanPoint(int level, int point) { KeepBest(DataKey::RAMADAN_POINT, level, point); }
void ConfigLoader::SaveRedBluePoint(int level, int point) { KeepBest(DataKey::RED_BLUE_POINT, level, point); }
void ConfigLoader::SaveStickPoint(int level, int point) { KeepBest(DataKey::STICK_POINT, level, point); }
void ConfigLoader::SavePremiumModePoint(int level, int point) { KeepBest(DataKey::PREMIUM_MODE_POINTS, level, point); }

void ConfigLoader::SavePremiumPoint(int world, int level, int point) {
  PlayerPrefController::SavePremiumPoint(world, level, point);
}

// --- Challenges, treasures and modes ---

std::vector<int> ConfigLoader::LoadChallengeCompletedLevels() const {
  return LoadNumbers(DataKey::CHALLENGE_COMPLETED_LEVELS);
}

void ConfigLoader::SaveChallengeCompletedLevels(int fakeLevelIndex) {
  AddOnce(DataKey::CHALLENGE_COMPLETED_LEVELS, LoadChallengeCompletedLevels(), fakeLevelIndex);
}

std::vector<std::string> ConfigLoader::LoadPreTreasureClaimed() const {
  return LoadTexts(DataKey::PRE_TREASURE_CLAIMED);
}

void ConfigLoader::SavePreTreasureClaimed(int fakeLevelIndex) {
  // What is stored is the treasure's own ID, not the level number; a level without a treasure
  // leaves the list alone.
  if (auto* treasure = GetTreasure(fakeLevelIndex))
    AddOnce(DataKey::PRE_TREASURE_CLAIMED, LoadPreTreasureClaimed(), treasure->preTreasureID);
}

std::vector<PlayMode> ConfigLoader::LoadPlayedModes() const { return LoadNames<PlayMode>(DataKey::MODE_PLAYED); }

void ConfigLoader::SavePlayedModes(PlayMode mode, bool toAdd) {
  auto modes = LoadPlayedModes();
  auto place = std::ranges::find(modes, mode);
  // Nothing to do when a mode to add is there already or a mode to remove is absent. Past this
  // line an erase has a valid place.
  if ((place != modes.end()) == toAdd) return;
  // The cast gives both branches the type void, since erase returns an iterator and push_back
  // returns nothing.
  toAdd ? modes.push_back(mode) : void(modes.erase(place));
  SaveList(DataKey::MODE_PLAYED, modes);
}

std::vector<PlayMode> ConfigLoader::LoadIntroducedModes() const {
  return LoadNames<PlayMode>(DataKey::MODE_INTRODUCED);
}

void ConfigLoader::SaveIntroducedModes(PlayMode mode) {
  AddOnce(DataKey::MODE_INTRODUCED, LoadIntroducedModes(), mode);
}

// --- Going on ---

void ConfigLoader::SaveMapLevel(int level, int world, int point, PlayMode playMode) {
  if (playMode == PlayMode::Normal) SavePoint(world, level, point);
  if (playMode == PlayMode::Premium) SavePremiumPoint(world, level, point);
  if (auto* progress = FindMode(playMode)) KeepBest(progress->pointsKey, level, point);
  // IsReplay is asked while the reached place is still the old one, because SkipLevel moves it.
  if (playMode == PlayMode::Normal && !IsReplay(world, level)) SkipLevel(level, world);
}

// Moves the reached place one step on, and only from that place or beyond it. With world 1, level
// 4 reached, finishing level 3 there changes nothing, and finishing level 4 of ten gives level 5.
// Once level 9 is reached, finishing it gives world 2, level 0.
void ConfigLoader::SkipLevel(int level, int world) {
  int reachedWorld = worldLevel, reachedLevel = mapLevel;
  if (world < reachedWorld || (world == reachedWorld && level < reachedLevel)) return;
  if (currentWorld() && level < std::ssize(currentWorld()->levels) - 1) {
    mapLevel = reachedLevel + 1;
  } else {
    mapLevel = 0;
    worldLevel = reachedWorld + 1;
  }
}

void ConfigLoader::CheatLevel(int level, int world) {
  if (!GetWorldByIndex(world)) return;
  worldLevel = world;
  // Too high a level ends at the world's last one: 15 in a world of ten levels becomes 9.
  mapLevel = std::min<int>(level, std::ssize(GetWorldByIndex(world)->levels) - 1);
  // A point of 0 at the last index stretches each world's list to its full length, while KeepBest
  // leaves the stars already won.
  for (int number = 0; number <= world; ++number) SavePoint(number, std::ssize(GetWorldByIndex(number)->levels) - 1, 0);
}
