/*
 * Reads and writes the player's progress straight in the settings store, without a copy of the
 * lists in memory. Each list save loads the stored list, changes one entry and writes it all back:
 * KeepBest does this for stars, AddOnce for lists without duplicates. The kModes table ties a mode
 * to its star key and its map level, so that MapLevelOf and SaveModePoint need no switch.
 */
#include "core/save/saved_progress.h"

#include "core/save/data_key.h"
#include "core/save/saved_list.h"

namespace {

// A mode with a map of its own: how far the player got, and the best stars of each level.
struct ModeProgress {
  PlayMode mode;
  const char* pointsKey;
  // A pointer to a member, not to a value: the table stays constant and works for whichever
  // SavedProgress object it is applied to.
  SavedInt SavedProgress::*mapLevel;
};
// A new row makes a mode known to MapLevelOf and SaveModePoint. The cap of its map level is set
// apart from this, in the constructor.
constexpr ModeProgress kModes[] = {
    {PlayMode::Ramadan, DataKey::RAMADAN_POINT, &SavedProgress::ramadanMapLevel},
    {PlayMode::RedBlue, DataKey::RED_BLUE_POINT, &SavedProgress::redBlueMapLevel},
    {PlayMode::StickFight, DataKey::STICK_POINT, &SavedProgress::stickMapLevel},
    {PlayMode::PremiumMode, DataKey::PREMIUM_MODE_POINTS, &SavedProgress::premiumModeMapLevel},
};

// Null means the mode has no row, and callers must check for it.
const ModeProgress* FindMode(PlayMode mode) {
  auto found = std::ranges::find(kModes, mode, &ModeProgress::mode);
  return found == std::end(kModes) ? nullptr : found;
}

std::string WorldKey(int world) { return DataKey::WORLD_POINT + std::to_string(world); }

// With "3,1" stored, level 4 and 2 stars give "3,1,0,0,2". A result below the stored one leaves
// the entry as it was.
void KeepBest(const std::string& key, int level, int point) {
  // A negative level would index before the start of the list.
  if (level < 0) return;
  auto points = LoadStars(key);
  if (level >= std::ssize(points)) points.resize(level + 1, 0);  // a skipped level left a gap
  points[level] = std::max(points[level], point);
  SaveList(key, points);
}

// The caller passes the list it has just loaded from the same key. An entry already present causes
// no write.
template <class T>
void AddOnce(const std::string& key, std::vector<T> list, const T& entry) {
  if (std::ranges::find(list, entry) != list.end()) return;
  list.push_back(entry);
  SaveList(key, list);
}

}  // namespace

// Each bind keeps its own copy of lastLevel with the mode filled in, and SavedInt calls it on each
// assignment, not now. If the last level is 19 at that time, assigning 25 stores 19. The members
// given only a key have no cap.
SavedProgress::SavedProgress(std::function<int(PlayMode)> lastLevel)
    : mapLevel(DataKey::MAP_LEVEL),
      worldLevel(DataKey::WORLD_LEVEL),
      survivalMapLevel(DataKey::SURVIVAL_MAP_LEVEL),
      ramadanMapLevel(DataKey::RAMADAN_MAP_LEVEL, std::bind(lastLevel, PlayMode::Ramadan)),
      redBlueMapLevel(DataKey::RED_BLUE_MAP_LEVEL, std::bind(lastLevel, PlayMode::RedBlue)),
      stickMapLevel(DataKey::STICK_MAP_LEVEL, std::bind(lastLevel, PlayMode::StickFight)),
      premiumModeMapLevel(DataKey::PREMIUM_MODE_MAP_LEVEL, std::bind(lastLevel, PlayMode::PremiumMode)),
      PopupReviveCount(DataKey::POPUP_REVIVE_COUNT) {}

// The result points into this object and must not outlive it. Assigning through it stores at once
// and respects the cap.
SavedInt* SavedProgress::MapLevelOf(PlayMode mode) {
  auto* progress = FindMode(mode);
  return progress ? &(this->*progress->mapLevel) : nullptr;
}

// --- Stars ---

std::vector<int> SavedProgress::LoadPoints(int world) const { return LoadStars(WorldKey(world)); }

// The list reaches only as far as the highest level saved, so a level beyond its end counts as 0
// stars.
int SavedProgress::LoadLevelPoint(int world, int level) const {
  auto points = LoadPoints(world);
  return level >= 0 && level < std::ssize(points) ? points[level] : 0;
}

void SavedProgress::SavePoint(int world, int level, int point) { KeepBest(WorldKey(world), level, point); }

std::vector<int> SavedProgress::LoadRamadanPoints() const { return LoadStars(DataKey::RAMADAN_POINT); }
std::vector<int> SavedProgress::LoadRedBluePoints() const { return LoadStars(DataKey::RED_BLUE_POINT); }
std::vector<int> SavedProgress::LoadStickPoint() const { return LoadStars(DataKey::STICK_POINT); }
std::vector<int> SavedProgress::LoadPremiumModePoint() const { return LoadStars(DataKey::PREMIUM_MODE_POINTS); }
void SavedProgress::SaveRamadanPoint(int level, int point) { KeepBest(DataKey::RAMADAN_POINT, level, point); }
void SavedProgress::SaveRedBluePoint(int level, int point) { KeepBest(DataKey::RED_BLUE_POINT, level, point); }
void SavedProgress::SaveStickPoint(int level, int point) { KeepBest(DataKey::STICK_POINT, level, point); }
void SavedProgress::SavePremiumModePoint(int level, int point) { KeepBest(DataKey::PREMIUM_MODE_POINTS, level, point); }

// Writes to the same lists as the savers named after a mode, chosen by the table.
void SavedProgress::SaveModePoint(PlayMode mode, int level, int point) {
  if (auto* progress = FindMode(mode)) KeepBest(progress->pointsKey, level, point);
}

// --- Challenges, treasures and modes ---

std::vector<int> SavedProgress::LoadChallengeCompletedLevels() const {
  return LoadNumbers(DataKey::CHALLENGE_COMPLETED_LEVELS);
}

void SavedProgress::SaveChallengeCompletedLevels(int fakeLevelIndex) {
  AddOnce(DataKey::CHALLENGE_COMPLETED_LEVELS, LoadChallengeCompletedLevels(), fakeLevelIndex);
}

std::vector<std::string> SavedProgress::LoadPreTreasureClaimed() const {
  return LoadTexts(DataKey::PRE_TREASURE_CLAIMED);
}

void SavedProgress::SavePreTreasureID(const std::string& preTreasureID) {
  AddOnce(DataKey::PRE_TREASURE_CLAIMED, LoadPreTreasureClaimed(), preTreasureID);
}

std::vector<PlayMode> SavedProgress::LoadPlayedModes() const { return LoadNames<PlayMode>(DataKey::MODE_PLAYED); }

void SavedProgress::SavePlayedModes(PlayMode mode, bool toAdd) {
  auto modes = LoadPlayedModes();
  auto place = std::ranges::find(modes, mode);
  // Stops when the mode is already as wanted. Past this line a removal is sure to have a valid
  // place to erase.
  if ((place != modes.end()) == toAdd) return;
  toAdd ? modes.push_back(mode) : void(modes.erase(place));
  SaveList(DataKey::MODE_PLAYED, modes);
}

std::vector<PlayMode> SavedProgress::LoadIntroducedModes() const {
  return LoadNames<PlayMode>(DataKey::MODE_INTRODUCED);
}

void SavedProgress::SaveIntroducedModes(PlayMode mode) {
  AddOnce(DataKey::MODE_INTRODUCED, LoadIntroducedModes(), mode);
}
